#pragma once

#include "match/building/MatchPresentation.h"
#include "model/cards/ItemAssets.h"

namespace Gameplay {

// What somebody wears in this match. The opponent is told apart from the player, as far as he has a second kit.
Metagame::CharacterEquippedAssets LookOf(const MatchPresentation& match, const MatchPresentation::Player& player);

// The players with all that they wear, and the systems that move them.
void AddCharacters(MatchPresentation& match);

}  // namespace Gameplay
