#pragma once

#include "platform/scene/Ref.h"

namespace Platform {

// Returns a callback that does nothing once its owner has been destroyed.
//
//   client.ChangeAvatar(name, WhileAlive(this, [this] { Close(); }));
template <class Owner, class Callback>
auto WhileAlive(Owner* owner, Callback callback) {
    return [owner = Ref<Owner>(owner), callback = std::move(callback)](auto&&... arguments) {
        if (owner) callback(std::forward<decltype(arguments)>(arguments)...);
    };
}

}  // namespace Platform
