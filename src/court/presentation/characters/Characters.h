#pragma once

#include "match/building/MatchPresentation.h"
#include "model/cards/ItemAssets.h"

namespace Gameplay {

// Returns what a player wears in this match. An opponent who would look just like the local player wears a different
// outfit, if there is one.
Metagame::CharacterEquippedAssets GetMatchOutfit(const MatchPresentation& match,
                                                 const MatchPresentation::Player& player);

// Adds the players' characters to the court, and the systems that animate them.
void AddCharacters(MatchPresentation& match);

}  // namespace Gameplay
