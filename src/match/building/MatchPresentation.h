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

// A client's match world that is still being built. The entities already exist, but the systems don't run yet.
struct MatchPresentation {
    struct Player {
        const PlayerProfile& profile;
        GameEntity& entity;
    };

    // Provides services, parameters and rules. Also owns everything that has to live as long as the world, so
    // presentation parts must add their scene objects and similar objects here.
    MatchBelongings& belongings;
    Contexts& contexts;
    RowSystems& rows;
    const Metagame::MatchData& match;
    Player local;
    std::optional<Player> opponent;  // empty in practice
    GameEntity& ball;
    GestureRecognizerController* gestures;  // null if the player only watches
    Hosting* hosting;                       // auto-play; null if the player only watches
    Utils::IReceivePositionWaitTimerUtil& waitTimer;
};

}  // namespace Gameplay
