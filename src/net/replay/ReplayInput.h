#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "net/messages/InputMessageType.h"

namespace Gameplay {

// One input of a recorded match: what the server simulated at which of its ticks.
struct ReplayInput {
    int32_t tick = 0;
    InputMessageType type = InputMessageType::EmojiInput;
    std::optional<std::vector<uint8_t>> data;  // the input component as messages carry it

    // Both are for the eight input components. Reading throws a WireError when the data is no such component.
    template <class Component>
    static ReplayInput Create(int32_t tick, InputMessageType type, const Component& component);
    template <class Component>
    std::optional<Component> DeserializeMessage() const;

    friend bool operator==(const ReplayInput&, const ReplayInput&) = default;
};

}  // namespace Gameplay
