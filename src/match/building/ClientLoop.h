#pragma once

#include "gameplay/rules/loop/GameLoopController.h"
#include "gameplay/worlds/RootSystems.h"
#include "match/building/MatchBelongings.h"

// What all worlds on a player's device have in common, whatever is played in them.

namespace Gameplay {

struct PlayerControls;

// The player's fingers; nothing where there is none.
const PlayerControls* AddControls(MatchBelongings& belongings, Contexts& contexts, RowSystems& rows);

// Runs the world once it is started. All that was handed in must have found its row by then.
GameLoopController& CreateClientLoop(const std::shared_ptr<MatchBelongings>& belongings,
                                     std::unique_ptr<Contexts> contexts, std::unique_ptr<Feature> fixed,
                                     std::unique_ptr<Feature> frame, RowSystems& handedIn);

}  // namespace Gameplay
