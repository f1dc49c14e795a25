#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "net/messages/InputMessageType.h"

namespace Gameplay {

// A player's input in a recorded match, and the tick in which the match server handled it.
struct ReplayInput {
    int32_t tick = 0;
    InputMessageType type = InputMessageType::EmojiInput;
    std::optional<std::vector<uint8_t>> data;  // the input component, in the same format as in messages

    // The next two functions serialize and deserialize any of the eight input components. DeserializeMessage throws a
    // WireError if the data is invalid.
    template <class Component>
    static ReplayInput Create(int32_t tick, InputMessageType type, const Component& component);
    template <class Component>
    std::optional<Component> DeserializeMessage() const;

    friend bool operator==(const ReplayInput&, const ReplayInput&) = default;
};

}  // namespace Gameplay
