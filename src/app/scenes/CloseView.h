#pragma once

#include "match/building/MatchPresentation.h"

namespace App {

// Shows the match through a camera next to a player, so that developers can watch the player's movements.
void AddCloseView(Gameplay::MatchPresentation& match, bool ofOpponent);

}  // namespace App
