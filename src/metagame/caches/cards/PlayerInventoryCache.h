#pragma once

#include "metagame/caches/cards/IPlayerInventoryCacheReadonly.h"
#include "model/MetagamePrize.h"
#include "model/cards/SkinConfigInfoCollection.h"
#include "model/shop/PackRewardInfo.h"

namespace Metagame {

// The player's cards, outfits (skins) and decks. Functions that change them notify the observers, unless their comment
// says otherwise. Functions that need a certain card or deck throw std::out_of_range if the player doesn't have it.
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

    // Adds copies of a card, or removes them if `quantity` is negative. If the player didn't own the card yet, decks
    // that have no slot for this type of card get a new slot with it.
    void EarnItem(const std::string& itemId, int32_t quantity);
    void EarnItems(const Utils::OrderedMap<std::string, int32_t>& quantities);
    void Consume(const std::string& itemId, int32_t amount) { EarnItem(itemId, -amount); }
    void UpdateInventoryWithMetagamePrize(const MetagamePrize& prize);
    // Adds the reward's cards and outfits. Returns the outfits that the player didn't have yet.
    std::vector<std::string> AddReward(const PackRewardInfo& reward);
    // Adds an outfit, and equips it if it fits the active deck's character. Returns false if the player already had the
    // outfit.
    bool EarnSkin(const std::string& skinId);

    void EquipItem(const std::string& itemId, int32_t deckId);
    void EquipItem(const std::string& itemId) { EquipItem(itemId, activeDeckId); }
    // Lets the deck's character wear this outfit. The cache remembers each character's last outfit, and EquipItem
    // restores it when the player chooses the character again.
    void EquipSkin(const std::string& skinId, int32_t deckId);
    void EquipSkin(const std::string& skinId) { EquipSkin(skinId, activeDeckId); }
    void EquipDeck(int32_t deckId);
    void ChangeDeckName(int32_t deckId, const std::string& newName);
    // Raises the card's level, and removes the copies that the upgrade costs. Callers must check first that the player
    // has enough copies.
    void UpgradeItem(const std::string& itemId);
    void MarkCardAsSeen(const std::string& itemId);
    void ForceItemLevel(const std::string& itemId, int32_t level, ItemType itemType);
    void NeedCheckSkinTagReflash(int32_t trigger) override;

    // Sets the number of copies without notifying the observers.
    PlayerItem UpdateItemAmount(const std::string& itemId, int32_t quantity);
    // Whether to tell the player that their active deck contains a starter card, which can't be upgraded. Returns true
    // only once.
    bool ShouldShowStartItemEquippedPopup();

private:
    Deck& DeckAt(int32_t deckId) { return decks.at(deckId); }
    void ReadDeck(const boost::json::object& json);
    // Replaces a card's data in the inventory and in all decks that contain the card.
    void Replace(const PlayerItem& item, ItemType type);
    void Earn(const std::string& itemId, int32_t quantity);

    const ItemConfigCollection& itemsConfig;
    const SkinConfigInfoCollection& skinsConfig;
    Items inventory;
    Utils::OrderedMap<std::string, std::string> lastSkinUsed;  // the last outfit of each character, by character id
    std::vector<std::string> ownedSkins;
    std::vector<Deck> decks;
    int32_t activeDeckId = 0;
    int32_t lastTrigger = 0;
    bool starterItemEquippedDisplayed = false;
};

}  // namespace Metagame
