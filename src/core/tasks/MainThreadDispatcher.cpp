#include "core/tasks/MainThreadDispatcher.h"

#include <atomic>
#include <mutex>
#include <utility>
#include <vector>

#include "core/logging/ExceptionReports.h"
#include "core/tasks/Singleton.h"

namespace Marrowvale {

namespace {

void InvokeAction(const std::function<void()>& action) {
    try {
        action();
    } catch (...) {
        LogCaughtException("Exception occurred on InvokeAction");
    }
}

Platform::Task<> InvokeAfter(Platform::Engine& engine, float seconds, std::function<void()> action) {
    if (seconds > 0.0f) {
        co_await engine.Seconds(seconds);
    } else {
        co_await engine.NextFrame();
    }
    InvokeAction(std::exchange(action, {}));  // destroy the action right after its call
}

}  // namespace

struct MainThreadDispatcher::Queue {
    std::mutex mutex;
    std::vector<std::function<void()>> actions;
    std::atomic<bool> isEmpty = true;
    bool isClosed = false;
};

class MainThreadDispatcher::Pump : public AutoCreateManager<Pump> {
public:
    // Removes all actions, because an action can contain a copy of the dispatcher, which would keep the queue alive
    // forever.
    ~Pump() override {
        const std::lock_guard lock(queue->mutex);
        std::swap(queue->actions, taken);
        queue->isClosed = true;
    }

    void OnFrame() override {
        if (queue->isEmpty) return;
        {
            const std::lock_guard lock(queue->mutex);
            std::swap(queue->actions, taken);
            queue->isEmpty = true;
        }
        for (const auto& action : taken) InvokeAction(action);
        taken.clear();
    }

    const std::shared_ptr<Queue> queue = std::make_shared<Queue>();

private:
    std::vector<std::function<void()>> taken;
};

MainThreadDispatcher MainThreadDispatcher::Of(Platform::Engine& engine) {
    Pump* pump = Pump::Instance(engine);
    // While the engine is quitting, there might be no Pump to run actions. In this case, return a dispatcher whose
    // actions never run.
    return MainThreadDispatcher(pump ? pump->queue : std::make_shared<Queue>());
}

void MainThreadDispatcher::Dispatch(std::function<void()> action) const {
    if (!action) return;
    const std::lock_guard lock(queue->mutex);
    if (queue->isClosed) return;
    queue->actions.push_back(std::move(action));
    queue->isEmpty = false;
}

Platform::RoutineHandle MainThreadDispatcher::DispatchAfter(Platform::Engine& engine, float seconds,
                                                            std::function<void()> action) {
    Pump* pump = Pump::Instance(engine);
    return action && pump ? pump->StartRoutine(InvokeAfter(engine, seconds, std::move(action)))
                          : Platform::RoutineHandle();
}

}  // namespace Marrowvale
