#pragma once

#include <exception>
#include <initializer_list>
#include <memory>
#include <vector>

#include "platform/loop/Event.h"
#include "platform/loop/TaskSource.h"

namespace Platform {

class Engine;

// Thrown from a wait that was cancelled. If it escapes a routine, the routine ends and no error is reported.
class OperationCancelled : public std::exception {
public:
    const char* what() const noexcept override { return "the operation was cancelled"; }
};

// Lets work check whether it has been cancelled. An empty token is never cancelled.
class CancellationToken {
public:
    CancellationToken() = default;

    bool IsCancelled() const { return state && state->cancelled; }
    void ThrowIfCancelled() const {
        if (IsCancelled()) throw OperationCancelled();
    }
    // Registers a callback that runs inside Cancel, or at once if the token is already cancelled.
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
    // Creates a source that is cancelled as soon as any of the linked tokens is.
    CancellationSource(std::initializer_list<CancellationToken> linked);

    CancellationToken Token() const { return CancellationToken(state); }
    bool IsCancelled() const { return state->cancelled; }
    void Cancel() { Cancel(state); }
    // Cancels after the given number of seconds of scaled time.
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

// Returns the work's result. If the token is cancelled first, destroys the work where it waits and throws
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

// Reports a cancellation as a value: true when the work was cancelled.
Task<bool> IsCancelled(Task<> work);

// Cancellable waits for routines. WaitUntil tests its condition once a frame.
Task<> Delay(Engine& engine, double seconds, CancellationToken token = {});
Task<> WaitUntil(Engine& engine, std::function<bool()> condition, CancellationToken token = {});

}  // namespace Platform
