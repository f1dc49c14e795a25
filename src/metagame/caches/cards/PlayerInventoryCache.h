#pragma once

#include "metagame/caches/cards/IPlayerInventoryCacheReadonly.h"
#include "model/MetagamePrize.h"
#include "model/cards/SkinConfigInfoCollection.h"
#include "model/shop/PackRewardInfo.h"

namespace Metagame {

// Changes notify the observers, unless a comment says otherwise. Functions throw a std::out_of_range if the player
// doesn't own the card, or if there is no such deck.
class PlayerInventoryCache : public MetagameCache<IPlayerInventoryCacheReadonly> {
public:
    // The configurations must outlive the cache.
    PlayerInventoryCache(const ItemConfigCollection& items, const SkinConfigInfoCollection& skins);

    void UpdateCache(const boost::json::value& data) override;

    const ItemConfigCollection& ItemsConfig() const override { return itemsConfig; }
    const Items& Inventory() const override { return inventory; }
    const std::vector<Deck>& Decks() const override { return decks; }
    int32_t ActiveDeckId() const override { return activeDeckId; }
    bool HasSkin(const std::string& skinId) const override;

    // Adds copies, or removes them if the quantity is negative. A new card also goes into every deck that has no slot
    // of its type.
    void EarnItem(const std::string& itemId, int32_t quantity);
    void EarnItems(const Utils::OrderedMap<std::string, int32_t>& quantities);
    void Consume(const std::string& itemId, int32_t amount) { EarnItem(itemId, -amount); }
    void UpdateInventoryWithMetagamePrize(const MetagamePrize& prize);
    // Adds the reward's cards and outfits. Returns the outfits that are new.
    std::vector<std::string> AddReward(const PackRewardInfo& reward);
    // Equips the outfit immediately if it's for the active deck's character. Returns false if the player already had
    // it.
    bool EarnSkin(const std::string& skinId);

    void EquipItem(const std::string& itemId, int32_t deckId);
    void EquipItem(const std::string& itemId) { EquipItem(itemId, activeDeckId); }
    // Each character remembers its last outfit, which EquipItem restores.
    void EquipSkin(const std::string& skinId, int32_t deckId);
    void EquipSkin(const std::string& skinId) { EquipSkin(skinId, activeDeckId); }
    void EquipDeck(int32_t deckId);
    void ChangeDeckName(int32_t deckId, const std::string& newName);
    // Spends the copies that the upgrade costs. Callers must first check that the player has enough.
    void UpgradeItem(const std::string& itemId);
    void MarkCardAsSeen(const std::string& itemId);
    void ForceItemLevel(const std::string& itemId, int32_t level, ItemType itemType);
    void NeedCheckSkinTagReflash(int32_t trigger) override;

    // Doesn't notify observers.
    PlayerItem UpdateItemAmount(const std::string& itemId, int32_t quantity);
    // Returns true only once, when the active deck contains a card that can't be upgraded.
    bool ShouldShowStartItemEquippedPopup();

private:
    Deck& DeckAt(int32_t deckId) { return decks.at(deckId); }
    void ReadDeck(const boost::json::object& json);
    // Replaces the record of a card in the inventory, and in all decks that contain the card.
    void Replace(const PlayerItem& item, ItemType type);
    void Earn(const std::string& itemId, int32_t quantity);

    const ItemConfigCollection& itemsConfig;
    const SkinConfigInfoCollection& skinsConfig;
    Items inventory;
    Utils::OrderedMap<std::string, std::string> lastSkinUsed;  // outfit ids by character
    std::vector<std::string> ownedSkins;
    std::vector<Deck> decks;
    int32_t activeDeckId = 0;
    int32_t lastTrigger = 0;
    bool starterItemEquippedDisplayed = false;
};

}  // namespace Metagame
