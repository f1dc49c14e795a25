#pragma once

#include <concepts>
#include <memory>

#include "ecs/generated/RemoteStateContext.h"

namespace Gameplay {

// Passes messages from the connection to the match world. If the connection outlives the world, later messages are
// ignored.
class Inbox {
public:
    explicit Inbox(RemoteStateContext& remoteState) : open(&remoteState, [](RemoteStateContext*) {}) {}

    // Returns a function to which the connection can pass its messages. This function calls `callback` with the context
    // of the match world as the first argument, and the message as the second one.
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
