#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "gameplay/worlds/RootSystems.h"
#include "match/building/MatchBelongings.h"

namespace Utils {
class IReceivePositionWaitTimerUtil;
}

namespace Gameplay {

class GestureRecognizerController;
class Hosting;

// A client's match world while it is put together: its entities exist, its systems do not run yet.
struct MatchPresentation {
    struct Player {
        const PlayerProfile& profile;
        GameEntity& entity;
    };

    // Services, tuning and rules. Takes what has to live as long as the world, and every scene object that is made for
    // it.
    MatchBelongings& belongings;
    Contexts& contexts;
    RowSystems& rows;
    const Metagame::MatchData& match;
    Player local;
    std::optional<Player> opponent;  // who practises has none
    GameEntity& ball;
    GestureRecognizerController* gestures;  // none where nobody plays
    Hosting* hosting;                       // likewise
    Utils::IReceivePositionWaitTimerUtil& waitTimer;
};

// One package's share of what is seen and heard of a match: it makes its scene objects, puts them into components and
// adds its systems. What it is handed lives as long as the world. Parts run in the order of their list, so a part finds
// what earlier ones made in their components: the camera, then the screen of the match, then all else.
using PresentationPart = std::function<void(MatchPresentation&)>;
using PresentationParts = std::vector<PresentationPart>;

}  // namespace Gameplay
