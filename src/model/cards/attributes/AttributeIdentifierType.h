#pragma once

#include <cstdint>

namespace Metagame {

// The attributes that cards can change, as players see them on the screens.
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
