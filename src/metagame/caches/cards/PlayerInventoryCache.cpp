/*
 * Keeps the player's cards, outfits and decks consistent while back-end updates and local changes
 * modify them. The inventory and the decks are given the same card objects, so code that swaps a
 * card for a new object goes through Replace, which updates both. Rewards pass through EarnItem
 * and EarnSkin, which can also fill empty deck slots or put on a new outfit. The constructor
 * creates the decks once, and later updates only change their contents.
 */
#include "metagame/caches/cards/PlayerInventoryCache.h"

#include <algorithm>

#include "core/config/Defines.h"
#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::object;
using Marrowvale::Defines::EMPTY_UUID;
using Utils::Get;

namespace {

constexpr int32_t DeckCount = 3;

// Returns the id of an outfit. The back-end sends EMPTY_UUID for a character's default outfit, but the client uses an
// empty string.
std::string ReadSkin(const std::string& id) { return id == EMPTY_UUID ? "" : id; }

}  // namespace

PlayerInventoryCache::PlayerInventoryCache(const ItemConfigCollection& items, const SkinConfigInfoCollection& skins)
    : itemsConfig(items), skinsConfig(skins) {
    for (int32_t i = 0; i < DeckCount; ++i) decks.emplace_back(items);
}

void PlayerInventoryCache::UpdateCache(const boost::json::value& data) {
    const object& json = Utils::Convert<object>(data);
    // Look up all cards before changing anything, because the lookup throws if a card is unknown. In this case, the
    // caller downloads the current configuration and tries again.
    for (const auto& member : Get<object>(json, "items")) itemsConfig.GetItemConfig(member.key());
    inventory.clear();
    ownedSkins.clear();
    lastSkinUsed.clear();
    for (const auto& member : Get<object>(json, "items")) {
        const auto item = Utils::GetRecord<PlayerItemInfo>(Utils::Convert<object>(member.value()));
        inventory[member.key()] = std::make_shared<PlayerItemInfo>(item);
    }
    ownedSkins = Get<std::vector<std::string>>(json, "skins");
    // These ids are stored as the back-end sends them, so EquipItem passes them through ReadSkin
    // before use.
    lastSkinUsed = Get<decltype(lastSkinUsed)>(json, "lastSkins");
    // Decks come after the cards, because ReadDeck looks up each card in the new inventory.
    for (const auto& deck : Get<boost::json::array>(json, "decks")) ReadDeck(Utils::Convert<object>(deck));
    NotifyObservers();
}

void PlayerInventoryCache::ReadDeck(const object& json) {
    const auto position = Get<int32_t>(json, "position");
    if (position < 0 || position >= DeckCount) {
        throw Platform::DataError("deck position out of range: " + std::to_string(position));
    }
    // If no deck in the JSON is equipped, the active deck stays the same.
    if (Get<bool>(json, "equipped")) activeDeckId = position;
    Deck& deck = DeckAt(position);
    // The index serves both as the position in ItemTypes and as the ItemType value, so the two
    // must have the same order.
    for (size_t type = 0; type < DeckSlotCount; ++type) {
        const std::string itemId = Get<std::string>(json, ItemTypes[type].place);
        if (itemId == EMPTY_UUID) continue;  // leave the slot unchanged
        const PlayerItem* item = inventory.Find(itemId);
        if (!item) throw Platform::DataError("a deck has the card " + itemId + ", which the player does not own");
        deck.SetItem(static_cast<ItemType>(type), *item);
    }
    deck.Skin = ReadSkin(Get<std::string>(json, "skin"));
    deck.Name = Utils::GetWithDefault(json, "name", "unknown-" + std::to_string(position));
}

bool PlayerInventoryCache::HasSkin(const std::string& skinId) const {
    return std::ranges::find(ownedSkins, skinId) != ownedSkins.end();
}

// Puts a new object in place of the card with the same id, in the inventory and in each deck that
// uses it. `type` must be the card's own type, or the decks would keep the old object.
void PlayerInventoryCache::Replace(const PlayerItem& item, ItemType type) {
    inventory[item->ItemId] = item;
    for (Deck& deck : decks) {
        const PlayerItem equipped = deck.TryGetItemInfo(type);
        if (equipped && equipped->ItemId == item->ItemId) deck.SetItem(type, item);
    }
}

void PlayerInventoryCache::Earn(const std::string& itemId, int32_t quantity) {
    const ItemType type = itemsConfig.GetItemConfig(itemId).Type();
    if (const PlayerItem* owned = inventory.Find(itemId)) {
        // Changes a copy, so that code still holding the old pointer keeps the old count. Owning 3
        // copies and earning 5 gives a new object with 8.
        auto item = std::make_shared<PlayerItemInfo>(**owned);
        item->CopiesOwned += quantity;
        item->IsNewCard = false;
        Replace(item, type);
        return;
    }
    const auto item = std::make_shared<PlayerItemInfo>();
    *item = {
        .ItemId = itemId, .CopiesOwned = quantity, .Level = 0, .Equipped = false, .IsNew = true, .IsNewCard = true};
    inventory[itemId] = item;
    // A new card goes into every deck whose slot for its type is empty. Slots in use keep their
    // card.
    for (Deck& deck : decks) {
        if (!deck.HasItemTypeEquipped(type)) deck.SetItem(type, item);
    }
}

void PlayerInventoryCache::EarnItem(const std::string& itemId, int32_t quantity) {
    Earn(itemId, quantity);
    NotifyObservers();
}

// Sends one notification per card, because each goes through EarnItem.
void PlayerInventoryCache::EarnItems(const Utils::OrderedMap<std::string, int32_t>& quantities) {
    for (const auto& [itemId, quantity] : quantities) EarnItem(itemId, quantity);
}

void PlayerInventoryCache::UpdateInventoryWithMetagamePrize(const MetagamePrize& prize) {
    for (const ItemPrize& item : prize.Items) EarnItem(item.Key, item.Quantity);
}

std::vector<std::string> PlayerInventoryCache::AddReward(const PackRewardInfo& reward) {
    std::vector<std::pair<std::string, int32_t>> items(reward.Items.begin(), reward.Items.end());
    // Gives the cards a fixed order. If two new cards of one type compete for an empty slot, the
    // one with the smaller id gets it.
    std::ranges::sort(items);
    for (const auto& [itemId, quantity] : items) EarnItem(itemId, quantity);
    std::vector<std::string> newSkins;
    // Outfits come after the cards, so that an outfit can be put on a character that this reward
    // has just placed in the active deck. Only outfits that the player didn't own yet are
    // returned.
    for (const std::string& skinId : reward.Skins) {
        if (EarnSkin(skinId)) newSkins.push_back(skinId);
    }
    return newSkins;
}

bool PlayerInventoryCache::EarnSkin(const std::string& skinId) {
    if (HasSkin(skinId)) return false;
    ownedSkins.push_back(skinId);
    const PlayerItem character = GetEquippedCharacter();
    if (character && character->ItemId == skinsConfig.GetSkinConfig(skinId).EquippableItemId) EquipSkin(skinId);
    return true;
}

void PlayerInventoryCache::EquipItem(const std::string& itemId, int32_t deckId) {
    const ItemType type = itemsConfig.GetItemConfig(itemId).Type();
    const PlayerItem& item = inventory.at(itemId);
    Deck& deck = DeckAt(deckId);
    // Read the old card before SetItem replaces it, because its Equipped flag must be cleared
    // afterwards.
    const PlayerItem previous = deck.TryGetItemInfo(type);
    deck.SetItem(type, item);
    item->Equipped = true;
    // Equipping the same card again must not clear the flag that was just set.
    if (previous && previous->ItemId != itemId) previous->Equipped = false;
    // The outfit belongs to the character, so a new character gets the outfit it wore last, or its
    // default one if none is recorded.
    if (type == ItemType::Character) {
        const std::string* skin = lastSkinUsed.Find(itemId);
        deck.Skin = skin ? ReadSkin(*skin) : "";
    }
    NotifyObservers();
}

void PlayerInventoryCache::EquipSkin(const std::string& skinId, int32_t deckId) {
    Deck& deck = DeckAt(deckId);
    deck.Skin = skinId;
    // Remembers the outfit for the deck's current character, so that EquipItem can restore it. The
    // deck must have a character.
    lastSkinUsed[deck.Item(ItemType::Character)->ItemId] = skinId;
    NotifyObservers();
}

void PlayerInventoryCache::EquipDeck(int32_t deckId) {
    DeckAt(deckId);
    activeDeckId = deckId;
    NotifyObservers();
}

void PlayerInventoryCache::ChangeDeckName(int32_t deckId, const std::string& newName) {
    DeckAt(deckId).Name = newName;
    NotifyObservers();
}

// Pays with copies only, and doesn't touch coins or check that there are enough copies.
// IsUpgradeAvailable covers both checks. At the highest level, nothing happens and observers
// aren't notified.
void PlayerInventoryCache::UpgradeItem(const std::string& itemId) {
    PlayerItemInfo& item = *inventory.at(itemId);
    const ItemInfo& info = itemsConfig.GetItemConfig(itemId).MetagameInfo();
    if (info.IsMaxLevel(item.Level)) return;
    // The price depends on the old level, so subtract it before raising the level. With 12 copies
    // and a price of 10, 2 copies remain.
    item.CopiesOwned -= info.GetCopiesForNextLevel(item.Level);
    ++item.Level;
    NotifyObservers();
}

void PlayerInventoryCache::MarkCardAsSeen(const std::string& itemId) {
    inventory.at(itemId)->IsNew = false;
    NotifyObservers();
}

// Builds a new object that keeps only the id and the number of copies, and marks it as equipped.
// `itemType` must be the card's type, because Replace uses it to find the deck slots.
void PlayerInventoryCache::ForceItemLevel(const std::string& itemId, int32_t level, ItemType itemType) {
    const auto item = std::make_shared<PlayerItemInfo>();
    *item = {.ItemId = itemId, .CopiesOwned = inventory.at(itemId)->CopiesOwned, .Level = level, .Equipped = true};
    Replace(item, itemType);
    NotifyObservers();
}

void PlayerInventoryCache::NeedCheckSkinTagReflash(int32_t trigger) {
    if (trigger == lastTrigger) return;
    lastTrigger = trigger;
    NotifyObservers();
}

// Sets the number of copies instead of adding to it, and changes the shared object in place
// without a notification.
PlayerItem PlayerInventoryCache::UpdateItemAmount(const std::string& itemId, int32_t quantity) {
    const PlayerItem& item = inventory.at(itemId);
    item->CopiesOwned = quantity;
    return item;
}

// Once this has returned true, the flag makes later calls return false. Until then, each call
// checks the active deck again.
bool PlayerInventoryCache::ShouldShowStartItemEquippedPopup() {
    if (starterItemEquippedDisplayed) return false;
    starterItemEquippedDisplayed = std::ranges::any_of(ActiveDeck().Items(), [&](const auto& slot) {
        const std::string& itemId = slot.second->ItemId;
        // Skip empty ids first, because looking up an unknown card throws.
        return !itemId.empty() && itemsConfig.GetItemConfig(itemId).IsStarterItem();
    });
    return starterItemEquippedDisplayed;
}

}  // namespace Metagame
