#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/data/Fields.h"

namespace Server {

// Sent when a round of Bullseye, the target practice event, starts.
struct BullseyeGameStateMessage {
    int32_t Turn = 0;  // the first round is 0
    int32_t Score = 0;
    int32_t BallsLeft = 0;

    FIELDS(Turn, Score, BallsLeft)
};

struct BullseyeEndMatchMessage {
    int32_t Score = 0;
    int32_t Reward = 0;  // index of the player's reward in the list of the event's rewards
    std::string MatchID;

    FIELDS(Score, Reward, MatchID)
};

// The back-end's request to create a Bullseye match. It is never sent to clients.
struct BullseyeCreateMatchArg {
    std::string AccessToken;
    std::string MatchId;
    int32_t RoomIndex = 0;
    std::string PlayerID;  // the player's private id in the back-end
    std::string PublicID;
    std::vector<std::string> PlayerDeck;
};

}  // namespace Server
