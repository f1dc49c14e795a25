#include "ecs/framework/Systems.h"

namespace Ecs {

namespace {

// This header is stored directly before each system. It tells operator delete whether the memory belongs to a match
// world.
struct alignas(std::max_align_t) Origin {
    bool isWorldMemory;
};

}  // namespace

void* ISystem::operator new(size_t size) {
    WorldMemory* memory = WorldMemory::Current();
    void* place =
        memory ? memory->Allocate(sizeof(Origin) + size, alignof(Origin)) : ::operator new(sizeof(Origin) + size);
    return new (place) Origin{memory != nullptr} + 1;
}

void ISystem::operator delete(void* system) {
    Origin* origin = static_cast<Origin*>(system) - 1;
    if (!origin->isWorldMemory) ::operator delete(origin);
}

}  // namespace Ecs

void Feature::Add(std::unique_ptr<Ecs::ISystem> system) {
    if (auto* group = dynamic_cast<Feature*>(system.get())) group->owner = this;
    systems.push_back(std::move(system));
    for (Feature* whole = this; whole; whole = whole->owner) whole->plan.isReady = false;
}

void Feature::MakePlan() {
    plan.agenda = std::make_shared<Ecs::Agenda>();
    plan.executes.clear();
    plan.cleanups.clear();
    plan.reactives.clear();
    AddTo(plan);
    plan.executes.shrink_to_fit();
    plan.cleanups.shrink_to_fit();
    plan.reactives.shrink_to_fit();
    plan.isReady = true;
}

void Feature::AddTo(Plan& whole) const {
    for (const auto& system : systems) {
        if (const auto* group = dynamic_cast<const Feature*>(system.get())) {
            group->AddTo(whole);
            continue;
        }
        if (auto* executes = dynamic_cast<Ecs::IExecuteSystem*>(system.get())) {
            const auto& signals = executes->signals;
            whole.agenda->Add(signals.isOneEnough ? 1 : signals.count);
            for (size_t i = 0; i < signals.count; ++i) {
                signals.board->Tell(whole.agenda, whole.executes.size(), signals.numbers[i]);
            }
            whole.executes.push_back(executes);
        }
        if (auto* cleans = dynamic_cast<Ecs::ICleanupSystem*>(system.get())) whole.cleanups.push_back(cleans);
        if (auto* reactive = dynamic_cast<Ecs::IReactiveSystem*>(system.get())) whole.reactives.push_back(reactive);
    }
}

void Feature::Execute() {
    const Plan& now = GetPlan();
    const Ecs::Agenda& agenda = *now.agenda;
    const size_t end = now.executes.size();
    for (size_t i = agenda.FindDue(0); i < end; i = agenda.FindDue(i + 1)) {
        // While this system runs, load the next one into the processor's cache. The next one is only a guess, because
        // the current system can change which systems have something to do.
        if (const size_t next = agenda.FindDue(i + 1); next < end) __builtin_prefetch(now.executes[next]);
        now.executes[i]->Execute();
    }
}

void Feature::Cleanup() {
    for (Ecs::ICleanupSystem* system : GetPlan().cleanups) system->Cleanup();
}

void Feature::ClearReactiveSystems() {
    for (Ecs::IReactiveSystem* system : GetPlan().reactives) system->Clear();
}
