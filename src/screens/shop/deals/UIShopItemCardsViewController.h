#pragma once

#include "metagame/clients/shop/ShopClient.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/shop/deals/UIShopDealCardsViewCell.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "ui/views/RegularView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class IUIWalletViewController;
class UIShopBuyConsumableAnimationManager;

class UIShopItemCardsView final : public UI::RegularView {
public:
    const Platform::ViewTemplate *giftCellTemplate = nullptr, *itemCellTemplate = nullptr;

    FIELDS(giftCellTemplate, itemCellTemplate)
};

// The section of the shop with the daily deals: a free gift, and cards that cost gems.
class UIShopItemCardsViewController final : public UI::ViewControllerImplementation<UIShopItemCardsView> {
public:
    // All arguments must outlive this object. `screen` presents the popups that this section opens.
    UIShopItemCardsViewController(UIShopItemCardsView& view, UIViewControllerFactory& screens,
                                  UI::ViewController& screen, IUIWalletViewController& wallet,
                                  UIShopBuyConsumableAnimationManager& flight);

    void Present() override;
    void Dismiss() override;
    void UpdateCells();
    bool GetFreeGiftState() const;

private:
    void CellClaim(const UIShopCardsInfo& gift, const UIShopDealCardsViewCell& cell);
    void CellUsed(const UIShopCardsInfo& card);

    UIViewControllerFactory& screens;
    UI::ViewController& screen;
    IUIWalletViewController& wallet;
    UIShopBuyConsumableAnimationManager& flight;
    const std::unique_ptr<Metagame::ShopClient> shop;
    std::vector<std::string> packIds;  // ids of the deals that the cells show
    std::vector<Platform::Ref<UIShopDealCardsViewCell>> cells;
    Platform::Subscription changes[2];  // observe the player's inventory and the shop
};

}  // namespace Marrowvale
