#include "backend/topics/cards/Cards.h"

#include <algorithm>

#include "backend/topics/PriceTime.h"
#include "backend/topics/Texts.h"
#include "core/util/SimpleJson.h"
#include "model/shop/Promotions.h"

namespace Backend {

using boost::json::object;
using Utils::Get;
using Utils::GetWithDefault;

namespace {

const Reply NotOwned{Codes::Conflict, "The player does not own the item"};
const Reply NoDeck{Codes::BadRequest, "There is no such deck"};

// Equips a card, unless it was just removed from the game. Clients that still show such a card will soon be updated.
void Equip(Inventory& inventory, DeckRecord& deck, const std::string& id, const Metagame::ItemConfigCollection& cards) {
    if (cards.HasItem(id)) inventory.Equip(deck, id, cards.GetItemConfig(id).Type());
}

}  // namespace

Cards::Cards(const Services& services) : services(services) {
    Routes& routes = services.routes;
    routes.Change("metagame.itemHandler.equipItem", this, &Cards::EquipItem);
    routes.Change("metagame.itemHandler.equipSkin", this, &Cards::EquipSkin);
    routes.Change("metagame.itemHandler.equipDeck", this, &Cards::EquipDeck);
    routes.Change("metagame.itemHandler.changeDeckName", this, &Cards::ChangeDeckName);
    routes.Change("metagame.itemHandler.copyDeck", this, &Cards::CopyDeck);
    routes.Change("metagame.itemHandler.upgradeItem", this, &Cards::UpgradeItem);
    routes.Change("metagame.itemHandler.itemSeen", this, &Cards::MarkAsSeen);
}

Reply Cards::EquipItem(Player& player, const Body& body) {
    const std::string id = Get<std::string>(body, "itemId");
    DeckRecord* deck = player.inventory.FindDeck(Get<int32_t>(body, "deck"));
    if (!deck) return NoDeck;
    if (!player.inventory.HasItem(id)) return NotOwned;
    Equip(player.inventory, *deck, id, services.configs.Today()->ItemsConfig);
    return {};
}

Reply Cards::EquipSkin(Player& player, const Body& body) {
    const std::string id = Get<std::string>(body, "skinId");
    DeckRecord* deck = player.inventory.FindDeck(Get<int32_t>(body, "deck"));
    if (!deck) return NoDeck;
    const std::string& character = deck->Place(Metagame::ItemType::Character);
    // Every character has a default look, which players don't need to own.
    const bool isOwnLook = id.empty() || id == Marrowvale::Defines::EMPTY_UUID || id == character;
    if (!isOwnLook) {
        if (!player.inventory.HasSkin(id)) return NotOwned;
        const auto today = services.configs.Today();
        if (!today->SkinsConfig.HasSkin(id)) return {};  // it was just removed from the game
        if (today->SkinsConfig.GetSkinConfig(id).EquippableItemId != character) {
            return {Codes::Conflict, "The outfit belongs to another character"};
        }
    }
    player.inventory.EquipSkin(*deck, id.empty() ? Marrowvale::Defines::EMPTY_UUID : id);
    return {};
}

Reply Cards::EquipDeck(Player& player, const Body& body) {
    DeckRecord* chosen = player.inventory.FindDeck(Get<int32_t>(body, "deck"));
    if (!chosen) return NoDeck;
    for (DeckRecord& deck : player.inventory.decks) deck.equipped = &deck == chosen;
    return {};
}

Reply Cards::ChangeDeckName(Player& player, const Body& body) {
    constexpr size_t LongestName = 24;
    DeckRecord* deck = player.inventory.FindDeck(Get<int32_t>(body, "deck"));
    if (!deck) return NoDeck;
    const std::string name = CleanText(Get<std::string>(body, "name"), LongestName);
    if (name.empty()) return object{{"isvalid", false}};
    deck->name = name;
    return object{{"isvalid", true}};
}

Reply Cards::CopyDeck(Player& player, const Body& body) {
    DeckRecord* deck = player.inventory.FindDeck(Get<int32_t>(body, "deck"));
    if (!deck) return NoDeck;
    const auto ids = Get<std::vector<std::string>>(body, "itemIds");
    const auto today = services.configs.Today();
    if (!std::ranges::all_of(ids, [&](const std::string& id) { return player.inventory.HasItem(id); })) return NotOwned;
    for (const std::string& id : ids) Equip(player.inventory, *deck, id, today->ItemsConfig);
    return {};
}

Reply Cards::UpgradeItem(Player& player, const Body& body) {
    const std::string id = Get<std::string>(body, "itemId");
    auto* item = player.inventory.items.Find(id);
    if (!item) return NotOwned;
    const auto today = services.configs.Today();
    const Marrowvale::DateTime seenAt = PriceTime(services, body);
    const auto then = services.configs.On(seenAt);
    const auto& cards = then->ItemsConfig.HasItem(id) ? then->ItemsConfig : today->ItemsConfig;
    const Metagame::ItemInfo& info = cards.GetItemConfig(id).MetagameInfo();
    if (info.IsMaxLevel(item->Level)) return {Codes::Conflict, "The card has reached its highest level"};
    const Metagame::ItemUpgradeInfo upgrade = info.GetMetagameItemUpgradeInfo(item->Level);
    if (item->CopiesOwned < upgrade.Quantity) return {Codes::Conflict, "The player has too few copies"};

    int32_t price = upgrade.SoftCurrencyCost;
    const auto& promotion = then->promotions.upgrades;
    if (promotion && promotion->IsRunning(seenAt) && promotion->Covers(info.Type))
        price = Metagame::DiscountedPrice(promotion->Discount, price);
    const auto paid = player.PayCoins(price, GetWithDefault(body, "useGem", false), today->coinsPerGem);
    if (!paid) return {Codes::Conflict, "The player cannot afford it"};
    item->CopiesOwned -= upgrade.Quantity;
    ++item->Level;
    return object{{"paid", Platform::Json::ToJson(*paid)}};
}

Reply Cards::MarkAsSeen(Player& player, const Body& body) {
    auto* item = player.inventory.items.Find(Get<std::string>(body, "itemId"));
    if (!item) return NotOwned;
    item->IsNew = false;
    return {};
}

}  // namespace Backend
