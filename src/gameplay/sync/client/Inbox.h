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

    // Wraps `callback` for the connection. The returned function calls `callback`, with the context as an additional
    // first argument.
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
