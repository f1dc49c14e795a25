#pragma once

#include <vector>

#include "model/cards/ItemTypes.h"

namespace Metagame {

class ItemConfigCollection;

// Returns the deck of new players and simple bots: the first card of each type.
std::vector<ServerItem> StarterDeck(const ItemConfigCollection& items);
// Adapts an old deck to today's cards. A card that is no longer in the game is replaced by the first one of its type,
// and levels that are now too high are lowered.
std::vector<ServerItem> KnownDeck(std::vector<ServerItem> deck, const ItemConfigCollection& items);

}  // namespace Metagame
