#pragma once

#include <functional>
#include <memory>

#include "platform/loop/Task.h"

namespace Platform {
class Engine;
}

namespace Marrowvale {

// Hands work from other threads to the main thread, where it runs in the next frame and in the order in which it
// came. Copies hand to the same engine; one may outlive it, and then nothing runs any more.
class MainThreadDispatcher {
public:
    // For the main thread.
    static MainThreadDispatcher Of(Platform::Engine& engine);

    // From any thread. What an action dispatches runs a frame later.
    void Dispatch(std::function<void()> action) const;

    // After so many seconds of scaled time, never inside the call. For the main thread.
    static Platform::RoutineHandle DispatchAfter(Platform::Engine& engine, float seconds, std::function<void()> action);

private:
    struct Queue;
    class Pump;
    explicit MainThreadDispatcher(std::shared_ptr<Queue> queue) : queue(std::move(queue)) {}

    std::shared_ptr<Queue> queue;
};

}  // namespace Marrowvale
