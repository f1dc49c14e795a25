#pragma once

#include "core/logging/Enrichers.h"

namespace Gameplay {

// Adds the match id, the players' ids, and whether it's the client or the server to every line that is logged during a
// match's steps.
template <class MatchData>
LogEnricher MatchInfo(const MatchData& match, const char* app) {
    return std::make_shared<Marrowvale::MatchInfoEnricher>(
        match.MatchId, std::vector<std::string>{match.P1->PlayerId, match.P2->PlayerId}, app);
}

}  // namespace Gameplay
