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
    if (!IsThere()) return;
    const bool active = object->IsActiveInHierarchy();
    Engine& engine = GetEngine();
    if (active && !created) {
        created = true;
        engine.Guard([this] { Create(); });
        // Check the state again, because OnCreated might have deactivated the object.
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

void Behaviour::Create() {
    try {
        OnCreated();
    } catch (...) {
        failure = std::current_exception();
        created = false;
        StopAllRoutines();
        throw;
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
    std::erase_if(routines, [](const auto& other) { return other->IsDone(); });
    if (destroyed) return {};
    const auto started = std::make_shared<Routine>(Guarded(GetEngine(), std::move(routine)));
    routines.push_back(started);
    started->Start();
    return RoutineHandle(started);
}

void Behaviour::StopAllRoutines() {
    for (const auto& routine : std::exchange(routines, {})) routine->Stop();
}

}  // namespace Platform
