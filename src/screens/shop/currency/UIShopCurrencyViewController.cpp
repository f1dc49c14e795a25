#include "screens/shop/currency/UIShopCurrencyViewController.h"

#include <algorithm>

#include "metagame/clients/ClientFactory.h"

namespace Marrowvale {

UIShopCurrencyViewController::UIShopCurrencyViewController(UIShopCurrencyView& view, UIViewControllerFactory& screens,
                                                           Kind kind, IUICurrencyAnimator& wallet,
                                                           PackClicked onPackClicked, std::function<void()> onAdsUpdate)
    : ViewControllerImplementation(view),
      services(screens.services),
      kind(kind),
      onPackClicked(std::move(onPackClicked)),
      shop(services.clients.CreateMetagameShopClient()),
      videoCell(view.AdvcellTemplate->Create<UIShopCurrencyAdsViewCell>(view.Object())),
      videos(screens, kind, videoCell, wallet, std::move(onAdsUpdate)),
      waiting(shop->AddUpdatedIapStatusObserverCallback([this](bool) { UpdateCells(); })) {
    UpdateCells();
}

void UIShopCurrencyViewController::Present() {
    UpdateCells();
    for (const Cell& cell : cells) cell.view->transitionEnter->Play();
}

void UIShopCurrencyViewController::UpdateCells() {
    const auto packs = kind == Kind::Soft ? GetCoinPacks(services) : GetGemPacks(services);
    if (!std::ranges::equal(cells, packs, {}, &Cell::packId, &UIShopCurrencyInfo::cellId)) SetupCells(packs);
    for (size_t i = 0; i < packs.size(); ++i) {
        UIShopCurrencyViewCell& cell = *cells[i].view;
        cell.SetupCell(services, packs[i]);
        cell.SetDisabled(kind == Kind::Hard && shop->WaitingForIapResponse());
        cell.SetupCallback([this, pack = packs[i], &cell] { onPackClicked(pack, cell); });
    }
}

// Creates a cell for each pack. Then moves the video's cell to the end.
void UIShopCurrencyViewController::SetupCells(const std::vector<UIShopCurrencyInfo>& packs) {
    for (const Cell& cell : std::exchange(cells, {})) cell.view->Object().Destroy();
    for (const UIShopCurrencyInfo& pack : packs) {
        cells.push_back({pack.cellId, &TView().cellTemplate->Create<UIShopCurrencyViewCell>(TView().Object())});
    }
    videoCell.Object().SetAsLastSibling();
}

}  // namespace Marrowvale
