#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "match/data/MatchData.h"
#include "net/session/IMatchServer.h"

namespace protos {
class MatchEndedResponse;
}

namespace Server {

// The end of a match, as reported to the back-end. The players' profiles contain the items that they played with.
struct MatchEndReport {
    struct Side {
        Gameplay::PlayerServerProfile Player;
        int32_t Points = 0;
        IndividualMatchStats Stats;
    };

    std::string MatchId;
    Side Winner;
    Side Loser;
    std::vector<std::string> ForfeiterIds;  // public ids
    std::string ReplayUrl;                  // empty if there is no replay
    int32_t RematchCount = 0;               // including this match
};

// Receives the back-end's answer to the report of a match's end.
using MatchResultCallback = std::function<void(const protos::MatchEndedResponse&)>;

// The result of a match, taken from its world. All player ids are the players' numbers in the match, not their public
// ids.
struct MatchOutcome {
    const std::map<Gameplay::Team, int32_t>& scores;
    const std::map<int32_t, IndividualMatchStats>& stats;
    const std::vector<int32_t>& forfeiterIds;
    const std::map<int32_t, std::string>& itemIds;  // racket strings, for players who have one
    const std::map<int32_t, std::string>& packIds;
};

// Creates the report for the back-end. A player who forfeited has lost, whatever the score.
MatchEndReport MakeMatchEndReport(const Metagame::ServerMatchData& match, const MatchOutcome& outcome,
                                  const Metagame::ItemConfigCollection& items);

}  // namespace Server
