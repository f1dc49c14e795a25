#pragma once

#include <exception>
#include <initializer_list>
#include <memory>
#include <vector>

#include "platform/loop/Event.h"
#include "platform/loop/TaskSource.h"

namespace Platform {

class Engine;

// Thrown in a coroutine when its wait is cancelled. If the coroutine doesn't catch this exception, it ends without an
// error report.
class OperationCancelled : public std::exception {
public:
    const char* what() const noexcept override { return "the operation was cancelled"; }
};

// Lets a function check whether its work has been cancelled. An empty token is never cancelled.
class CancellationToken {
public:
    CancellationToken() = default;

    bool IsCancelled() const { return state && state->cancelled; }
    void ThrowIfCancelled() const {
        if (IsCancelled()) throw OperationCancelled();
    }
    // Registers a callback that is called when the token is cancelled. If the token is already cancelled, calls it at
    // once.
    Subscription OnCancelled(std::function<void()> callback) const;

private:
    friend class CancellationSource;
    struct State {
        bool cancelled = false;
        Event<> onCancelled;
        std::vector<Subscription> links;
    };
    explicit CancellationToken(std::shared_ptr<State> state) : state(std::move(state)) {}

    std::shared_ptr<State> state;
};

class CancellationSource {
public:
    CancellationSource() = default;
    // Creates a source that is also cancelled as soon as any of these tokens is cancelled.
    CancellationSource(std::initializer_list<CancellationToken> linked);

    CancellationToken Token() const { return CancellationToken(state); }
    bool IsCancelled() const { return state->cancelled; }
    void Cancel() { Cancel(state); }
    // Cancels the work after this many seconds, measured in scaled time.
    void CancelAfter(Engine& engine, float seconds);

private:
    using State = CancellationToken::State;
    static void Cancel(std::shared_ptr<State> state);

    std::shared_ptr<State> state = std::make_shared<State>();
};

namespace Detail {

template <class T>
Task<> Forward(Task<T> work, TaskSource<T> result) {
    std::exception_ptr error;
    try {
        if constexpr (std::is_void_v<T>) {
            co_await work;
            result.SetResult();
        } else {
            result.SetResult(co_await work);
        }
    } catch (...) {
        error = std::current_exception();
    }
    if (error) result.SetException(error);
}

}  // namespace Detail

// Waits for the work and returns its result. If the token is cancelled first, stops the work and throws
// OperationCancelled.
template <class T>
Task<T> Cancellable(Task<T> work, CancellationToken token) {
    token.ThrowIfCancelled();
    TaskSource<T> result;
    const auto heard =
        token.OnCancelled([result]() mutable { result.SetException(std::make_exception_ptr(OperationCancelled())); });
    Routine running(Detail::Forward(std::move(work), result), Detail::CurrentStrand());
    running.Start();
    co_return co_await result.Wait();
}

// Waits for the work. Returns true if it was cancelled, instead of throwing OperationCancelled.
Task<bool> IsCancelled(Task<> work);

// Delay waits until the time has passed. WaitUntil waits until the condition is true, and tests it once per frame. Both
// throw OperationCancelled if the token is cancelled first.
Task<> Delay(Engine& engine, double seconds, CancellationToken token = {});
Task<> WaitUntil(Engine& engine, std::function<bool()> condition, CancellationToken token = {});

}  // namespace Platform
