#pragma once

#include <functional>
#include <string>

#include "platform/loop/Task.h"
#include "platform/scene/Ref.h"

namespace Platform {

class Behaviour;
class Engine;

// Runs delayed actions and routines for classes that aren't behaviours themselves.
class CoroutineUtil {
public:
    // The routines need a behaviour as their host. The first constructor creates one on a new object with this name,
    // and the second one uses an existing behaviour.
    CoroutineUtil(Engine& engine, std::string name);
    explicit CoroutineUtil(Behaviour& host);

    // Runs the action after a delay in seconds of scaled time, or in the next frame if the delay is 0.
    RoutineHandle DispatchAsync(std::function<void()> action, float delay);
    RoutineHandle StartCoroutine(Task<> routine);
    void StopCoroutine(const RoutineHandle& routine);
    // Stops all routines at once, and destroys the host's object at the end of the frame.
    void Destroy();

private:
    Ref<Behaviour> host;
};

}  // namespace Platform
