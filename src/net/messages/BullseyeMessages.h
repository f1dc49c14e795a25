#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/data/Fields.h"

namespace Server {

// Sent when a round of target practice starts.
struct BullseyeGameStateMessage {
    int32_t Turn = 0;  // zero-based
    int32_t Score = 0;
    int32_t BallsLeft = 0;

    FIELDS(Turn, Score, BallsLeft)
};

struct BullseyeEndMatchMessage {
    int32_t Score = 0;
    int32_t Reward = 0;  // index of the reward among those of the event
    std::string MatchID;

    FIELDS(Score, Reward, MatchID)
};

// The back-end's request for a Bullseye match. This isn't a match message.
struct BullseyeCreateMatchArg {
    std::string AccessToken;
    std::string MatchId;
    int32_t RoomIndex = 0;
    std::string PlayerID;  // the player's private id at the back-end
    std::string PublicID;
    std::vector<std::string> PlayerDeck;
};

}  // namespace Server
