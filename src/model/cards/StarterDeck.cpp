#include "model/cards/StarterDeck.h"

#include <set>

#include "model/cards/ItemConfigCollection.h"

namespace Metagame {

std::vector<ServerItem> StarterDeck(const ItemConfigCollection& items) {
    std::vector<ServerItem> deck;
    std::set<ItemType> types;
    for (const auto& [id, item] : items.Items()) {
        if (types.insert(item.Type()).second) deck.push_back({id, 0});
    }
    return deck;
}

}  // namespace Metagame
