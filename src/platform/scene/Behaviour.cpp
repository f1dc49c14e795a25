#include "platform/scene/Behaviour.h"

#include "platform/loop/Engine.h"
#include "platform/scene/SceneObject.h"

namespace Platform {

Behaviour::~Behaviour() = default;

Engine& Behaviour::GetEngine() const { return object->GetEngine(); }

void Behaviour::SetEnabled(bool value) {
    enabled = value;
    UpdateRunning();
}

void Behaviour::UpdateRunning() {
    if (destroyed) return;
    const bool active = object->IsActiveInHierarchy();
    Engine& engine = GetEngine();
    if (active && !created) {
        created = true;
        engine.Guard([this] { OnCreated(); });
        // The callback may have switched its own object off.
        return UpdateRunning();
    }
    const bool run = active && enabled;
    if (run == running) return;
    running = run;
    if (run) {
        engine.Schedule(this);
        engine.Guard([this] { OnEnabled(); });
    } else {
        engine.Unschedule(this);
        engine.Guard([this] { OnDisabled(); });
    }
}

void Behaviour::End() {
    if (destroyed) return;
    Engine& engine = GetEngine();
    if (running) {
        running = false;
        engine.Unschedule(this);
        engine.Guard([this] { OnDisabled(); });
    }
    destroyed = true;
    StopAllRoutines();
    if (created) engine.Guard([this] { OnDestroyed(); });
}

namespace {

Task<> Guarded(Engine& engine, Task<> routine) {
    std::exception_ptr thrown;
    try {
        co_await routine;
    } catch (...) {
        thrown = std::current_exception();
    }
    if (thrown) engine.Guard([&] { std::rethrow_exception(thrown); });
}

}  // namespace

RoutineHandle Behaviour::StartRoutine(Task<> routine) {
    std::erase_if(routines, [](const auto& task) { return task->IsDone(); });
    if (destroyed) return {};
    auto task = std::make_shared<Task<>>(Guarded(GetEngine(), std::move(routine)));
    routines.push_back(task);
    task->Start();
    return RoutineHandle(task);
}

void Behaviour::StopRoutine(const RoutineHandle& routine) {
    const auto task = routine.Get();
    if (task && std::erase(routines, task) > 0) Drop(task);
}

void Behaviour::StopAllRoutines() {
    for (auto& task : std::exchange(routines, {})) Drop(std::move(task));
}

}  // namespace Platform
