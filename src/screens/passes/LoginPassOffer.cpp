#include "screens/passes/LoginPassOffer.h"

#include <algorithm>
#include <utility>

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "model/text/MetagameUtil.h"
#include "platform/loop/Engine.h"
#include "platform/scene/WhileAlive.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/services/RewardLook.h"

namespace Marrowvale {

using Metagame::PassCardType;

namespace {

std::string ProductOf(const UIViewControllerFactory& screens) {
    const auto* config = screens.services.configs.PassCardConfig.GetPassCardConfigByType(PassCardType::LOGIN);
    return config ? config->GetBuyInfo(screens.services.caches.PassCardCache.LoginPassCard().IsNewConfig).Sku : "";
}

}  // namespace

LoginPassOffer::LoginPassOffer(UIViewControllerFactory& screens, const LoginPassOfferParts& parts,
                               std::function<void()> onBought, std::function<void()> onEnd)
    : screens(screens),
      parts(parts),
      shop(screens.services.clients.CreateMetagameShopClient()),
      passes(screens.services.clients.CreatePlayerPassCardClient()),
      handler(screens, ProductOf(screens)),
      end(screens.services.caches.PassCardCache.LoginPassCard().EndDate),
      onEnd(std::move(onEnd)) {
    ShowPrice();
    ShowRewards();
    RefreshIapStatus(shop->WaitingForIapResponse());
    subscriptions.push_back(
        shop->AddUpdatedIapStatusObserverCallback([this](bool isWaiting) { RefreshIapStatus(isWaiting); }));
    subscriptions.push_back(shop->LoadedProducts().Add([this] { ShowPrice(); }));
    subscriptions.push_back(screens.services.engine.onFrame.Add([this] { ShowTime(); }));
    subscriptions.push_back(parts.buyButton->onClick.Add([this] { handler.RequestPurchase(); }));
    subscriptions.push_back(handler.Succeeded.Add([this, onBought = std::move(onBought)] {
        isOpening = true;
        RefreshIapStatus(false);
        const auto thank = [this, onBought] {
            isOpening = false;
            onBought();
        };
        // Don't report an error, because the player has paid. The shop client reloads the pass in any case.
        const auto fail = [this](const auto&...) {
            isOpening = false;
            RefreshIapStatus(false);
        };
        passes->BuyVip(PassCardType::LOGIN, Platform::WhileAlive(this, thank), Platform::WhileAlive(this, fail));
    }));
}

LoginPassOffer::~LoginPassOffer() = default;

std::string LoginPassOffer::PriceOf(const UIViewControllerFactory& screens) {
    return screens.services.caches.PlayerShopCache.GetIapPrice(ProductOf(screens), screens.Say("get"));
}

// Shows the price. Called again when the store has loaded its products, because the price might be unknown until then.
void LoginPassOffer::ShowPrice() { parts.priceLabel->SetText(PriceOf(screens)); }

void LoginPassOffer::ShowRewards() {
    constexpr size_t Most = 9;
    const auto& caches = screens.services.caches;
    const auto& pass = caches.PassCardCache.LoginPassCard();
    const std::string tour = caches.PlayerCache.HighestUnlockedTour(screens.services.configs.TourConfig).TourId;
    auto rewards = screens.services.configs.PassCardConfig.GetTotalExtraReward(PassCardType::LOGIN, pass.IsNewConfig,
                                                                               tour, pass.Cycle);
    // Add the gems that replace outfits to the other gems, which are the first reward.
    const auto isOwned = [&](const std::string& id) { return caches.PlayerInventoryCache.HasSkin(id); };
    for (Metagame::PackRewardInfo& reward : rewards) {
        if (!reward.HasSkins()) continue;
        reward.ReplaceOwnedSkins(isOwned);
        rewards.front().HardCurrency += std::exchange(reward.HardCurrency, 0);
    }
    for (size_t i = 0; i < std::min(rewards.size(), Most); ++i) {
        for (const RewardLook& thing : DescribeReward(screens.services, rewards[i])) {
            auto& cell = parts.item->Create<UILoginPassCellView>(*parts.itemsHolder);
            cell.itemIcon->SetSprite(thing.picture);
            cell.number->SetText(thing.number);
        }
    }
}

// Shows how much time is left. Calls onEnd once the pass has expired or been bought, but not while a payment is being
// processed.
void LoginPassOffer::ShowTime() {
    const auto& caches = screens.services.caches;
    const auto left = end - caches.Clock.ToDateTime();
    const bool isBought = caches.PassCardCache.LoginPassCard().HasExtraReward;
    if (left >= TimeSpan::zero() && !isBought) {
        const std::string time = Metagame::MetagameUtil::PrettyStringFromSeconds(left, screens.services.texts);
        return parts.timeLeft->SetText(screens.Say("time_left", {time}));
    }
    const bool isPaying = shop->WaitingForIapResponse() || isOpening;
    if (const auto tell = isPaying ? nullptr : std::exchange(onEnd, {})) tell();
}

// Disables the buy button during the payment and until the pass is unlocked, so that the player can't pay twice.
void LoginPassOffer::RefreshIapStatus(bool isWaiting) {
    parts.buyButton->SetInteractable(!isWaiting && !isOpening);
    parts.loading->SetActive(isWaiting || isOpening);
}

}  // namespace Marrowvale
