#include "metagame/clients/account/PlayerClient.h"

#include "core/util/SimpleJson.h"
#include "core/util/TextUtil.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/caches/shop/PromotionsCache.h"
#include "metagame/clients/shop/Rewards.h"
#include "model/cards/ItemConfig.h"
#include "model/cards/PlayerItemInfo.h"
#include "model/shop/PacksConfig.h"

namespace Metagame {

using boost::json::array;
using boost::json::object;

namespace {

bool IsRefused(const object& payload) {
    const auto* isValid = payload.if_contains("isvalid");
    return isValid && isValid->is_bool() && !isValid->get_bool();
}

// Returns a callback for requests that change a name. It calls `success` if the back-end has accepted the name, and
// `invalid` if not.
Success<bool> Either(Success<> success, Success<> invalid) {
    return [success = std::move(success), invalid = std::move(invalid)](bool isTaken) {
        const Success<>& chosen = isTaken ? success : invalid;
        if (chosen) chosen();
    };
}

// Runs `change`, which can change the player's character. If the player's avatar showed the old character, replaces it
// with the new one, as the back-end does.
void KeepAvatarInSync(CacheCollection& caches, const std::function<void()>& change) {
    const auto played = [&caches] {
        const PlayerItem character = caches.PlayerInventoryCache.GetEquippedCharacter();
        return character ? character->ItemId : "";
    };
    const bool isShown = caches.PlayerCache.AvatarName() == played();
    change();
    if (isShown) caches.PlayerCache.SetAvatarName(played());
}

}  // namespace

void PlayerClient::ChangePlayerName(const std::string& name, bool useGems, Success<> success, Success<> invalid) {
    const NameChangeConfig price = Caches().Configs->PacksConfig.GetNameChangeConfig();
    Send(
        "metagame.playerHandler.changeName",
        {{"name", name}, {"useGems", useGems}, {"price", Price(0, price.NameChangeCost)}},
        [name, price](ClientServices& at, const object& payload) {
            if (IsRefused(payload)) return false;
            PlayerCache& player = at.caches->PlayerCache;
            player.SetName(name);
            if (player.NameChangeCount() >= price.FreeNameChangeCount) player.RemoveHardCurrency(price.NameChangeCost);
            player.SetNameChangeCount(player.NameChangeCount() + 1);
            return true;
        },
        Either(std::move(success), std::move(invalid)));
}

void PlayerClient::SetupPlayerName(const std::string& candidateName) {
    if (Caches().PlayerCache.HasSetName()) return;
    const std::string name = Utils::StringFormatterUtil::SanitizeDeviceName(candidateName);
    if (!name.empty()) ChangePlayerName(name, false);
}

void PlayerClient::ChangeRegionFlag(const std::string& regionFlag, Success<> success, Failure failure) {
    Send(
        "metagame.playerHandler.changeRegionFlag", {{"regionFlag", regionFlag}},
        [regionFlag](ClientServices& at, const object&) {
            at.analytics->ChangeRegionFlag(regionFlag);
            at.caches->PlayerCache.SetRegionId(regionFlag);
        },
        std::move(success), std::move(failure));
}

void PlayerClient::ChangeAvatar(const std::string& avatarName, Success<> success, Failure failure) {
    Send(
        "metagame.playerHandler.changeAvatar", {{"avatarName", avatarName}},
        [avatarName](ClientServices& at, const object&) {
            at.analytics->ChangeAvatar(avatarName);
            at.caches->PlayerCache.SetAvatarName(avatarName);
        },
        std::move(success), std::move(failure));
}

void PlayerClient::ChangePlayerInitialCharacter(const std::string& characterId, Success<> success, Failure failure) {
    Send(
        "metagame.playerHandler.changeInitialCharacter", {{"characterId", characterId}},
        [characterId](ClientServices& at, const object& payload) {
            at.analytics->SelectedInitialCharacter(characterId);
            const auto& inventory = Utils::Get<boost::json::value>(payload, "inventory");
            KeepAvatarInSync(*at.caches, [&] { at.caches->PlayerInventoryCache.UpdateCache(inventory); });
        },
        std::move(success), std::move(failure));
}

void PlayerClient::EquipSkin(const std::string& skinId, int32_t deckId, Success<> success) {
    Caches().PlayerInventoryCache.EquipSkin(skinId, deckId);
    Send("metagame.itemHandler.equipSkin", {{"skinId", skinId}, {"deck", deckId}}, Ignore, std::move(success));
}

void PlayerClient::EquipItem(const std::string& itemId, int32_t deckId, const std::string& location, Success<> success,
                             bool autoEquipped) {
    services->analytics->EquippedNewCard(itemId, GetOldEquippedItem(itemId), location, autoEquipped);
    KeepAvatarInSync(Caches(), [&] { Caches().PlayerInventoryCache.EquipItem(itemId, deckId); });
    Send("metagame.itemHandler.equipItem", {{"itemId", itemId}, {"deck", deckId}}, Ignore, std::move(success));
}

void PlayerClient::EquipDeck(int32_t deckId, Success<> success) {
    KeepAvatarInSync(Caches(), [&] { Caches().PlayerInventoryCache.EquipDeck(deckId); });
    Send("metagame.itemHandler.equipDeck", {{"deck", deckId}}, Ignore, std::move(success));
}

void PlayerClient::ChangeDeckName(int32_t deckId, const std::string& newName, Success<> success, Success<> invalid) {
    Send(
        "metagame.itemHandler.changeDeckName", {{"deck", deckId}, {"name", newName}},
        [deckId, newName](ClientServices& at, const object& payload) {
            if (IsRefused(payload)) return false;
            at.caches->PlayerInventoryCache.ChangeDeckName(deckId, newName);
            return true;
        },
        Either(std::move(success), std::move(invalid)));
}

void PlayerClient::CopyDeck(const std::vector<std::string>& itemIds, int32_t deckId, const std::string& location,
                            Success<> success) {
    for (const std::string& id : itemIds) {
        services->analytics->EquippedNewCard(id, GetOldEquippedItem(id), location, false);
    }
    KeepAvatarInSync(Caches(), [&] {
        for (const std::string& id : itemIds) Caches().PlayerInventoryCache.EquipItem(id, deckId);
    });
    Send("metagame.itemHandler.copyDeck", {{"deck", deckId}, {"itemIds", array(itemIds.begin(), itemIds.end())}},
         Ignore, std::move(success));
}

void PlayerClient::UpgradeItem(const std::string& itemId, bool useGems, Success<> success) {
    const ItemConfig& card = Caches().Configs->ItemsConfig.GetItemConfig(itemId);
    const int32_t level = Caches().PlayerInventoryCache.GetPlayerItemInfo(itemId)->Level;
    int32_t price = card.MetagameInfo().GetMetagameItemUpgradeInfo(level).SoftCurrencyCost;
    const PromotionsCache& promotions = Caches().PromotionsCache;
    if (promotions.IsLineupDiscountPromotionAvailableByType(card.Type()))
        price = promotions.CalcCostByLineupDiscount(price);
    const PlayerShopCache::Payment shown = Caches().PlayerShopCache.Pay(price, 0, useGems);
    Caches().PlayerInventoryCache.UpgradeItem(itemId);
    Send(
        "metagame.itemHandler.upgradeItem",
        {{"itemId", itemId}, {"useGem", useGems}, {"priceSeenAt", services->clock.Now()}, {"price", Price(price, 0)}},
        [shown](ClientServices& at, const object& payload) { SettlePayment(*at.caches, shown, payload); },
        std::move(success));
}

void PlayerClient::MarkItemAsSeen(const std::string& itemId, Success<> success) {
    Caches().PlayerInventoryCache.MarkCardAsSeen(itemId);
    Send("metagame.itemHandler.itemSeen", {{"itemId", itemId}}, Ignore, std::move(success));
}

std::string PlayerClient::GetOldEquippedItem(const std::string& newItemId) const {
    const ItemType type = Caches().Configs->ItemsConfig.GetItemConfig(newItemId).Type();
    const PlayerItem old = Caches().PlayerInventoryCache.ActiveDeck().TryGetItemInfo(type);
    return old ? old->ItemId : "";
}

}  // namespace Metagame
