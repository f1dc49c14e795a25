/*
 * Offers gem packs to a player who needs a given number of gems. GetCellsInfo picks the packs,
 * ShowOffers puts them into the cells, and CellUsed buys the one tapped. The cells are shown again
 * whenever the shop client reports a change in the purchase status, so that the buttons follow it.
 * Every way out goes through Leave, which closes the sheet, calls the request's onEnd and may open
 * the shop.
 */
#include "ui/screens/shop/wallet/UIGemsPromotionViewController.h"

#include <algorithm>

#include "core/util/NumberText.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "platform/stage/Stage.h"
#include "platform/stage/ui/Ui.h"
#include "scene/art/CharacterArt.h"
#include "ui/framework/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Metagame::PurchasePackData;

UIGemsPromotionViewController::UIGemsPromotionViewController(UIGemsPromotionView& view,
                                                             UIViewControllerFactory& screens,
                                                             const GemsPromotionRequest& newRequest)
    : ViewControllerImplementation(view),
      screens(screens),
      request(newRequest),
      shop(screens.services.clients.CreateMetagameShopClient()),
      art(Platform::Stage::Of(GetEngine())->assets.ReadData<Metagame::ShopArt>("ShopArt.json")),
      waiting(shop->AddUpdatedIapStatusObserverCallback([this](bool) { ShowOffers(); })) {
    constexpr const char* Cast[] = {"alma", "bruno", "chiara", "dario", "emi", "farid"};
    // Both bounds are included, hence the minus one: six names give 0 to 5.
    std::uniform_int_distribution<size_t> anybody(0, std::size(Cast) - 1);
    const CharacterArt character{Cast[anybody(GetEngine().random)]};
    view.promotionImage->SetSprite(character.Picture(GetEngine(), CharacterArt::Pose::Figure));
    view.message->SetText(screens.Say("gems_promotion_title", {std::to_string(request.gemsNecessity)}));
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.goShop->onClick, [this] { Leave(true); });
    ShowOffers();
    screens.services.analytics.CurrencyOfferPopUpShow(DescribeOffer());
}

// The special one of the packs, which is what the sheet is about.
Analytics::CurrencyOffer UIGemsPromotionViewController::DescribeOffer() const {
    const auto& caches = screens.services.caches;
    const auto offers = GetCellsInfo();
    // When no special offer is found, the analytics get an amount of 0 and an empty price.
    const auto special = std::ranges::find_if(offers, &Offer::isPromotional);
    const PurchasePackData* pack = special == offers.end() ? nullptr : special->pack;
    return {.highestUnlockedTour = caches.PlayerCache.HighestUnlockedTour(screens.services.configs.TourConfig).TourId,
            .totalTrophies = caches.PlayerCache.Trophies(),
            .currencyOffered = "HardCurrency",
            .amount = pack ? pack->Reward.HardCurrency : 0,
            .price = pack ? PriceOf(*pack) : "",
            .location = request.location};
}

std::string UIGemsPromotionViewController::PriceOf(const PurchasePackData& pack) const {
    // The price is looked up by SKU, not by pack id; the word for "get" is handed along as the
    // fallback text.
    const auto& cache = screens.services.caches.PlayerShopCache;
    return cache.GetIapPrice(cache.GetSku(pack.Id), screens.Say("get"));
}

// Two packs of the shop beside each other, the first that has enough and the next one, and between them its special
// offer.
std::vector<UIGemsPromotionViewController::Offer> UIGemsPromotionViewController::GetCellsInfo() const {
    const auto byGems = [](const auto& packs) {
        // Sorts pointers, so the packs themselves are not copied. Packs with equal gems keep the
        // order they have in the cache.
        std::vector<const PurchasePackData*> sorted;
        for (const auto& [id, pack] : packs) sorted.push_back(&pack);
        std::ranges::stable_sort(sorted, {}, [](const auto* pack) { return pack->Reward.HardCurrency; });
        return sorted;
    };
    const auto& cache = screens.services.caches.PlayerShopCache;
    const auto packs = byGems(cache.ShopGems()), promotions = byGems(cache.GemsPromotions());
    std::vector<Offer> offers;
    // With fewer than two packs there is no pair to show, so what there is comes alone and without
    // a special offer. This also keeps the subtraction below from wrapping around.
    if (packs.size() < 2) {
        for (const auto* pack : packs) offers.push_back({pack, false, false});
        return offers;
    }
    // The search stops one short of the last pack, so that first + 1 exists. Take packs of 50,
    // 100, 250, 600 and 1300, so last is 3. A need of 120 stops at 250 and shows 250 and 600. A
    // need of 2000 stops at 3 and shows 600 and 1300, though neither is enough.
    const size_t last = packs.size() - 2;
    size_t first = 0;
    while (first < last && packs[first]->Reward.HardCurrency < request.gemsNecessity) ++first;
    offers.push_back({packs[first], false, false});
    // The special offer is taken from the same height in its own sorted list, or is the largest
    // when that list is shorter. With first 2 and three promotions, min(3, 2) gives the last one.
    if (!promotions.empty()) offers.push_back({promotions[std::min(first + 1, promotions.size() - 1)], true, false});
    offers.push_back({packs[first + 1], false, false});
    // At most one offer is marked, the first in the order shown that covers the need. In the
    // example above that is 250 for a need of 120, and nothing for 2000.
    const auto enough = std::ranges::find_if(
        offers, [this](const Offer& offer) { return offer.pack->Reward.HardCurrency >= request.gemsNecessity; });
    if (enough != offers.end()) enough->isEnough = true;
    return offers;
}

// Can run many times in the life of the sheet, so it sets every state of a cell anew, including
// those that switch something off.
void UIGemsPromotionViewController::ShowOffers() {
    // Drops the earlier subscriptions first; otherwise a cell shown twice would answer one tap
    // with two purchases.
    taps.clear();
    const auto offers = GetCellsInfo();
    const auto& caches = screens.services.caches;
    for (size_t i = 0; i < TView().cell.size(); ++i) {
        UIShopGemsViewCell& cell = *TView().cell[i];
        // Cells without an offer are hidden. A single pack fills the first cell and leaves the
        // rest off.
        cell.Object().SetActive(i < offers.size());
        if (i >= offers.size()) continue;
        const Offer& offer = offers[i];
        // The first purchase in the shop counts twice.
        const bool isDouble = !offer.isPromotional && !caches.PlayerCache.HasFirstPurchaseGem();
        // A pack of 500 is shown as 1000 until the first purchase, while a special offer of 500
        // stays 500.
        const int32_t gems = offer.pack->Reward.HardCurrency * (isDouble ? 2 : 1);
        // A pack without a picture of its own keeps the one already in the cell.
        if (const std::string image = art.GetCellSprite(offer.pack->Id); !image.empty()) {
            cell.image->SetSprite(Platform::Ui::Of(GetEngine()).sprites.Load(image));
        }
        cell.labelGemPackQnt->SetText(Utils::FormatNumber(static_cast<double>(gems), {0, 0, true}));
        cell.labelGemPackPrice->SetText(PriceOf(*offer.pack));
        cell.specialOffer->SetActive(offer.isPromotional);
        // A special offer does not show this label, even if it is the one marked as enough.
        cell.enoughGems->SetActive(offer.isEnough && !offer.isPromotional);
        cell.firstDouble->SetActive(isDouble);
        // While a purchase waits for its answer no cell can be tapped; the status observer brings
        // the sheet back here afterwards.
        cell.cellButton->SetInteractable(!shop->WaitingForIapResponse());
        // The offer is copied because offers ends with this method, while the cell belongs to the
        // view.
        taps.push_back(cell.cellButton->onClick.Add([this, offer, &cell] { CellUsed(offer, cell); }));
    }
}

// Reports the tap together with all the offers on show, then starts the purchase. Success and
// failure both end in Leave(false), so the request's onEnd follows either.
void UIGemsPromotionViewController::CellUsed(const Offer& offer, UIShopGemsViewCell& cell) {
    const auto corners = cell.cellButton->GetRect().WorldCorners();
    // Corners 0 and 2 lie opposite each other, so half their sum is the centre: (100, 200) and
    // (300, 260) give (200, 230). The gems fly from there.
    const Platform::Vector3 middle = (corners[0] + corners[2]) * 0.5f;
    const auto& cache = screens.services.caches.PlayerShopCache;
    const std::string sku = cache.GetSku(offer.pack->Id);
    std::vector<std::string> offered;
    for (const Offer& one : GetCellsInfo()) offered.push_back(cache.GetSku(one.pack->Id));
    screens.services.analytics.CurrencyOfferPopUpClick(DescribeOffer(), offered, sku);
    // The callbacks take sku and middle by value, since they may run after this method has
    // returned.
    shop->BuyItemAtLocation(sku,
                            Platform::WhileAlive(this,
                                                 [this, sku, middle](const Metagame::PurchaseReward& reward) {
                                                     // Counts what the reward holds and not what the cell
                                                     // showed, so analytics and animation tell the gems
                                                     // really received.
                                                     const int32_t gems = reward.PackReward.HardCurrency;
                                                     screens.services.analytics.BuyGems(sku, request.location);
                                                     screens.services.analytics.GemsVariation(gems, request.reason);
                                                     request.wallet.RunGemsAnimation(gems, {middle.x, middle.y}, {});
                                                     Leave(false);
                                                 }),
                            Platform::WhileAlive(this, [this] {
                                screens.services.wireframe.ShowMessage(screens.Say("popup_iap_error_description"));
                                Leave(false);
                            }));
}

// Does nothing while the transition plays, in or out, so two taps cannot close the sheet twice.
void UIGemsPromotionViewController::Leave(bool openShop) {
    if (TView().transitionEnter->IsPlaying()) return;
    TView().transitionEnter->PlayReverse(0.0, Platform::WhileAlive(this, [this, openShop] {
                                             // The copy keeps the callback and the wallet
                                             // reference usable after Close, when the controller
                                             // itself may be gone. onEnd runs before the shop
                                             // opens.
                                             const GemsPromotionRequest ended = request;
                                             Close();
                                             if (ended.onEnd) ended.onEnd();
                                             if (openShop) ended.wallet.OpenShopGems();
                                         }));
}

}  // namespace Marrowvale
