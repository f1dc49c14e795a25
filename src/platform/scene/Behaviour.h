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

// A component of a scene object, with callbacks that the engine calls. If a callback throws an exception, the engine
// reports it to onException and continues.
class Behaviour : public Tracked {
public:
    ~Behaviour() override;

    // These callbacks are in the order in which they are called. OnCreated and OnEnabled run at once if the object is
    // active, otherwise when it first becomes active. OnStart runs before the next fixed step or frame. If OnCreated
    // throws, none of the others are called.
    //
    // If a behaviour is created during another behaviour's OnFrame, its first OnLateFrame runs in the same frame,
    // before its first OnFrame.
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void OnStart() {}
    virtual void OnFixedStep() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}

    // Called when the behaviour has been added to its object, and whenever that object gets a different parent or
    // sibling index. The object can be inactive at that time.
    virtual void OnPlaced() {}

    // The next two callbacks run on every behaviour that has been created, even if it's disabled or its object is
    // inactive.
    virtual void OnPause(bool paused) {}
    virtual void OnQuit() {}

    SceneObject& Object() const { return *object; }
    Engine& GetEngine() const;

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool value);
    // Returns true if the behaviour is enabled, and its object and all of the object's ancestors are active.
    bool IsRunning() const { return running; }
    // Returns the exception that OnCreated threw, or null.
    const std::exception_ptr& Failure() const { return failure; }

    // Runs a routine until it ends or this behaviour is destroyed. The routine runs up to its first wait before this
    // function returns. In later frames, it usually continues after the OnFrame callbacks.
    RoutineHandle StartRoutine(Task<> routine);
    // Stops the routine, even if another behaviour runs it.
    void StopRoutine(const RoutineHandle& routine) { routine.Stop(); }
    void StopAllRoutines();

    // Behaviours with a lower order are called first. If the order is equal, the behaviour that was enabled first is
    // called first.
    virtual int Order() const { return 0; }

private:
    friend class Engine;
    friend class SceneObject;
    friend class Scenes;

    // The repeated callbacks. Phases stores which of them a class overrides, so that the engine can skip behaviours
    // that don't need a call.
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
    size_t newcomer = 0;             // index in Engine::newcomers, until the behaviour has started
    std::array<size_t, 3> places{};  // index in each Engine::Phase, once the behaviour has started
    std::vector<std::shared_ptr<Routine>> routines;
};

}  // namespace Platform
