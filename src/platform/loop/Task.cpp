#include "platform/loop/Task.h"

#include <algorithm>
#include <vector>

namespace Platform {

namespace {

using Detail::Strand;

// Represents one call of Resume on the stack. These calls can be nested, because a running coroutine can resume others.
struct Level {
    std::shared_ptr<Strand> strand;
    Level* below;
};
thread_local Level* innermost = nullptr;

struct Stopped {
    std::shared_ptr<Strand> strand;
    Task<> task;
};
thread_local std::vector<Stopped> stopped;

// Returns true if a coroutine of this strand, or of a strand inside it, is on the call stack.
bool IsRunning(const Strand& work) {
    for (const Level* level = innermost; level; level = level->below) {
        for (const Strand* strand = level->strand.get(); strand; strand = strand->outer.get()) {
            if (strand == &work) return true;
        }
    }
    return false;
}

bool IsStopped(const Strand* strand) {
    for (; strand; strand = strand->outer.get()) {
        if (strand->stopped) return true;
    }
    return false;
}

// Destroys a task. While its destructors run, other coroutines of the same work can't be resumed. After that, tasks
// that this work has started can continue if another object owns them.
void TakeApart(Strand& strand, Task<> task) {
    strand.stopped = true;
    task = Task<>();
    strand.stopped = false;
}

// Destroys all stopped tasks that are no longer on the call stack. Searches from the start each time, because
// destructors might stop or resume other tasks.
void ReleaseStopped() {
    for (;;) {
        const auto idle = std::ranges::find_if(stopped, [](const Stopped& work) { return !IsRunning(*work.strand); });
        if (idle == stopped.end()) return;
        Stopped released = std::move(*idle);
        stopped.erase(idle);
        TakeApart(*released.strand, std::move(released.task));
    }
}

}  // namespace

const std::shared_ptr<Strand>& Detail::CurrentStrand() {
    static const std::shared_ptr<Strand> none;
    return innermost ? innermost->strand : none;
}

void Detail::Resume(std::coroutine_handle<> waiting, std::shared_ptr<Strand> strand) {
    if (IsStopped(strand.get())) return;
    Level level{std::move(strand), innermost};
    innermost = &level;
    waiting.resume();
    innermost = level.below;
    if (!stopped.empty()) ReleaseStopped();
}

std::coroutine_handle<> Detail::Waiter::Next() const noexcept {
    if (!strand) return waiting;
    if (IsStopped(strand.get())) return std::noop_coroutine();
    innermost->strand = strand;
    return waiting;
}

void Routine::Stop() {
    Task<> ending = std::move(task);
    const auto work = strand;
    if (!IsRunning(*work)) return TakeApart(*work, std::move(ending));
    work->stopped = true;
    stopped.push_back({work, std::move(ending)});
}

}  // namespace Platform
