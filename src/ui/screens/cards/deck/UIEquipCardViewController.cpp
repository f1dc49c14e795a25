/*
 * Lists every card of one type, owned or locked, and runs the popup that opens on a tap. The
 * constructor builds the cells once; ShowCards then refreshes them, and the popup with them, from
 * the inventory cache. The index of the opened cell links the two: the popup's callbacks look the
 * card up through it when they run, so paging to a neighbour needs no new callbacks. FillPopup
 * also remembers whether it showed a discount, which CheckPromotion needs to notice that the
 * promotion has ended.
 */
#include "ui/screens/cards/deck/UIEquipCardViewController.h"

#include <algorithm>
#include <tuple>

#include "metagame/caches/CacheCollection.h"
#include "metagame/model/cards/attributes/UIItemAttributeFactory.h"
#include "metagame/model/download/ConfigCollection.h"
#include "ui/screens/cards/deck/CardUpgrade.h"
#include "ui/screens/cards/popup/UIUpgradeCardViewController.h"
#include "ui/screens/cards/widgets/UIItemCardView.h"
#include "ui/screens/hub/UIMainHubViewController.h"
#include "ui/screens/shop/wallet/UIBuyCoinsPopUpViewController.h"
#include "ui/screens/shop/wallet/UIGemsPromotionViewController.h"

namespace Marrowvale {

using Metagame::ItemConfig;

UIEquipCardViewController::UIEquipCardViewController(UICardsView& view, UIViewControllerFactory& screens,
                                                     const EquipCardRequest& request)
    : UICardsViewController(view, screens, request.hub, request.type,
                            Metagame::ItemTypeExtension::GetString(request.type)) {
    CreateCards();
}

// The number of the tour that unlocks the card. It serves as a sort key, as the label of a locked
// card and in the text on how to get it.
int32_t UIEquipCardViewController::TourOf(const ItemConfig& item) const {
    return screens.services.configs.TourConfig.GetTourById(item.MetagameInfo().UnlockTourId).TourNumber;
}

std::string UIEquipCardViewController::WayToGet(const ItemConfig& item) const {
    return screens.Say("overlay_card_locked", {std::to_string(TourOf(item))});
}

void UIEquipCardViewController::CreateCards() {
    auto items = screens.services.configs.ItemsConfig.GetAllItemsOfType(type);
    // Sorts by rarity first and unlocking tour second, so rarity 1 from tour 3 comes before rarity
    // 2 from tour 1. Cards equal in both keep the order of the config.
    std::ranges::stable_sort(
        items, {}, [this](const ItemConfig* item) { return std::tuple(item->MetagameInfo().Rarity, TourOf(*item)); });
    for (const ItemConfig* item : items) {
        auto& card = TView().card->Create<UIItemCardView>(*TView().cards);
        // The position in this list is the index that click callbacks and the opened card hold, so
        // the list must not be reordered or shortened afterwards.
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
    // The popup shows the same cached data, such as level, copies and price, and would go stale if
    // only the cells were refreshed.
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
        card->SetupDeckInternalLockedCard(data, TourOf(item));
    }
    card->SetupClickCallback([this, index] { OpenCard(index); });
}

void UIEquipCardViewController::OpenCard(size_t index) {
    // Ignores taps while this screen is not ready or already presents something, so a second tap
    // does not create another popup.
    if (!IsReady() || IsPresenting()) return;
    opened = index;
    // Both the opened index and the popup must be set before FillPopup, which reads them.
    popup = &screens.Create(UpgradeCardRequest{});
    const std::string& id = cells[index].item.Id();
    // Looks the card up at the moment of the tap. Capturing the id here would upgrade the first
    // card even after the player has paged to another.
    const auto upgrade = [this] {
        UpgradeCard(screens, *popup, hub.Wallet(), {.itemId = cells[opened].item.Id(), .location = "Inventory"});
    };
    popup->SetCallbacks({.onUpgrade = upgrade,
                         .onEquip =
                             [this] {
                                 Equip(cells[opened].item.Id(), "Equip Card View");
                                 popup->Back();
                             },
                         .onLeft = [this] { ShowNeighbour(-1); },
                         .onRight = [this] { ShowNeighbour(1); },
                         .onCompare = [this] { Compare(); },
                         .onUpdate = [this] { CheckPromotion(); }});
    FillPopup();
    PresentViewController(*popup);
    // Comes after FillPopup, which has by then read the card's new flag for the popup.
    if (screens.services.caches.PlayerInventoryCache.GetPlayerItemInfo(id)->IsNew) player->MarkItemAsSeen(id);
}

// Rebuilds the whole popup for the opened card. It runs on opening, on paging, on a refresh of the
// list and when a promotion ends.
void UIEquipCardViewController::FillPopup() {
    const ScreenServices& services = screens.services;
    const auto& cache = services.caches.PlayerInventoryCache;
    const auto& promotions = services.caches.PromotionsCache;
    const ItemConfig& item = cells[opened].item;
    const auto owned = cache.GetPlayerItemInfo(item.Id());
    const bool isOwned = cache.HasItem(item.Id());
    // Kept for CheckPromotion, which compares what the popup shows with what the cache says now.
    isReduced = promotions.IsLineupDiscountPromotionAvailableByType(type);
    popup->SetupCard({.card = ItemCardData::Of(services, {item.Id(), owned->Level}),
                      .maxLevel = item.GetDisplayMaxLevel(),
                      .copiesOwned = owned->CopiesOwned,
                      .copiesForUpgrade = item.MetagameInfo().GetCopiesForNextLevel(owned->Level),
                      .price = UpgradePrice(services, item.Id()),
                      .discount = isReduced ? promotions.LineupDiscountPromotionData()->Discount : 1.0f,
                      .isNew = owned->IsNew,
                      .isEquipped = cache.ActiveDeck().HasItemIdEquipped(item.Id()),
                      .isOwned = isOwned,
                      .wayToGet = isOwned ? "" : WayToGet(item),
                      .hasNeighbours = isOwned});
    const auto at = [&](int32_t level) { return services.attributes.GetItemRelevantAttributes(item, level); };
    // The second set of attributes is a preview. It uses the next level only if the card is owned
    // and can be upgraded now; otherwise it repeats the current level, so there is no gain to
    // show.
    const bool canGrow = isOwned && cache.IsUpgradeAvailable(*owned, services.caches.PlayerCache.SoftCurrency());
    popup->SetupAttributes(at(owned->Level), at(canGrow ? item.GetNextLevel(owned->Level) : owned->Level),
                           at(item.GetMaxLevel()));
}

void UIEquipCardViewController::ShowNeighbour(int step) {
    // The unsigned sum wraps around: from index 0, a step of -1 gives the largest size_t, which
    // the one upper bound check below rejects. From index 2 it gives 1 as expected.
    const size_t next = opened + static_cast<size_t>(step);  // beyond the last one, too, before the first one
    // A locked neighbour ends the paging; it is not skipped in search of an owned one further on.
    if (next >= cells.size() || !screens.services.caches.PlayerInventoryCache.HasItem(cells[next].item.Id())) return;
    opened = next;
    FillPopup();
}

// Sets the opened card against the equipped one of the same type, and does nothing if none is
// equipped. The text on how to get the card is filled only while it is not owned.
void UIEquipCardViewController::Compare() {
    const auto& cache = screens.services.caches.PlayerInventoryCache;
    const auto equipped = cache.GetEquippedItem(type);
    if (!equipped) return;
    const ItemConfig& item = cells[opened].item;
    const std::string wayToGet = cache.HasItem(item.Id()) ? "" : WayToGet(item);
    // Presented by the popup, not by this screen, which is already presenting the popup itself.
    popup->PresentViewController(screens.Create(ItemCompareRequest{
        equipped->ItemId, equipped->Level, item.Id(), cache.GetPlayerItemInfo(item.Id())->Level, wayToGet}));
}

void UIEquipCardViewController::CheckPromotion() {
    // Goes on only if the popup shows a reduced price and the promotion is over. FillPopup then
    // clears the flag, so the next call returns here.
    if (!isReduced || screens.services.caches.PromotionsCache.IsLineupDiscountPromotionAvailableByType(type)) return;
    FillPopup();
    // Coin and gem offers opened over the popup are closed with the promotion, while another
    // screen, such as the comparison, stays. With nothing presented both casts yield null.
    auto* offer = popup->PresentedViewController();
    const bool tellsPrice =
        dynamic_cast<UIBuyCoinsPopUpViewController*>(offer) || dynamic_cast<UIGemsPromotionViewController*>(offer);
    if (tellsPrice) offer->Close();
}

}  // namespace Marrowvale
