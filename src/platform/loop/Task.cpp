#include "platform/loop/Task.h"

namespace Platform {

namespace {

// How many coroutines are on the stack, and the tasks that were dropped meanwhile.
thread_local int running = 0;
thread_local std::vector<std::shared_ptr<Task<>>> dropped;

void ReleaseDropped() {
    while (!dropped.empty()) {
        auto tasks = std::exchange(dropped, {});
        tasks.clear();
    }
}

}  // namespace

void Resume(std::coroutine_handle<> waiting) {
    ++running;
    waiting.resume();
    if (--running == 0) ReleaseDropped();
}

void Drop(std::shared_ptr<Task<>> task) {
    dropped.push_back(std::move(task));
    if (running == 0) ReleaseDropped();
}

}  // namespace Platform
