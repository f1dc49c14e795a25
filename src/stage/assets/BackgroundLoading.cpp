/*
 * Jobs on other threads put their results or exceptions into a locked queue as functions, and
 * HandOver or Finish runs these on the calling thread. End turns a job from "under way" into a
 * queue entry under one lock, so IsBusy never reports idle between the two.
 */
#include "stage/assets/BackgroundLoading.h"

#include <chrono>

namespace Platform {

void BackgroundLoading::Shared::Begin() {
    const std::lock_guard lock(mutex);
    ++underWay;
}

void BackgroundLoading::Shared::End(std::function<void()> handOver) {
    const std::lock_guard lock(mutex);
    --underWay;
    ready.push_back(std::move(handOver));
    changed.notify_all();
}

std::function<void()> BackgroundLoading::Shared::Take() {
    const std::lock_guard lock(mutex);
    if (ready.empty()) return nullptr;
    auto next = std::move(ready.front());
    ready.pop_front();
    return next;
}

void BackgroundLoading::HandOver(double seconds) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    while (const auto next = shared->Take()) {
        next();
        if (std::chrono::steady_clock::now() >= end) return;
    }
}

void BackgroundLoading::Finish() {
    while (IsBusy()) {
        {
            // The lock ends with this block, because the functions called below may call Load,
            // which locks the same mutex.
            std::unique_lock lock(shared->mutex);
            shared->changed.wait(lock, [this] { return !shared->ready.empty() || shared->underWay == 0; });
        }
        while (const auto next = shared->Take()) next();
    }
}

bool BackgroundLoading::IsBusy() const {
    const std::lock_guard lock(shared->mutex);
    return shared->underWay > 0 || !shared->ready.empty();
}

}  // namespace Platform
