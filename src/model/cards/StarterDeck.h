#pragma once

#include <vector>

#include "model/cards/ItemTypes.h"

namespace Metagame {

class ItemConfigCollection;

// What new players and plain bots play with: the first card of each type.
std::vector<ServerItem> StarterDeck(const ItemConfigCollection& items);

}  // namespace Metagame
