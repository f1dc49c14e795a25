#pragma once

#include "match/building/MatchPresentation.h"

namespace App {

// Replaces the match's usual camera by one that stands next to a player. Developers use it to watch the player's
// movements.
void AddCloseView(Gameplay::MatchPresentation& match, bool ofOpponent);

}  // namespace App
