#pragma once

#include <concepts>
#include <memory>

#include "ecs/generated/RemoteStateContext.h"

namespace Gameplay {

// Where a connection puts what it receives. The connection can outlive the world, and then speaks to nobody.
class Inbox {
public:
    explicit Inbox(RemoteStateContext& remoteState) : open(&remoteState, [](RemoteStateContext*) {}) {}

    // A callback for the connection that gets the context before its own arguments.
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
