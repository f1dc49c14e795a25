#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/data/Fields.h"

namespace Server {

// A round of target practice begins.
struct BullseyeGameStateMessage {
    int32_t Turn = 0;  // counted from 0
    int32_t Score = 0;
    int32_t BallsLeft = 0;

    FIELDS(Turn, Score, BallsLeft)
};

struct BullseyeEndMatchMessage {
    int32_t Score = 0;
    int32_t Reward = 0;  // the place of the reward among those of the event
    std::string MatchID;

    FIELDS(Score, Reward, MatchID)
};

// With what the back-end asks for such a match; no message of its own.
struct BullseyeCreateMatchArg {
    std::string AccessToken;
    std::string MatchId;
    int32_t RoomIndex = 0;
    std::string PlayerID;  // the private id
    std::string PublicID;
    std::vector<std::string> PlayerDeck;
};

}  // namespace Server
