#pragma once

#include <optional>

#include "platform/loop/Event.h"

namespace Metagame {

// The result of a request that might still be in progress.
template <class T>
class RequestResult {
public:
    RequestResult() = default;
    explicit RequestResult(T result) : result(std::move(result)) {}

    bool Done() const { return result.has_value(); }
    bool KeepWaiting() const { return !Done(); }
    const T& Result() const { return result.value(); }

    // Calls the callback when the result arrives, or immediately if it has already arrived.
    Platform::Subscription AddCompleted(std::function<void(const T&)> callback) {
        if (Done()) {
            callback(*result);
            return {};
        }
        return completed.Add(std::move(callback));
    }

    void OnResult(T newResult) {
        result = std::move(newResult);
        completed(*result);
    }

private:
    std::optional<T> result;
    Platform::Event<const T&> completed;
};

}  // namespace Metagame
