#pragma once

#include <cstdint>

namespace Gameplay {

// The type of an input, in messages and in replays.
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
