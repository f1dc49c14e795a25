#pragma once

#include <condition_variable>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>
#include <type_traits>
#include <utility>
#include <vector>

#include "core/tasks/MainThreadDispatcher.h"
#include "core/tasks/Singleton.h"
#include "platform/loop/TaskSource.h"

namespace Marrowvale {

// How much of the machine loading may take beside the game.
enum class LoadingPriority { Low = 0, Normal = 2, High = 4 };

// Runs work beside the main thread: reading, unpacking and checking files. The work owns all that it touches; its
// result, or what it throws, comes back on the main thread.
//
//   auto reading = BackgroundWork::Run(engine, [path] { return Platform::ReadFile(path); });
//   const std::string text = co_await reading;
class BackgroundWork : public AutoCreateManager<BackgroundWork> {
public:
    ~BackgroundWork() override { Stop(); }
    void OnDestroyed() override { Stop(); }

    template <class Work, class Result = std::invoke_result_t<Work>>
    static Platform::Task<Result> Run(Platform::Engine& engine, Work work, int priority = 0) {
        Platform::TaskSource<Result> result;
        if (BackgroundWork* self = Instance(engine)) {
            self->Enqueue(priority, [work = std::move(work), result, dispatcher = self->dispatcher]() mutable {
                dispatcher->Dispatch(Perform(work, result));
            });
        }
        return result.Wait();
    }

    // High runs the most work at a time.
    LoadingPriority Priority() const { return loadingPriority; }
    void SetPriority(LoadingPriority priority);

    // Returns once nothing is under way. For whoever turns the engine's clock by hand, and would outrun it.
    void Settle();

protected:
    void OnManagerCreated() override { dispatcher = MainThreadDispatcher::Of(GetEngine()); }

private:
    struct Job {
        int priority;
        std::function<void()> work;
    };

    // Does the work, and gives back what tells of it.
    template <class Work, class Result>
    static std::function<void()> Perform(Work& work, Platform::TaskSource<Result> result) {
        try {
            if constexpr (std::is_void_v<Result>) {
                work();
                return [result]() mutable { result.SetResult(); };
            } else {
                auto value = std::make_shared<Result>(work());
                return [result, value]() mutable { result.SetResult(std::move(*value)); };
            }
        } catch (...) {
            return [result, error = std::current_exception()]() mutable { result.SetException(error); };
        }
    }

    void Enqueue(int priority, std::function<void()> work);
    void Work();
    bool IsSettled() const { return jobs.empty() && running == 0; }
    void Stop();

    std::optional<MainThreadDispatcher> dispatcher;
    LoadingPriority loadingPriority = LoadingPriority::Normal;

    std::mutex mutex;
    std::condition_variable changed, settled;
    std::vector<Job> jobs;
    std::vector<std::thread> threads;
    int running = 0;
    int mostAtOnce = 2;
    bool isStopping = false;
};

}  // namespace Marrowvale
