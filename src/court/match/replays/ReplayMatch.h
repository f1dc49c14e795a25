#pragma once

#include "court/match/replays/SpectatedMatch.h"
#include "match/replay/ReplayInfo.h"

namespace Gameplay {

// Plays a recorded match again.
class ReplayMatch final : public SpectatedMatch {
public:
    // The services must outlive this object. Throws a DataError if the replay can't be played.
    ReplayMatch(const MatchServices& services, ReplayInfo replay);
};

}  // namespace Gameplay
