#include "screens/shop/deals/UIShopItemCardsViewController.h"

#include <algorithm>

#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/shop/ShopScreens.h"
#include "screens/shop/wallet/FlyOrigin.h"
#include "screens/shop/wallet/IUIWalletViewController.h"
#include "screens/shop/wallet/RewardFlight.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

UIShopItemCardsViewController::UIShopItemCardsViewController(UIShopItemCardsView& view,
                                                             UIViewControllerFactory& screens,
                                                             UI::ViewController& screen,
                                                             IUIWalletViewController& wallet,
                                                             UIShopBuyConsumableAnimationManager& flight)
    : ViewControllerImplementation(view),
      screens(screens),
      screen(screen),
      wallet(wallet),
      flight(flight),
      shop(screens.services.clients.CreateMetagameShopClient()) {}

void UIShopItemCardsViewController::Present() {
    UpdateCells();
    for (const auto& cell : cells) cell->transition->Play();
    auto& caches = screens.services.caches;
    changes[0] = caches.PlayerInventoryCache.AddCacheObserverCallback([this](const auto&) { UpdateCells(); }, true);
    changes[1] = caches.PlayerShopCache.AddCacheObserverCallback([this](const auto&) { UpdateCells(); }, true);
}

void UIShopItemCardsViewController::Dismiss() {
    for (Platform::Subscription& change : changes) change.End();
}

void UIShopItemCardsViewController::UpdateCells() {
    const auto deals = GetShopDeals(screens.services);
    if (!std::ranges::equal(packIds, deals, {}, {}, &UIShopCardsInfo::packId)) {
        packIds.clear();
        for (const auto& cell : std::exchange(cells, {})) cell->Object().Destroy();
        for (const UIShopCardsInfo& deal : deals) {
            packIds.push_back(deal.packId);
            cells.push_back(deal.freeGift
                                ? static_cast<UIShopDealCardsViewCell*>(
                                      &TView().giftCellTemplate->Create<UIShopGiftCardsViewCell>(TView().Object()))
                                : &TView().itemCellTemplate->Create<UIShopItemCardsViewCell>(TView().Object()));
        }
    }
    for (size_t i = 0; i < deals.size(); ++i) {
        UIShopDealCardsViewCell& cell = *cells[i];
        cell.Setup(screens.services, deals[i]);
        cell.SetupCallback([this, deal = deals[i], &cell] { deal.freeGift ? CellClaim(deal, cell) : CellUsed(deal); });
    }
}

bool UIShopItemCardsViewController::GetFreeGiftState() const {
    return screens.services.caches.PlayerShopCache.HasPendingGift();
}

void UIShopItemCardsViewController::CellClaim(const UIShopCardsInfo& gift, const UIShopDealCardsViewCell& cell) {
    if (gift.purchaseLimitReached) {
        return screens.services.wireframe.ShowMessage(screens.Say("shop_item_claimed_message"));
    }
    const Platform::Vector2 origin = FlyOrigin(cell.GetRect());
    const auto deal = screens.services.caches.PlayerShopCache.GetStoreItem(gift.packId);
    shop->BuyCardWithId(gift.packId, [&analytics = screens.services.analytics, gift] {
        analytics.ClaimFreeGift(gift.coins, gift.gems, gift.itemId, "");
        if (!gift.itemId.empty()) analytics.GiftCardVar();
    });
    UpdateCells();
    AnimateReward(screens.services, deal->Reward, origin, wallet, flight);
}

void UIShopItemCardsViewController::CellUsed(const UIShopCardsInfo& card) {
    if (!card.purchaseLimitReached)
        screen.PresentViewController(screens.Create(ShopBuyCardRequest{card.packId, wallet}));
}

}  // namespace Marrowvale
