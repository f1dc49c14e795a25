#include "screens/shop/wallet/UIGemsPromotionViewController.h"

#include <algorithm>

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/shop/ShopTexts.h"
#include "screens/shop/currency/UIShopCurrencyAdsViewCell.h"
#include "screens/shop/wallet/FlyOrigin.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

UIGemsPromotionViewController::UIGemsPromotionViewController(UIGemsPromotionView& view,
                                                             UIViewControllerFactory& screens,
                                                             const GemsPromotionRequest& newRequest)
    : PurchasePopup(view, &newRequest.wallet),
      screens(screens),
      request(newRequest),
      shop(screens.services.clients.CreateMetagameShopClient()),
      waiting(shop->AddUpdatedIapStatusObserverCallback([this](bool) { ShowOffers(); })),
      prices(screens.services, [this] { ShowOffers(); }) {
    const auto& items = Metagame::ItemAssetsManager::Of(GetEngine());
    const auto& cast = items.assets.GetCharacters();
    std::uniform_int_distribution<size_t> anybody(0, cast.size() - 1);
    view.promotionImage->SetSprite(items.GetFullBodySprite(cast[anybody(GetEngine().random)].ItemId));
    view.message->SetText(screens.Say("gems_promotion_title", {GroupedNumber(request.gemsNecessity)}));
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.goShop->onClick, [this] {
        Leave([ended = request] {
            if (ended.onEnd) ended.onEnd();
            ended.wallet.OpenShopGems();
        });
    });
    ShowOffers();
    screens.services.analytics.CurrencyOfferPopUpShow(DescribeOffer());
}

// Describes the special offer for the analytics. Without a special offer, describes the first pack instead.
Analytics::CurrencyOffer UIGemsPromotionViewController::DescribeOffer() const {
    const auto& caches = screens.services.caches;
    const auto offers = GetCellsInfo();
    const auto special = std::ranges::find_if(offers, &UIShopCurrencyInfo::cellIsPromotional);
    const UIShopCurrencyInfo offer = special != offers.end() ? *special
                                     : offers.empty()        ? UIShopCurrencyInfo()
                                                             : offers.front();
    return {.highestUnlockedTour = caches.PlayerCache.HighestUnlockedTour(screens.services.configs.TourConfig).TourId,
            .totalTrophies = caches.PlayerCache.Trophies(),
            .currencyOffered = "HardCurrency",
            .amount = offer.cellReward,
            .price = offer.cellPrice,
            .location = request.location};
}

// Returns up to three packs for sale: the smallest regular pack with enough gems, a special offer, and the next larger
// regular pack. If the special offer isn't a better deal than the larger pack, a third regular pack replaces it.
std::vector<UIShopCurrencyInfo> UIGemsPromotionViewController::GetCellsInfo() const {
    const auto packs = GetGemPacks(screens.services), promotions = GetGemPromotions(screens.services);
    if (packs.size() < 2) return packs;
    const size_t last = packs.size() - 2;
    size_t first = 0;
    while (first < last && packs[first].TotalReward() < request.gemsNecessity) ++first;
    std::vector offers{packs[first], packs[first + 1]};

    const auto& cache = screens.services.caches.PlayerShopCache;
    const auto gemsForMoney = [](const UIShopCurrencyInfo& offer, const auto& all) {
        return static_cast<float>(offer.TotalReward()) / static_cast<float>(all.at(offer.cellId).OriginalValue);
    };
    const int32_t least = std::max(request.gemsNecessity, packs[first].TotalReward());
    auto special = std::ranges::find_if(promotions, [&](const auto& offer) { return offer.cellReward >= least; });
    if (special == promotions.end() && !promotions.empty()) --special;
    if (special != promotions.end() &&
        gemsForMoney(*special, cache.GemsPromotions()) > gemsForMoney(packs[first + 1], cache.ShopGems())) {
        offers.insert(offers.begin() + 1, *special);
    } else if (first < last) {
        offers.push_back(packs[first + 2]);
    } else if (first > 0) {
        offers.insert(offers.begin(), packs[first - 1]);
    }
    const auto enough = std::ranges::find_if(
        offers, [this](const UIShopCurrencyInfo& offer) { return offer.TotalReward() >= request.gemsNecessity; });
    if (enough != offers.end()) enough->cellIsEnough = true;
    for (UIShopCurrencyInfo& offer : offers) offer.cellPackBadget.clear();
    return offers;
}

void UIGemsPromotionViewController::ShowOffers() {
    // The button that leads to the shop also says whether the shop still has videos with free gems.
    const bool areFree = ShopVideos::CanWatchVideo(screens.services, ShopVideos::StoreAds::Hard);
    const auto offers = GetCellsInfo();
    TView().goShopText->SetText(screens.Say(areFree          ? "free_gems_button"
                                            : offers.empty() ? "tab_shop_label"
                                                             : "all_gems_button"));
    // If no packs are for sale, show only the button to the shop, and only if the shop has videos with free gems or
    // coins.
    TView().cell.front()->Object().Parent()->SetActive(!offers.empty());
    TView().goShop->Object().SetActive(areFree || !offers.empty() ||
                                       ShopVideos::CanWatchVideo(screens.services, ShopVideos::StoreAds::Soft));
    for (size_t i = 0; i < TView().cell.size(); ++i) {
        UIShopCurrencyViewCell& cell = *TView().cell[i];
        cell.Object().SetActive(i < offers.size());
        if (i >= offers.size()) continue;
        cell.SetupCell(screens.services, offers[i]);
        cell.SetDisabled(shop->WaitingForIapResponse());
        cell.SetupCallback([this, offer = offers[i], &cell] { CellUsed(offer, cell); });
    }
}

void UIGemsPromotionViewController::CellUsed(const UIShopCurrencyInfo& offer, const UIShopCurrencyViewCell& cell) {
    if (!IsReady() || !prices.HaveSettled()) return;
    if (shop->WaitingForIapResponse()) {
        return screens.services.wireframe.ShowMessage(screens.Say("popup_iap_response_error_description"));
    }
    const auto& cache = screens.services.caches.PlayerShopCache;
    const std::string sku = cache.GetSku(offer.cellId);
    std::vector<std::string> offered;
    for (const UIShopCurrencyInfo& one : GetCellsInfo()) offered.push_back(cache.GetSku(one.cellId));
    screens.services.analytics.CurrencyOfferPopUpClick(DescribeOffer(), offered, sku);
    const auto receive = [this, sku, origin = FlyOrigin(cell.GetRect())](const Metagame::PurchaseReward& reward) {
        const int32_t gems = reward.PackReward.HardCurrency;
        screens.services.analytics.BuyGems(sku, request.location);
        screens.services.analytics.GemsVariation(gems, request.reason);
        request.wallet.RunGemsAnimation(gems, origin, {});
        LeaveNow(request.onEnd);
    };
    const auto fail = [this] {
        screens.services.wireframe.ShowMessage(screens.Say("popup_iap_error_description"));
        if (request.onPurchaseFailed) request.onPurchaseFailed();
        LeaveNow(request.onEnd);
    };
    shop->BuyItemAtLocation(sku, Platform::WhileAlive(this, receive), Platform::WhileAlive(this, fail));
}

}  // namespace Marrowvale
