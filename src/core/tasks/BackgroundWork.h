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

// How many background jobs can run at the same time: one, two or four.
enum class LoadingPriority { Low = 0, Normal = 2, High = 4 };

// Runs jobs on background threads, for example to read, unpack and check files. A job must own all data that it uses.
// The caller receives the job's result or exception on the main thread.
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

    LoadingPriority Priority() const { return loadingPriority; }
    void SetPriority(LoadingPriority priority);

    // Blocks until all jobs are done. Call this before you destroy something that jobs use. Also call it if you advance
    // the engine's clock manually, because jobs take real time.
    void Settle();

protected:
    void OnManagerCreated() override { dispatcher = MainThreadDispatcher::Of(GetEngine()); }

private:
    struct Job {
        int priority;
        std::function<void()> work;
    };

    // Runs the job. Returns a function that passes the job's result or exception to the caller.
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
