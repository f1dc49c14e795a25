#pragma once

#include <cstdint>

namespace Gameplay {

// The type of a player's input, as it is stored in messages and replays.
enum class InputMessageType : int32_t {
    EmojiInput,
    ForfeitInput,
    StrokeInput,
    MoveInput,
    ThrowInput,
    ECSReceiveBallInput,
    TimeToOpponentStrikeInput,
    NoStrokeInput,
    InvalidInput,
};

}  // namespace Gameplay
