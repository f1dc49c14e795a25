#pragma once

#include "screens/shop/currency/UIShopCurrencyAdsViewCell.h"
#include "screens/shop/currency/UIShopCurrencyViewCell.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "ui/views/RegularView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class UIShopCurrencyView final : public UI::RegularView {
public:
    const Platform::ViewTemplate *cellTemplate = nullptr, *AdvcellTemplate = nullptr;

    FIELDS(cellTemplate, AdvcellTemplate)
};

// A section of the shop that sells packs of coins for gems, or packs of gems for money. The packs are sorted by size.
// The last cell offers a video with a free reward. This class only reports taps on packs, and its owner handles the
// purchase.
class UIShopCurrencyViewController final : public UI::ViewControllerImplementation<UIShopCurrencyView> {
public:
    using Kind = ShopVideos::StoreAds;
    using PackClicked = std::function<void(const UIShopCurrencyInfo& pack, UIShopCurrencyViewCell& cell)>;

    UIShopCurrencyViewController(UIShopCurrencyView& view, UIViewControllerFactory& screens, Kind kind,
                                 IUICurrencyAnimator& wallet, PackClicked onPackClicked,
                                 std::function<void()> onAdsUpdate);

    void Present() override;

    // Updates the cells with the current packs, promotions and prices.
    void UpdateCells();
    ShopVideos& Videos() { return videos; }

private:
    void SetupCells(const std::vector<UIShopCurrencyInfo>& packs);

    const ScreenServices& services;
    const Kind kind;
    const PackClicked onPackClicked;
    const std::unique_ptr<Metagame::ShopClient> shop;
    struct Cell {
        std::string packId;
        Platform::Ref<UIShopCurrencyViewCell> view;
    };
    std::vector<Cell> cells;
    UIShopCurrencyAdsViewCell& videoCell;
    ShopVideos videos;
    Platform::Subscription waiting;
};

}  // namespace Marrowvale
