#pragma once

#include "core/logging/Enrichers.h"

namespace Gameplay {

// Returns an enricher that adds the match id, the players' ids and the name of the app (client or server) to every line
// that is logged during a match's steps.
template <class MatchData>
LogEnricher MatchInfo(const MatchData& match, const char* app) {
    return std::make_shared<Marrowvale::MatchInfoEnricher>(
        match.MatchId, std::vector<std::string>{match.P1->PlayerId, match.P2->PlayerId}, app);
}

}  // namespace Gameplay
