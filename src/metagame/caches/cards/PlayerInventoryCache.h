#pragma once

#include "metagame/caches/cards/IPlayerInventoryCacheReadonly.h"
#include "model/MetagamePrize.h"
#include "model/cards/SkinConfigInfoCollection.h"
#include "model/shop/PackRewardInfo.h"

namespace Metagame {

// Every change notifies the observers. What needs a card that the player does not own throws a
// std::out_of_range, as does a deck that there is none of.
class PlayerInventoryCache : public MetagameCache<IPlayerInventoryCacheReadonly> {
public:
    // Both must outlive the cache.
    PlayerInventoryCache(const ItemConfigCollection& items, const SkinConfigInfoCollection& skins);

    void UpdateCache(const boost::json::value& data) override;

    const ItemConfigCollection& ItemsConfig() const override { return itemsConfig; }
    const Items& Inventory() const override { return inventory; }
    const std::vector<Deck>& Decks() const override { return decks; }
    int32_t ActiveDeckId() const override { return activeDeckId; }
    bool HasSkin(const std::string& skinId) const override;

    // Copies come, or go when the number is negative. A new card goes into every deck that has no slot of its
    // type.
    void EarnItem(const std::string& itemId, int32_t quantity);
    void EarnItems(const Utils::OrderedMap<std::string, int32_t>& quantities);
    void Consume(const std::string& itemId, int32_t amount) { EarnItem(itemId, -amount); }
    void UpdateInventoryWithMetagamePrize(const MetagamePrize& prize);
    // Its cards and outfits. Tells which outfits are new.
    std::vector<std::string> AddReward(const PackRewardInfo& reward);
    // The active deck's character puts his on at once. False when the player had it already.
    bool EarnSkin(const std::string& skinId);

    void EquipItem(const std::string& itemId, int32_t deckId);
    void EquipItem(const std::string& itemId) { EquipItem(itemId, activeDeckId); }
    // Each character remembers what he wore last.
    void EquipSkin(const std::string& skinId, int32_t deckId);
    void EquipSkin(const std::string& skinId) { EquipSkin(skinId, activeDeckId); }
    void EquipDeck(int32_t deckId);
    void ChangeDeckName(int32_t deckId, const std::string& newName);
    // Spends the copies that the upgrade costs; whether he has them, callers ask before.
    void UpgradeItem(const std::string& itemId);
    void MarkCardAsSeen(const std::string& itemId);
    void ForceItemLevel(const std::string& itemId, int32_t level, ItemType itemType);
    void NeedCheckSkinTagReflash(int32_t trigger) override;

    // Silent.
    PlayerItem UpdateItemAmount(const std::string& itemId, int32_t quantity);
    // Once for each cache, while the active deck has a card that cannot be upgraded.
    bool ShouldShowStartItemEquippedPopup();

private:
    Deck& DeckAt(int32_t deckId) { return decks.at(deckId); }
    void ReadDeck(const boost::json::object& json);
    // Puts a new record of a card into the inventory and into the decks that have the card.
    void Replace(const PlayerItem& item, ItemType type);
    void Earn(const std::string& itemId, int32_t quantity);

    const ItemConfigCollection& itemsConfig;
    const SkinConfigInfoCollection& skinsConfig;
    Items inventory;
    Utils::OrderedMap<std::string, std::string> lastSkinUsed;  // by character
    std::vector<std::string> ownedSkins;
    std::vector<Deck> decks;
    int32_t activeDeckId = 0;
    int32_t lastTrigger = 0;
    bool starterItemEquippedDisplayed = false;
};

}  // namespace Metagame
