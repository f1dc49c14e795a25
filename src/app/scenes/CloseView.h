#pragma once

#include "match/building/MatchPresentation.h"

namespace App {

// Shows the match from beside a player, to see how he moves.
void AddCloseView(Gameplay::MatchPresentation& match, bool ofOpponent);

}  // namespace App
