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

// How a match ended, for the back-end. The players have the items that they played with.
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
    std::string ReplayUrl;                  // empty when there is no replay
    int32_t RematchCount = 0;               // with this match
};

// Takes the back-end's answer to a report.
using MatchResultCallback = std::function<void(const protos::MatchEndedResponse&)>;

// What a match world knows of its end; players by their in-match ids.
struct MatchOutcome {
    const std::map<Gameplay::Team, int32_t>& scores;
    const std::map<int32_t, IndividualMatchStats>& stats;
    const std::vector<int32_t>& forfeiterIds;
    const std::map<int32_t, std::string>& itemIds;  // the strings and packs of those who have one
    const std::map<int32_t, std::string>& packIds;
};

// Who gave up has lost, whatever the score.
MatchEndReport MakeMatchEndReport(const Metagame::ServerMatchData& match, const MatchOutcome& outcome,
                                  const Metagame::ItemConfigCollection& items);

}  // namespace Server
