#include "screens/cards/skins/SkinStates.h"

#include <algorithm>

#include "metagame/caches/CacheCollection.h"
#include "screens/ScreenServices.h"

namespace Marrowvale {

using Metagame::PassCardType;
using enum SkinsCellState;

namespace {

PromotionSkinState PromotionOf(const Metagame::PlayerRechargePromotionConfig& promotion, const std::string& skinId,
                               DateTime now) {
    const bool hasSkin = std::ranges::any_of(promotion.Steps(), [&](const auto& step) {
        return std::ranges::find(step.Reward.Skins, skinId) != step.Reward.Skins.end();
    });
    if (!hasSkin) return PromotionSkinState::None;
    if (promotion.StartAt() > now) return PromotionSkinState::ComingSoon;
    return promotion.EndAt() < now ? PromotionSkinState::Expired : PromotionSkinState::Active;
}

}  // namespace

SkinsCellState SkinOffer::State() const {
    const auto either = [this](SkinsCellState with, SkinsCellState without) { return hasCharacter ? with : without; };
    if (hasPack) return either(Buyable, Locked);
    if (passCard) {
        if (passCard->cycle < passCard->skinCycle) return ComingSoon;
        const bool isNow = passCard->cycle == passCard->skinCycle && passCard->isEnabled;
        return isNow ? either(BuyableByPassCard, LockedByPassCard) : Expired;
    }
    if (promotion == PromotionSkinState::ComingSoon) return ComingSoon;
    if (promotion == PromotionSkinState::Active) return either(BuyableByRecharge, LockedByRecharge);
    if (promotion == PromotionSkinState::Expired) return Expired;
    if (!hasDates) return either(ComingSoon, Locked);
    if (isExpired) return Expired;
    return isComingSoon ? ComingSoon : either(ComingSoon, LockedByOffer);
}

bool HasNewSkin(const ScreenServices& services, const std::string& characterId) {
    return std::ranges::any_of(
        services.configs.SkinsConfig.GetAllSkinsForCharacter(characterId),
        [&](const auto* skin) { return !services.caches.PlayerShopCache.HasSeenSkin(skin->Id); });
}

SkinState OfferedSkin(const ScreenServices& services, const Metagame::SkinConfigInfo& skin, DateTime now) {
    const auto& caches = services.caches;
    const auto& configs = services.configs;
    SkinOffer offer{.hasCharacter = caches.PlayerInventoryCache.HasItem(skin.EquippableItemId)};
    const auto* pack = caches.PlayerShopCache.GetSkinPack(skin.Id);
    offer.hasPack = pack;
    const auto& pass = caches.PassCardCache.GetPassCardByType(PassCardType::QUESTS);
    if (const int32_t cycle = caches.PassCardCache.GetPassCardCycleBySkin(skin.Id); cycle >= 0) {
        const bool isEnabled = pass.Enabled && configs.PassCardConfig.IsPassCardEnableByType(PassCardType::QUESTS, now);
        offer.passCard = {.cycle = pass.Cycle, .skinCycle = cycle, .isEnabled = isEnabled};
    }
    offer.promotion = PromotionOf(configs.PlayerRechargePromotionConfig, skin.Id, now);
    offer.hasDates = skin.AvailableFrom && skin.AvailableTo;
    offer.isComingSoon = skin.AvailableFrom && *skin.AvailableFrom > now;
    offer.isExpired = skin.AvailableTo && *skin.AvailableTo < now;

    SkinState state{.state = offer.State()};
    if (state.state == Buyable) state.hardCurrency = pack->BuyInfo.HardCurrency;
    if (state.state == BuyableByPassCard || state.state == LockedByPassCard) state.endsAt = pass.EndDate;
    if (state.state == BuyableByRecharge || state.state == LockedByRecharge)
        state.endsAt = configs.PlayerRechargePromotionConfig.EndAt();
    if (state.state == LockedByOffer) state.endsAt = skin.AvailableTo;
    return state;
}

}  // namespace Marrowvale
