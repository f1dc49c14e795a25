/*
 * Shows the shop's card deals, one cell for each, and handles taps on them. The deals are read
 * anew whenever the cells are updated: on Present, when the inventory changes and after a gift is
 * claimed. A tap either claims a free gift at once or opens the purchase popup for a card.
 */
#include "ui/screens/shop/deals/UIShopItemCardsViewController.h"

#include <algorithm>

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "ui/framework/wireframe/UITennisSceneWireframe.h"
#include "ui/screens/shop/ShopScreens.h"
#include "ui/screens/shop/wallet/FlyOrigin.h"
#include "ui/screens/shop/wallet/IUIWalletViewController.h"

namespace Marrowvale {

UIShopItemCardsViewController::UIShopItemCardsViewController(UIShopItemCardsView& view,
                                                             UIViewControllerFactory& screens,
                                                             UI::ViewController& screen,
                                                             IUIWalletViewController& wallet)
    : ViewControllerImplementation(view),
      screens(screens),
      screen(screen),
      wallet(wallet),
      shop(screens.services.clients.CreateMetagameShopClient()) {}

// The cells must exist before their transitions can play, so they are updated first. The inventory
// is observed from here on.
void UIShopItemCardsViewController::Present() {
    UpdateCells();
    for (const auto& cell : cells) cell->transition->Play();
    inventory =
        screens.services.caches.PlayerInventoryCache.AddCacheObserverCallback([this](const auto&) { UpdateCells(); });
}

void UIShopItemCardsViewController::UpdateCells() {
    const auto deals = GetShopDeals(screens.services);
    // Compares the ids in order. If the deals stay a, b and only b has been bought, the cells are
    // kept and set up again. If they become b, a or a, c, all are destroyed and made anew.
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
    // cells and deals have the same length here: either the ids were equal or the cells have just
    // been made from these deals.
    for (size_t i = 0; i < deals.size(); ++i) {
        UIShopDealCardsViewCell& cell = *cells[i];
        cell.Setup(screens.services, deals[i]);
        // The deal is copied, since deals ends with this method.
        cell.SetupCallback([this, deal = deals[i], &cell] { deal.freeGift ? CellClaim(deal, cell) : CellUsed(deal); });
    }
}

// Asks for the deals afresh instead of looking at the cells, so the answer does not depend on the
// page having been presented.
bool UIShopItemCardsViewController::GetFreeGiftState() const {
    return std::ranges::any_of(GetShopDeals(screens.services),
                               [](const auto& deal) { return deal.freeGift && !deal.purchaseLimitReached; });
}

void UIShopItemCardsViewController::CellClaim(const UIShopCardsInfo& gift, const UIShopDealCardsViewCell& cell) {
    // A claimed gift still takes taps, but answers with a message.
    if (gift.purchaseLimitReached) {
        return screens.services.wireframe.ShowMessage(screens.Say("shop_item_claimed_message"));
    }
    const Platform::Vector2 origin = FlyOrigin(cell.GetRect());
    shop->BuyCardWithId(gift.packId);
    // A gift may hold coins, gems, both or neither; an amount of zero starts no animation.
    if (gift.coins > 0) wallet.RunCoinsAnimation(gift.coins, origin, {});
    if (gift.gems > 0) wallet.RunGemsAnimation(gift.gems, origin, {});
    UpdateCells();
}

// A card whose limit is reached ignores the tap without a message, unlike a gift.
void UIShopItemCardsViewController::CellUsed(const UIShopCardsInfo& card) {
    if (!card.purchaseLimitReached)
        screen.PresentViewController(screens.Create(ShopBuyCardRequest{card.packId, wallet}));
}

}  // namespace Marrowvale
