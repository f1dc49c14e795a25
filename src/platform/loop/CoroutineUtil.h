#pragma once

#include <functional>
#include <string>

#include "platform/loop/Task.h"
#include "platform/scene/Ref.h"

namespace Platform {

class Behaviour;
class Engine;

// Runs delayed actions and routines for classes that are not behaviours themselves.
class CoroutineUtil {
public:
    // Runs the routines on a new object with the given name, or on an existing behaviour.
    CoroutineUtil(Engine& engine, std::string name);
    explicit CoroutineUtil(Behaviour& host);

    // Runs the action after a delay in seconds of scaled time, or in the next frame if the delay is 0.
    RoutineHandle DispatchAsync(std::function<void()> action, float delay);
    RoutineHandle StartCoroutine(Task<> routine);
    void StopCoroutine(const RoutineHandle& routine);
    // Stops every routine at once, and destroys the host's object at the end of the frame.
    void Destroy();

private:
    Ref<Behaviour> host;
};

}  // namespace Platform
