#pragma once

#include <array>
#include <cstdint>
#include <exception>
#include <memory>
#include <type_traits>
#include <vector>

#include "platform/loop/Task.h"
#include "platform/scene/Ref.h"

namespace Platform {

class Engine;
class SceneObject;

// A part of a scene object that the engine calls back. An exception that leaves a callback ends that call
// alone: it goes to the engine's log and the loop goes on.
class Behaviour : public Tracked {
public:
    ~Behaviour() override;

    // In the order of a life: created and enabled at once when the object is active (else when it first becomes so),
    // started before the first step or frame that follows. Only what OnFrame makes has its first OnLateFrame still in
    // that frame, before its first OnFrame. When the creation throws, none follows.
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void OnStart() {}
    virtual void OnFixedStep() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}

    // It is part of its object now, or its object has another parent or another place among its siblings. Comes on
    // inactive objects too.
    virtual void OnPlaced() {}

    // Once it has been created, also while it is switched off.
    virtual void OnPause(bool paused) {}
    virtual void OnQuit() {}

    SceneObject& Object() const { return *object; }
    Engine& GetEngine() const;

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool value);
    // Enabled, on an object that is active up to its root.
    bool IsRunning() const { return running; }
    // What its creation threw, if it failed.
    const std::exception_ptr& Failure() const { return failure; }

    // Runs a routine on this behaviour: its first step inside this call, the later ones after the frame
    // callbacks, none once the behaviour is destroyed.
    RoutineHandle StartRoutine(Task<> routine);
    // Whoever runs it.
    void StopRoutine(const RoutineHandle& routine) { routine.Stop(); }
    void StopAllRoutines();

    // Behaviours of a smaller order are called first within a phase; equal ones in the order of creation.
    virtual int Order() const { return 0; }

private:
    friend class Engine;
    friend class SceneObject;
    friend class Scenes;

    // Which of the repeated callbacks a class has, so that the loop visits nobody for nothing.
    enum Phase { FixedStep, Frame, LateFrame };
    using Phases = std::array<bool, 3>;
    template <class T>
    static constexpr Phases PhasesOf() {
        using Base = void (Behaviour::*)();
        return {!std::is_same_v<decltype(&T::OnFixedStep), Base>, !std::is_same_v<decltype(&T::OnFrame), Base>,
                !std::is_same_v<decltype(&T::OnLateFrame), Base>};
    }

    bool IsThere() const { return !destroyed && !failure; }
    void UpdateRunning();
    void Create();
    void End();

    SceneObject* object = nullptr;
    Phases phases{};
    bool enabled = true;
    bool created = false;
    bool running = false;
    bool started = false;
    bool destroyed = false;
    std::exception_ptr failure;
    size_t newcomer = 0;             // where the engine lists it until it has started
    std::array<size_t, 3> places{};  // and then, phase by phase
    std::vector<std::shared_ptr<Routine>> routines;
};

}  // namespace Platform
