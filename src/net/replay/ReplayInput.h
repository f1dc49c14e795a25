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
    std::optional<std::vector<uint8_t>> data;  // the input component in the form in which messages carry it

    friend bool operator==(const ReplayInput&, const ReplayInput&) = default;
};

}  // namespace Gameplay
