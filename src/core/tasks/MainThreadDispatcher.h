#pragma once

#include <functional>
#include <memory>

#include "platform/loop/Task.h"

namespace Platform {
class Engine;
}

namespace Marrowvale {

// Lets other threads run actions on the main thread. The actions run in the next frame, in the order in which they were
// dispatched. A dispatcher can be copied, and can outlive its engine; later actions are then ignored.
class MainThreadDispatcher {
public:
    // Call this on the main thread.
    static MainThreadDispatcher Of(Platform::Engine& engine);

    // Can be called on any thread. An action that is dispatched by another action runs one frame later.
    void Dispatch(std::function<void()> action) const;

    // Runs an action after this many seconds of game time, but never before this function returns. Call this on the
    // main thread.
    static Platform::RoutineHandle DispatchAfter(Platform::Engine& engine, float seconds, std::function<void()> action);

private:
    struct Queue;
    class Pump;
    explicit MainThreadDispatcher(std::shared_ptr<Queue> queue) : queue(std::move(queue)) {}

    std::shared_ptr<Queue> queue;
};

}  // namespace Marrowvale
