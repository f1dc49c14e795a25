#pragma once

#include <optional>

#include "gameplay/worlds/RootSystems.h"
#include "match/building/MatchBelongings.h"
#include "match/building/PresentationPart.h"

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

}  // namespace Gameplay
