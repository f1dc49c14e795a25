/*
 * Keeps waiting jobs sorted by descending priority and lets a small set of threads take them from
 * the front. Enqueue starts threads as demand grows, and Work loops in each of them until Stop.
 * One mutex guards the job list, the running count and the stop flag, but is released while a job
 * runs.
 */
#include "core/tasks/BackgroundWork.h"

#include <algorithm>

namespace Marrowvale {

void BackgroundWork::SetPriority(LoadingPriority priority) {
    loadingPriority = priority;
    const std::lock_guard lock(mutex);
    mostAtOnce = std::max(static_cast<int>(priority), 1);
    changed.notify_all();
}

void BackgroundWork::Enqueue(int priority, std::function<void()> work) {
    const std::lock_guard lock(mutex);
    // Inserting before the first lower priority keeps equal ones in arrival order: adding 5 to 9,
    // 5, 1 gives 9, 5, 5, 1.
    const auto less = std::ranges::find_if(jobs, [&](const Job& job) { return job.priority < priority; });
    jobs.insert(less, {priority, std::move(work)});
    const auto wanted = std::min<size_t>(running + jobs.size(), static_cast<size_t>(LoadingPriority::High));
    while (threads.size() < wanted) threads.emplace_back([this] { Work(); });
    changed.notify_one();
}

void BackgroundWork::Work() {
    std::unique_lock lock(mutex);
    while (true) {
        changed.wait(lock, [&] { return isStopping || (!jobs.empty() && running < mostAtOnce); });
        if (isStopping) return;
        auto work = std::move(jobs.front().work);
        jobs.erase(jobs.begin());
        ++running;
        lock.unlock();
        work();
        // Destroys what the job captured before running drops, so that Settle can't return while
        // it still exists.
        work = nullptr;
        lock.lock();
        --running;
        changed.notify_one();
        if (IsSettled()) settled.notify_all();
    }
}

void BackgroundWork::Settle() {
    std::unique_lock lock(mutex);
    settled.wait(lock, [this] { return IsSettled(); });
}

void BackgroundWork::Stop() {
    {
        const std::lock_guard lock(mutex);
        isStopping = true;
        jobs.clear();
        changed.notify_all();
    }
    for (std::thread& thread : threads) thread.join();
    threads.clear();
}

}  // namespace Marrowvale
