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

// A client's match world while it's being built: the entities exist, but the systems don't run yet.
struct MatchPresentation {
    struct Player {
        const PlayerProfile& profile;
        GameEntity& entity;
    };

    // Provides services, parameters and rules. Parts must also add everything here that has to live as long as the
    // world, including their scene objects.
    MatchBelongings& belongings;
    Contexts& contexts;
    RowSystems& rows;
    const Metagame::MatchData& match;
    Player local;
    std::optional<Player> opponent;  // empty in practice
    GameEntity& ball;
    GestureRecognizerController* gestures;  // null if nobody plays, as in replays
    Hosting* hosting;                       // auto-play; null if nobody plays
    Utils::IReceivePositionWaitTimerUtil& waitTimer;
};

}  // namespace Gameplay
