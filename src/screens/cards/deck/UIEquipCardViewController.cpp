#include "screens/cards/deck/UIEquipCardViewController.h"

#include <algorithm>
#include <tuple>

#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "model/download/ConfigCollection.h"
#include "screens/cards/deck/CardUpgrade.h"
#include "screens/cards/deck/LineupBadges.h"
#include "screens/cards/list/UIEquipCardViewButton.h"
#include "screens/cards/popup/UIUpgradeCardViewController.h"
#include "screens/cards/widgets/CardTexts.h"
#include "screens/cards/widgets/UIItemCardView.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/shop/wallet/UIBuyCoinsPopUpViewController.h"
#include "screens/shop/wallet/UIGemsPromotionViewController.h"

namespace Marrowvale {

using Metagame::ItemConfig;

UIEquipCardViewController::UIEquipCardViewController(UICardsView& view, UIViewControllerFactory& screens,
                                                     const EquipCardRequest& request)
    : UICardsViewController(view, screens, request.hub, request.type,
                            Metagame::ItemTypeExtension::GetString(request.type)),
      steps(request.steps),
      prices(screens.services, [this] { CheckPromotion(); }) {
    CreateTabs();
    CreateCards();
}

void UIEquipCardViewController::CreateTabs() {
    using enum Metagame::ItemType;
    for (const auto each : {Racket, Shoes, Grip, Wristband, Trainer, Workout}) {
        auto& tab = TView().tab->Create<UIEquipCardViewButton>(*TView().tabs);
        tab.SetUp(each, [this](Metagame::ItemType chosen) { ShowType(chosen); });
        tabs.push_back(&tab);
    }
}

void UIEquipCardViewController::ShowType(Metagame::ItemType newType) {
    if (newType == type || !IsReady() || IsPresenting()) return;
    type = newType;
    TView().title->SetText(screens.Say(Metagame::ItemTypeExtension::GetString(type)));
    opened = 0;
    cells.clear();
    CreateCards();
    Refresh();
    TView().PlayCardsPopUpAnimation();
}

// Updates the tabs, including their badges for new cards and upgrades.
void UIEquipCardViewController::ShowTabs() {
    const auto& caches = screens.services.caches;
    for (const auto& tab : tabs) {
        const auto& all = screens.services.configs.ItemsConfig.GetAllItemsOfType(tab->ItemType());
        const auto owned = std::ranges::count_if(
            all, [&](const ItemConfig* item) { return caches.PlayerInventoryCache.HasItem(item->Id()); });
        tab->SetupNumber(std::to_string(owned));
        tab->SetSelect(tab->ItemType() == type);
        if (const auto badge = LineupBadge::Of(caches, {tab->ItemType()})) {
            using enum UILineupViewCardBadge::BadgeType;
            tab->ActivateBadge(badge->text, badge->isNews ? NewCard : Upgrade);
        } else {
            tab->DeactivateBadge();
        }
    }
}

int32_t UIEquipCardViewController::TourOf(const ItemConfig& item) const {
    return screens.services.configs.TourConfig.GetTourById(item.MetagameInfo().UnlockTourId).TourNumber;
}

void UIEquipCardViewController::CreateCards() {
    auto items = screens.services.configs.ItemsConfig.GetAllItemsOfType(type);
    std::ranges::stable_sort(
        items, {}, [this](const ItemConfig* item) { return std::tuple(item->MetagameInfo().Rarity, TourOf(*item)); });
    auto& grid = TView().ResetGrid(items.size());
    for (const ItemConfig* item : items) {
        auto& card = TView().card->Create<UIItemCardView>(grid);
        cells.push_back({*item, &card});
    }
}

void UIEquipCardViewController::ShowCards() {
    const auto& cache = screens.services.caches.PlayerInventoryCache;
    size_t owned = 0;
    for (size_t i = 0; i < cells.size(); ++i) {
        ShowCard(i);
        if (cache.HasItem(cells[i].item.Id())) ++owned;
    }
    TView().ShowCompletion(owned, cells.size());
    ShowTabs();
    if (popup) FillPopup();
}

void UIEquipCardViewController::ShowCard(size_t index) {
    const ScreenServices& services = screens.services;
    const auto& cache = services.caches.PlayerInventoryCache;
    const auto& [item, card] = cells[index];
    const auto owned = cache.GetPlayerItemInfo(item.Id());
    const auto data = ItemCardData::Of(services, {item.Id(), owned->Level});
    if (cache.HasItem(item.Id())) {
        card->SetupDeckInternalCard(data, owned->IsNew, cache.ActiveDeck().HasItemIdEquipped(item.Id()),
                                    cache.IsUpgradeAvailable(*owned, services.caches.PlayerCache.SoftCurrency()));
    } else {
        card->SetupDeckInternalLockedCard(data, ArenaToWaitFor(services, item));
    }
    card->SetupClickCallback([this, index] { OpenCard(index); });
}

void UIEquipCardViewController::OpenCard(size_t index) {
    if (!IsReady() || IsPresenting()) return;
    opened = index;
    popup = &screens.Create(UpgradeCardRequest{});
    const auto upgrade = [this] {
        if (!prices.HaveSettled()) return;
        UpgradeCard(screens, *popup, hub.Wallet(),
                    {.itemId = cells[opened].item.Id(),
                     .location = "Inventory",
                     .onShown = steps.onUpgradeShown,
                     .onClosed = steps.onUpgradeClosed});
    };
    popup->SetCallbacks({.onClose = steps.onCardClosed,
                         .onUpgrade = upgrade,
                         .onEquip =
                             [this] {
                                 Equip(cells[opened].item.Id(), "Equip Card View");
                                 popup->Back();
                             },
                         .onLeft = [this] { ShowNeighbour(-1); },
                         .onRight = [this] { ShowNeighbour(1); },
                         .onCompare = [this] { Compare(); }});
    FillPopup();
    if (steps.onCardOpened) steps.onCardOpened();
    PresentViewController(*popup);
    MarkAsSeen(cells[index].item.Id());
}

void UIEquipCardViewController::CloseCardInfoViewIfAlive() {
    if (popup) popup->Back();
}

void UIEquipCardViewController::FillPopup() {
    const ScreenServices& services = screens.services;
    const auto& cache = services.caches.PlayerInventoryCache;
    const ItemConfig& item = cells[opened].item;
    const auto owned = cache.GetPlayerItemInfo(item.Id());
    const bool isOwned = cache.HasItem(item.Id());
    const auto offer = UpgradeOffer::Of(services, item.Id());
    isReduced = offer.isReduced;
    popup->SetupCard({.card = ItemCardData::Of(services, {item.Id(), owned->Level}),
                      .maxLevel = item.GetDisplayMaxLevel(),
                      .copiesOwned = owned->CopiesOwned,
                      .copiesForUpgrade = item.MetagameInfo().GetCopiesForNextLevel(owned->Level),
                      .upgrade = offer,
                      .isNew = owned->IsNew,
                      .isEquipped = cache.ActiveDeck().HasItemIdEquipped(item.Id()),
                      .isOwned = isOwned,
                      .wayToGet = isOwned ? "" : SayHowToGet(screens.services, item),
                      .hasNeighbours = isOwned,
                      .leadsLeft = FindNeighbour(-1).has_value(),
                      .leadsRight = FindNeighbour(1).has_value()});
    const auto at = [&](int32_t level) { return services.attributes.GetItemRelevantAttributes(item, level); };
    // If the player has enough coins, show what an upgrade would add, even if copies are still missing.
    const bool showsGains = isOwned && offer.hasCoins;
    popup->SetupAttributes(at(owned->Level), at(showsGains ? item.GetNextLevel(owned->Level) : owned->Level),
                           at(item.GetMaxLevel()));
}

std::optional<size_t> UIEquipCardViewController::FindNeighbour(int step) const {
    // If `opened` is 0 and `step` is -1, this wraps around to a huge index, which the check below rejects.
    const size_t next = opened + static_cast<size_t>(step);
    const auto& cache = screens.services.caches.PlayerInventoryCache;
    return next < cells.size() && cache.HasItem(cells[next].item.Id()) ? std::optional(next) : std::nullopt;
}

void UIEquipCardViewController::ShowNeighbour(int step) {
    const auto next = FindNeighbour(step);
    if (!next) return;
    opened = *next;
    FillPopup();
    MarkAsSeen(cells[opened].item.Id());
}

void UIEquipCardViewController::Compare() {
    const auto& cache = screens.services.caches.PlayerInventoryCache;
    const auto equipped = cache.GetEquippedItem(type);
    if (!equipped) return;
    const ItemConfig& item = cells[opened].item;
    const std::string wayToGet = cache.HasItem(item.Id()) ? "" : SayHowToGet(screens.services, item);
    screens.services.analytics.ShowCompareCardInfo(item.Id(), equipped->ItemId);
    popup->PresentViewController(screens.Create(ItemCompareRequest{
        equipped->ItemId, equipped->Level, item.Id(), cache.GetPlayerItemInfo(item.Id())->Level, wayToGet}));
}

void UIEquipCardViewController::CheckPromotion() {
    const bool isReducedNow = screens.services.caches.PromotionsCache.IsLineupDiscountPromotionAvailableByType(type);
    if (!popup || isReduced == isReducedNow) return;
    FillPopup();
    auto* offer = popup->PresentedViewController();
    const bool tellsPrice =
        dynamic_cast<UIBuyCoinsPopUpViewController*>(offer) || dynamic_cast<UIGemsPromotionViewController*>(offer);
    if (tellsPrice) offer->Close();
}

}  // namespace Marrowvale
