#include "screens/shop/strings/UIShopConsumableViewController.h"

#include <algorithm>

#include "match/building/MatchServices.h"
#include "metagame/caches/CacheCollection.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/shop/ShopTexts.h"
#include "stage/ui/layout/GridLayout.h"

namespace Marrowvale {

void UIShopConsumableViewCell::SetupShopCell(const ScreenServices& services, const UIShopConsumableInfo& info) {
    image->SetSprite(info.cellImage);
    nameLabel->SetText(info.cellTitle);
    amountLabel->SetText("x" + GroupedNumber(QuantityNow(services, info)));
    priceLabel->SetText(GroupedNumber(PriceNow(services, info)));
    quantityLabel->SetText(GroupedNumber(info.cellQuantity));
    quantityLabel->Object().Parent()->SetActive(info.cellQuantity > 0);
    badges.Show(services.caches.PromotionsCache, services.texts);
}

void UIShopConsumableViewCell::SetupCallback(const std::function<void()>& callback) {
    taps[0] = cardButton->onClick.Add(callback);
    taps[1] = Object().Get<Platform::Button>()->onClick.Add(callback);
}

UIShopConsumableViewController::UIShopConsumableViewController(UIShopConsumablesView& view,
                                                               const ScreenServices& services,
                                                               ConsumableClicked onClicked)
    : ViewControllerImplementation(view), services(services), onClicked(std::move(onClicked)) {
    UpdateCells();
}

void UIShopConsumableViewController::Present() {
    UpdateCells();
    for (const Cell& cell : cells) cell.view->transitionEnter->Play();
    inventory = services.caches.PlayerInventoryCache.AddCacheObserverCallback([this](const auto&) { UpdateCells(); });
}

bool UIShopConsumableViewController::ShouldDisplayRookieString() const {
    return services.caches.PlayerInventoryCache.DefaultStringCount() <
           services.match.configuration.RemoteConfiguration().NylonStringsThreshold;
}

// Returns the racket strings that the shop sells now. Leaves out the rookie string if the player has enough copies of
// it.
std::vector<UIShopConsumableInfo> UIShopConsumableViewController::GetCellsInfo() const {
    std::vector<UIShopConsumableInfo> strings;
    for (const auto* string : services.configs.ItemsConfig.GetAllItemsOfType(Metagame::ItemType::String)) {
        const auto packs = GetConsumablesInfo(services, string->Id());
        if (packs.empty() || (packs.front().IsRookie() && !ShouldDisplayRookieString())) continue;
        strings.push_back(packs.front());
        strings.back().cellQuantity = services.caches.PlayerInventoryCache.GetCopiesOwned(string->Id());
    }
    const auto& art = Metagame::ItemAssetsManager::Of(GetEngine()).assets;
    std::ranges::stable_sort(strings, {}, [&](const auto& string) { return art.GetStringOrder(string.cellId); });
    return strings;
}

void UIShopConsumableViewController::UpdateCells() {
    const auto strings = GetCellsInfo();
    if (!std::ranges::equal(cells, strings, {}, &Cell::stringId, &UIShopConsumableInfo::cellId)) SetupCells(strings);
    for (size_t i = 0; i < strings.size(); ++i) {
        cells[i].view->SetupShopCell(services, strings[i]);
        cells[i].view->SetupCallback([this, string = strings[i]] { onClicked(string); });
    }
}

void UIShopConsumableViewController::SetupCells(const std::vector<UIShopConsumableInfo>& strings) {
    for (const Cell& cell : std::exchange(cells, {})) cell.view->Object().Destroy();
    const auto& templates = TView().consumableCellTemplate;
    for (size_t i = 0; i < strings.size(); ++i) {
        const auto* look = templates[i % templates.size()];
        cells.push_back({strings[i].cellId, &look->Create<UIShopConsumableViewCell>(TView().Object())});
    }
    // Use one column for each racket string, but at most as many columns as there are templates.
    const auto columns = static_cast<int>(std::clamp<size_t>(strings.size(), 1, templates.size()));
    TView().Object().Get<Platform::GridLayout>()->SetColumns(columns);
}

}  // namespace Marrowvale
