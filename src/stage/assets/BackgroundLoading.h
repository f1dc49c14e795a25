#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <type_traits>

namespace Platform {

// Reads and unpacks beside the main thread, and hands over there what is ready, a little in each frame.
class BackgroundLoading {
public:
    // Does a job on another thread. None: everything is done at once.
    std::function<void(std::function<void()>)> perform;

    // The work owns all that it touches; who takes its result is called on the main thread.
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

    // For at most so many seconds, but one at least.
    void HandOver(double seconds);
    // Waits until nothing is under way, and hands over all of it.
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
