#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Server {

// A round of target practice begins.
struct BullseyeGameStateMessage {
    int32_t Turn = 0;  // counted from 0
    int32_t Score = 0;
    int32_t BallsLeft = 0;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("Turn", self.Turn);
        visit("Score", self.Score);
        visit("BallsLeft", self.BallsLeft);
    }
};

struct BullseyeEndMatchMessage {
    int32_t Score = 0;
    int32_t Reward = 0;  // the place of the reward among those of the event
    std::string MatchID;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("Score", self.Score);
        visit("Reward", self.Reward);
        visit("MatchID", self.MatchID);
    }
};

// With what the back-end asks for such a match; no message of its own.
struct BullseyeCreateMatchArg {
    std::string AccessToken;
    std::string MatchId;
    int32_t RoomIndex = 0;
    std::string PlayerID;  // the private id
    std::vector<std::string> PlayerDeck;
};

}  // namespace Server
