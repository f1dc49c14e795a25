#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <type_traits>

namespace Platform {

// Loads data on other threads. Passes the results to the main thread, but only a few in each frame, so that no frame
// takes too long.
class BackgroundLoading {
public:
    // A function that runs a job on another thread. If it isn't set, Load does all its work immediately, on the calling
    // thread.
    std::function<void(std::function<void()>)> perform;

    // Runs `work` on another thread, and then `take` on the main thread with the result. `work` must own all data that
    // it uses.
    template <class Work, class Take>
    void Load(Work work, Take take) {
        using Result = std::invoke_result_t<Work>;
        if (!perform) return take(work());
        shared->Begin();
        perform([shared = shared, work = std::move(work), take = std::move(take)]() mutable {
            std::function<void()> handOver;
            try {
                auto result = std::make_shared<Result>(work());
                handOver = [result, take = std::move(take)] { take(std::move(*result)); };
            } catch (...) {
                handOver = [thrown = std::current_exception()] { std::rethrow_exception(thrown); };
            }
            shared->End(std::move(handOver));
        });
    }

    // Calls the `take` functions of finished jobs, for at most this many seconds. Calls at least one of them, so that
    // loading always makes progress.
    void HandOver(double seconds);
    // Waits until all jobs are finished, and calls their `take` functions.
    void Finish();
    bool IsBusy() const;

private:
    struct Shared {
        mutable std::mutex mutex;
        std::condition_variable changed;
        std::deque<std::function<void()>> ready;
        int underWay = 0;

        void Begin();
        void End(std::function<void()> handOver);
        std::function<void()> Take();
    };

    std::shared_ptr<Shared> shared = std::make_shared<Shared>();
};

}  // namespace Platform
