#pragma once

#include <optional>

#include "metagame/caches/MetagameCache.h"
#include "model/cards/Deck.h"

namespace Metagame {

class IPlayerShopCacheReadonly;

// The player's cards, outfits and decks.
class IPlayerInventoryCacheReadonly : public ICacheDelegate<IPlayerInventoryCacheReadonly> {
public:
    using Items = Utils::OrderedMap<std::string, PlayerItem>;

    virtual const ItemConfigCollection& ItemsConfig() const = 0;
    virtual const Items& Inventory() const = 0;
    virtual const std::vector<Deck>& Decks() const = 0;  // always three
    virtual int32_t ActiveDeckId() const = 0;
    const Deck& ActiveDeck() const { return Decks()[ActiveDeckId()]; }

    bool HasItem(const std::string& itemId) const { return Inventory().contains(itemId); }
    virtual bool HasSkin(const std::string& skinId) const = 0;
    int32_t GetCopiesOwned(const std::string& itemId) const { return GetPlayerItemInfo(itemId)->CopiesOwned; }
    // An empty card, which belongs to nobody, for one that he does not own.
    PlayerItem GetPlayerItemInfo(const std::string& itemId) const;

    // Of the active deck. Without such a card there is none.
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
    int32_t StringsCount() const;  // of all of them together
    PlayerItem GetRookieString() const { return GetPlayerItemInfo(ItemConfigCollection::RookieStringId); }
    int32_t DefaultStringCount() const { return GetCopiesOwned(ItemConfigCollection::RookieStringId); }
    bool IsDefaultString(const PlayerItemInfo& item) const {
        return item.ItemId == ItemConfigCollection::RookieStringId;
    }
    // What to play with when a string has run out: the rookie string, else the dearest that he still has.
    // Nothing when there is none.
    PlayerItem GetReplacementString(const IPlayerShopCacheReadonly& shop) const;

    // Whether a card has a higher level, and the player the copies and the coins for it.
    bool IsUpgradeAvailable(const PlayerItemInfo& item, int64_t softCurrency) const;
    // How many copies he lacks for the next level; none at the highest one.
    int32_t GetCopiesMissing(const PlayerItemInfo& item) const;
    // How many cards he can upgrade, and how many he has not looked at yet; of one type, or of all.
    int32_t GetUpgradesAvailable(int64_t softCurrency, std::optional<ItemType> type = {}) const;
    int32_t GetNewCardsCount(std::optional<ItemType> type = {}) const;

    // Makes the observers draw their badges of outfits anew, once for each new value.
    virtual void NeedCheckSkinTagReflash(int32_t trigger) = 0;
};

}  // namespace Metagame
