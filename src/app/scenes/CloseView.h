#pragma once

#include "match/building/MatchPresentation.h"

namespace App {

// Replaces the match's usual camera with one that stands next to a player, so that developers can watch the player's
// movements.
void AddCloseView(Gameplay::MatchPresentation& match, bool ofOpponent);

}  // namespace App
