#pragma once

#include <vector>

#include "model/cards/ItemTypes.h"

namespace Metagame {

class ItemConfigCollection;

// What new players and plain bots play with: the first card of each type.
std::vector<ServerItem> StarterDeck(const ItemConfigCollection& items);
// A deck of another day, as near as there is today: for each card that has left the game the first of its type, and for
// a level that has the highest.
std::vector<ServerItem> KnownDeck(std::vector<ServerItem> deck, const ItemConfigCollection& items);

}  // namespace Metagame
