#pragma once

#include <coroutine>
#include <memory>
#include <utility>
#include <vector>

#include "platform/loop/Task.h"

namespace Platform {

// A list of coroutines that wait for the same thing, such as the next frame or the result of a TaskSource. Each Awaiter
// is stored in its coroutine, so a coroutine that is destroyed while it waits leaves the list automatically.
class WaitingQueue {
public:
    class [[nodiscard]] Awaiter {
    public:
        Awaiter(WaitingQueue& queue, double due) : queue(queue), due(due) {}
        Awaiter(const Awaiter&) = delete;
        ~Awaiter() {
            if (waiting) queue.waiting[place] = nullptr;
        }

        bool await_ready() const { return false; }
        void await_suspend(std::coroutine_handle<> handle) {
            waiting = handle;
            strand = Detail::CurrentStrand();
            place = queue.waiting.size();
            queue.waiting.push_back(this);
        }
        void await_resume() const {}

    private:
        friend class WaitingQueue;
        WaitingQueue& queue;
        double due;
        std::coroutine_handle<> waiting;
        std::shared_ptr<Detail::Strand> strand;
        size_t place = 0;
    };

    // Resumes the coroutines that are due, in the order in which they were added. Coroutines that are added during this
    // call wait for the next call.
    void Run(double now) {
        const size_t before = waiting.size();
        for (size_t i = 0; i < before; ++i) {
            Awaiter* awaiter = waiting[i];
            if (!awaiter || awaiter->due > now) continue;
            waiting[i] = nullptr;
            Detail::Resume(std::exchange(awaiter->waiting, nullptr), awaiter->strand);
        }
        size_t kept = 0;
        for (Awaiter* awaiter : waiting) {
            if (!awaiter) continue;
            awaiter->place = kept;
            waiting[kept++] = awaiter;
        }
        waiting.resize(kept);
    }

private:
    std::vector<Awaiter*> waiting;
};

}  // namespace Platform
