#pragma once

#include <optional>

#include "metagame/caches/MetagameCache.h"
#include "model/cards/Deck.h"

namespace Metagame {

class IPlayerShopCacheReadonly;

// The player's cards, outfits (skins) and decks.
class IPlayerInventoryCacheReadonly : public ICacheDelegate<IPlayerInventoryCacheReadonly> {
public:
    using Items = Utils::OrderedMap<std::string, PlayerItem>;

    virtual const ItemConfigCollection& ItemsConfig() const = 0;
    virtual const Items& Inventory() const = 0;
    virtual const std::vector<Deck>& Decks() const = 0;  // always three decks
    virtual int32_t ActiveDeckId() const = 0;
    const Deck& ActiveDeck() const { return Decks()[ActiveDeckId()]; }

    bool HasItem(const std::string& itemId) const { return Inventory().contains(itemId); }
    virtual bool HasSkin(const std::string& skinId) const = 0;
    int32_t GetCopiesOwned(const std::string& itemId) const { return GetPlayerItemInfo(itemId)->CopiesOwned; }
    // Returns the data of a card that the player owns, or an empty card if they don't own it.
    PlayerItem GetPlayerItemInfo(const std::string& itemId) const;

    // The functions from here to ActiveString return cards of the active deck. Those that return a single card return
    // null if the deck has no slot for its type.
    std::vector<ServerItem> GetEquippedItemIds() const { return ActiveDeck().EquippedItems(); }
    PlayerItem GetEquippedItem(ItemType type) const { return ActiveDeck().TryGetItemInfo(type); }
    PlayerItem GetEquippedCharacter() const { return GetEquippedItem(ItemType::Character); }
    PlayerItem GetEquippedRacquet() const { return GetEquippedItem(ItemType::Racket); }
    PlayerItem GetEquippedGrip() const { return GetEquippedItem(ItemType::Grip); }
    PlayerItem GetEquippedShoes() const { return GetEquippedItem(ItemType::Shoes); }
    PlayerItem ActiveString() const { return GetEquippedItem(ItemType::String); }
    const std::string& GetEquippedSkinId() const { return ActiveDeck().Skin; }

    bool IsString(const PlayerItemInfo& item) const { return ItemsConfig().GetItemConfig(item.ItemId).IsString(); }
    bool IsConsumable(const PlayerItemInfo& item) const {
        return ItemsConfig().GetItemConfig(item.ItemId).IsConsumable();
    }
    bool CanConsume(const PlayerItemInfo& item) const { return IsConsumable(item) && item.CopiesOwned > 0; }
    bool CannotConsume(const PlayerItemInfo& item) const { return IsConsumable(item) && item.CopiesOwned < 1; }

    std::vector<PlayerItem> GetStrings() const;
    int32_t StringsCount() const;  // the number of copies, summed over all racket strings
    PlayerItem GetRookieString() const { return GetPlayerItemInfo(ItemConfigCollection::RookieStringId); }
    int32_t DefaultStringCount() const { return GetCopiesOwned(ItemConfigCollection::RookieStringId); }
    bool IsDefaultString(const PlayerItemInfo& item) const {
        return item.ItemId == ItemConfigCollection::RookieStringId;
    }
    // Returns the racket string to equip when the current one has run out. Prefers the string that new players start
    // with, and after that the most expensive one. Returns null if the player has no racket strings left.
    PlayerItem GetReplacementString(const IPlayerShopCacheReadonly& shop) const;

    // Whether the card has a next level, and the player has enough copies and coins for the upgrade.
    bool IsUpgradeAvailable(const PlayerItemInfo& item, int64_t softCurrency) const;
    // Returns how many copies the player still needs for the next level, or 0 at the highest level.
    int32_t GetCopiesMissing(const PlayerItemInfo& item) const;
    // GetUpgradesAvailable counts the cards that the player can upgrade. GetNewCardsCount counts the cards that the
    // player hasn't looked at yet. If no type is given, both count cards of all types.
    int32_t GetUpgradesAvailable(int64_t softCurrency, std::optional<ItemType> type = {}) const;
    int32_t GetNewCardsCount(std::optional<ItemType> type = {}) const;

    // Notifies the observers, so that they update the badges for new outfits. Pass a different `trigger` each time,
    // because a call with the same value as the last one does nothing.
    virtual void NeedCheckSkinTagReflash(int32_t trigger) = 0;
};

}  // namespace Metagame
