#pragma once

#include <functional>
#include <string>

#include "platform/loop/Task.h"
#include "platform/scene/Ref.h"

namespace Platform {

class Behaviour;
class Engine;

// Runs delayed actions and routines for those who are no behaviours themselves.
class CoroutineUtil {
public:
    // Makes a host object of that name, or uses a host that is there.
    CoroutineUtil(Engine& engine, std::string name);
    explicit CoroutineUtil(Behaviour& host);

    // After so many seconds of scaled time; without any, in the next frame.
    RoutineHandle DispatchAsync(std::function<void()> action, float delay);
    RoutineHandle StartCoroutine(Task<> routine);
    void StopCoroutine(const RoutineHandle& routine);
    // Ends every routine at once and the host's object with the frame.
    void Destroy();

private:
    Ref<Behaviour> host;
};

}  // namespace Platform
