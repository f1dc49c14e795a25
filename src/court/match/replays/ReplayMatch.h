#pragma once

#include "court/match/replays/SpectatedMatch.h"
#include "match/replay/ReplayInfo.h"

namespace Gameplay {

// A match that was played, once more.
class ReplayMatch final : public SpectatedMatch {
public:
    // The services must outlive it. Throws a DataError for a replay of which no match can be made.
    ReplayMatch(const MatchServices& services, ReplayInfo replay);
};

}  // namespace Gameplay
