#include "model/cards/StarterDeck.h"

#include <algorithm>
#include <map>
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

std::vector<ServerItem> ReplaceRemovedCards(std::vector<ServerItem> deck, const ItemConfigCollection& items) {
    std::map<ItemType, std::string> missing;
    for (const ServerItem& card : StarterDeck(items)) missing[items.GetItemConfig(card.Id).Type()] = card.Id;
    for (const ServerItem& card : deck) {
        if (items.HasItem(card.Id)) missing.erase(items.GetItemConfig(card.Id).Type());
    }
    // Replace each unknown card with the first card of a missing type. The types match, because both the deck and the
    // missing types are in the order of ItemType.
    for (ServerItem& card : deck) {
        if (!items.HasItem(card.Id)) card.Id = missing.empty() ? "" : missing.extract(missing.begin()).mapped();
    }
    std::erase_if(deck, [](const ServerItem& card) { return card.Id.empty(); });
    for (ServerItem& card : deck) card.Level = std::min(card.Level, items.GetItemConfig(card.Id).GetMaxLevel());
    return deck;
}

}  // namespace Metagame
