#pragma once

#include <functional>
#include <memory>

#include "platform/loop/Task.h"

namespace Platform {
class Engine;
}

namespace Marrowvale {

// Lets other threads run actions on the main thread. Actions run in the next frame, in the order in which they were
// dispatched. Copies of a dispatcher share one queue. They may outlive the engine; their actions are then ignored.
class MainThreadDispatcher {
public:
    // Call this on the main thread.
    static MainThreadDispatcher Of(Platform::Engine& engine);

    // Can be called from any thread. If an action dispatches another one, that one runs a frame later.
    void Dispatch(std::function<void()> action) const;

    // Runs an action after this many seconds of scaled time, but never before this function returns. Call this on the
    // main thread.
    static Platform::RoutineHandle DispatchAfter(Platform::Engine& engine, float seconds, std::function<void()> action);

private:
    struct Queue;
    class Pump;
    explicit MainThreadDispatcher(std::shared_ptr<Queue> queue) : queue(std::move(queue)) {}

    std::shared_ptr<Queue> queue;
};

}  // namespace Marrowvale
