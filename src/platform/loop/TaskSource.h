#pragma once

#include <exception>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>

#include "platform/loop/Task.h"
#include "platform/loop/Waiting.h"

namespace Platform {

// Lets coroutines wait for a result that a callback provides later. SetResult resumes all waiting coroutines before it
// returns. Coroutines that await the result later continue at once. Copies of this object share the same result.
template <class T = void>
class TaskSource {
public:
    bool IsDone() const { return state->done; }

    // Sets the result. Returns false and does nothing if there already is a result or an exception.
    bool SetResult()
        requires std::is_void_v<T>
    {
        return Finish(state);
    }
    template <class U = T>
    bool SetResult(U&& result)
        requires(!std::is_void_v<T>)
    {
        if (state->done) return false;
        state->value.emplace(std::forward<U>(result));
        return Finish(state);
    }
    bool SetException(std::exception_ptr error) {
        if (state->done) return false;
        state->error = std::move(error);
        return Finish(state);
    }

    Task<T> Wait() const { return WaitFor(state); }

private:
    struct Empty {};
    struct State {
        bool done = false;
        std::exception_ptr error;
        std::optional<std::conditional_t<std::is_void_v<T>, Empty, T>> value;
        WaitingQueue waiting;
    };

    static bool Finish(std::shared_ptr<State> state) {
        if (std::exchange(state->done, true)) return false;
        state->waiting.Run(0.0);
        return true;
    }
    static Task<T> WaitFor(std::shared_ptr<State> state) {
        if (!state->done) co_await WaitingQueue::Awaiter(state->waiting, 0.0);
        if (state->error) std::rethrow_exception(state->error);
        if constexpr (!std::is_void_v<T>) co_return *state->value;
    }

    std::shared_ptr<State> state = std::make_shared<State>();
};

}  // namespace Platform
