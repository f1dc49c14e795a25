#pragma once

#include "gameplay/rules/loop/GameLoopController.h"
#include "gameplay/worlds/RootSystems.h"
#include "match/building/MatchBelongings.h"

// Functions that build what all match worlds on a player's device have in common, from online matches to practice.

namespace Gameplay {

struct PlayerControls;

// Adds gesture recognition and the systems that turn swipes into inputs. Returns null if there is no touch screen.
const PlayerControls* AddControls(MatchBelongings& belongings, Contexts& contexts, RowSystems& rows);

// Creates the loop that runs the world once the loop is started. Throws a std::logic_error if `handedIn` still contains
// systems, because this world has no row for them and would never run them.
GameLoopController& CreateClientLoop(const std::shared_ptr<MatchBelongings>& belongings,
                                     std::unique_ptr<Contexts> contexts, std::unique_ptr<Feature> fixed,
                                     std::unique_ptr<Feature> frame, RowSystems& handedIn);

}  // namespace Gameplay
