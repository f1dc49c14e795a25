#include "screens/matches/PlayedDeck.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

Metagame::Deck PlayedDeck(const Gameplay::PlayerMatchmakingProfile& player,
                          const Metagame::ItemConfigCollection& items) {
    Metagame::Deck deck(items);
    deck.Skin = player.EquippedSkin;
    for (const Metagame::ServerItem& card : player.EquippedItems) {
        auto item = std::make_shared<Metagame::PlayerItemInfo>();
        item->ItemId = card.Id;
        item->CopiesOwned = -1;
        item->Level = card.Level;
        const auto type = items.GetItemConfig(card.Id).Type();
        const auto first = deck.TryGetItemInfo(type);
        if (!first || first->ItemId.empty()) deck.SetItem(type, std::move(item));
    }
    return deck;
}

std::string CharacterLevel(const UIViewControllerFactory& screens, const Metagame::Deck& deck) {
    const auto character = deck.TryGetItemInfo(Metagame::ItemType::Character);
    if (!character || character->ItemId.empty()) return "";
    const int32_t level = deck.ItemsConfig().GetItemConfig(character->ItemId).GetDisplayLevel(character->Level);
    return screens.Say("level_small_label", {std::to_string(level)});
}

void EquipPlayedString(const ScreenServices& services, const std::string* stringId) {
    if (!stringId || stringId->empty()) return;
    auto& inventory = services.caches.PlayerInventoryCache;
    // If the player's racket string was removed from the game, the back-end has replaced it with another one. Add the
    // replacement, because this device might not know it yet.
    if (!inventory.HasItem(*stringId)) inventory.EarnItem(*stringId, 0);
    inventory.EquipItem(*stringId);
}

}  // namespace Marrowvale
