#include "backend/players/Player.h"

#include "model/text/MetagameUtil.h"

namespace Backend {

bool Player::HasSeen(int64_t coins, int64_t gems) {
    isPriceHigherThanShown = seenPrice && (coins > seenPrice->SoftCurrency || gems > seenPrice->HardCurrency);
    return !isPriceHigherThanShown;
}

bool Player::Pay(int64_t coins, int64_t gems) { return HasSeen(coins, gems) && Take(coins, gems); }

bool Player::Take(int64_t coins, int64_t gems) {
    if (coins < 0 || gems < 0 || !CanPay(coins, gems)) return false;
    softCurrency -= coins;
    hardCurrency -= static_cast<int32_t>(gems);
    return true;
}

bool Player::PayCoinsOrGems(int64_t coins, double coinsPerGem) {
    if (!HasSeen(coins, 0)) return false;
    if (coins <= softCurrency) return Take(coins, 0);
    if (!Take(0, Metagame::MetagameUtil::ConvertSoftCurrencyToHardCurrency(coinsPerGem, coins - softCurrency)))
        return false;
    softCurrency = 0;
    return true;
}

std::optional<Metagame::BuyInfo> Player::PayCoins(int64_t coins, bool useGems, double coinsPerGem) {
    const int64_t coinsBefore = softCurrency;
    const int32_t gemsBefore = hardCurrency;
    if (!(useGems ? PayCoinsOrGems(coins, coinsPerGem) : Pay(coins, 0))) return {};
    return Metagame::BuyInfo{.HardCurrency = gemsBefore - hardCurrency,
                             .SoftCurrency = static_cast<int32_t>(coinsBefore - softCurrency)};
}

Metagame::PackRewardInfo Player::ReplaceOwnedOutfits(Metagame::PackRewardInfo reward) const {
    reward.ReplaceOwnedSkins([this](const std::string& id) { return inventory.HasSkin(id); });
    return reward;
}

void Player::KeepAvatarInSync(const Player& before) {
    const auto played = [](const Player& player) {
        return player.inventory.decks.empty() ? "" : player.inventory.ActiveDeck().Place(Metagame::ItemType::Character);
    };
    if (avatarName == before.avatarName && avatarName == played(before)) avatarName = played(*this);
}

void Player::Earn(const Metagame::PackRewardInfo& reward, const Metagame::SkinConfigInfoCollection& skins) {
    softCurrency += reward.SoftCurrency;
    hardCurrency += reward.HardCurrency;
    bullseyeTickets += reward.BullseyeTickets;
    inventory.Earn(reward, skins);
}

}  // namespace Backend
