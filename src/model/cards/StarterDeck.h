#pragma once

#include <vector>

#include "model/cards/ItemTypes.h"

namespace Metagame {

class ItemConfigCollection;

// Returns the deck for new players and simple bots. It contains the first card of each type.
std::vector<ServerItem> StarterDeck(const ItemConfigCollection& items);
// Updates a deck from an older version of the game. Replaces cards that are no longer in the game with the first card
// of the same type, and lowers levels that no longer exist.
std::vector<ServerItem> ReplaceRemovedCards(std::vector<ServerItem> deck, const ItemConfigCollection& items);

}  // namespace Metagame
