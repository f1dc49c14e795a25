#pragma once

#include <cstdint>

namespace Metagame {

// What the item screens call the values that an item changes.
enum class AttributeIdentifierType : int32_t {
    Power,
    Accuracy,
    Serve,
    Volley,
    Backhand,
    Forehand,
    Speed,
    Recover,
    Stamina,
    Response,
    StaminaBuff,
    CriticalBuff,
    LongCatch,
    QuickCatch,
    ScoreBuffBackhand,
    ScoreBuffForehand,
    Null,
};

}  // namespace Metagame
