#pragma once

#include <concepts>
#include <memory>

#include "ecs/generated/RemoteStateContext.h"

namespace Gameplay {

// Passes messages from a connection to the world. The connection can outlive the world; its messages are then ignored.
class Inbox {
public:
    explicit Inbox(RemoteStateContext& remoteState) : open(&remoteState, [](RemoteStateContext*) {}) {}

    // Wraps a callback for the connection, so that it gets the context as its first argument.
    template <class Callback>
    auto Receive(Callback callback) const {
        return [callback, weak = std::weak_ptr(open)](auto& message)
            requires std::invocable<const Callback&, RemoteStateContext&, decltype(message)>
        {
            if (const auto remoteState = weak.lock()) callback(*remoteState, message);
        };
    }

private:
    std::shared_ptr<RemoteStateContext> open;
};

}  // namespace Gameplay
