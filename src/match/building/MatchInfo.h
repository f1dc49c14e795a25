#pragma once

#include "core/logging/Enrichers.h"

namespace Gameplay {

// What every line that is logged in a match's steps carries: which match it is, who plays, and on which side of the
// network.
template <class MatchData>
LogEnricher MatchInfo(const MatchData& match, const char* app) {
    return std::make_shared<Marrowvale::MatchInfoEnricher>(
        match.MatchId, std::vector<std::string>{match.P1->PlayerId, match.P2->PlayerId}, app);
}

}  // namespace Gameplay
