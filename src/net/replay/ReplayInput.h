#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "net/messages/InputMessageType.h"

namespace Gameplay {

// An input of a recorded match, with the server's tick in which it was simulated.
struct ReplayInput {
    int32_t tick = 0;
    InputMessageType type = InputMessageType::EmojiInput;
    std::optional<std::vector<uint8_t>> data;  // the input component, serialized as in messages

    // Both functions support the eight input components. DeserializeMessage throws a WireError if the data is
    // malformed.
    template <class Component>
    static ReplayInput Create(int32_t tick, InputMessageType type, const Component& component);
    template <class Component>
    std::optional<Component> DeserializeMessage() const;

    friend bool operator==(const ReplayInput&, const ReplayInput&) = default;
};

}  // namespace Gameplay
