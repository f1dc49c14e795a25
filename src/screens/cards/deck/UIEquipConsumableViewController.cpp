/*
 * Fills a screen with a card for each racket string worth listing, and opens a popup for the
 * string that the player taps. The constructor picks and sorts the ids once and creates their
 * cards. ShowCards then refreshes just those cards from the inventory cache, so a string that
 * becomes of use later gets no card until the screen is created again.
 */
#include "screens/cards/deck/UIEquipConsumableViewController.h"

#include <algorithm>

#include "metagame/caches/CacheCollection.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/cards/CardScreens.h"
#include "screens/cards/widgets/UIConsumableCardView.h"
#include "screens/hub/UIMainHubViewController.h"

namespace Marrowvale {

UIEquipConsumableViewController::UIEquipConsumableViewController(UICardsView& view, UIViewControllerFactory& screens,
                                                                 const EquipConsumableRequest& request)
    : UICardsViewController(view, screens, request.hub, Metagame::ItemType::String, "shop_section_strings_title") {
    view.completion->Object().SetActive(false);
    view.progress->Object().SetActive(false);
    view.tabs->SetActive(false);
    const auto listed = Listed();
    auto& grid = view.ResetGrid(listed.size());
    for (const std::string& id : listed) {
        cards.emplace_back(id, &view.stringCard->Create<UIConsumableCardView>(grid));
    }
}

std::vector<std::string> UIEquipConsumableViewController::Listed() const {
    const auto& caches = screens.services.caches;
    const auto& inventory = caches.PlayerInventoryCache;
    std::vector<std::string> listed;
    for (const auto& string : inventory.GetStrings()) {
        const std::string& id = string->ItemId;
        const bool isOfUse = string->CopiesOwned > 0 || caches.PlayerShopCache.HasConsumablePack(id) ||
                             inventory.ActiveDeck().HasItemIdEquipped(id);
        if (isOfUse) listed.push_back(id);
    }
    const auto& art = Metagame::ItemAssetsManager::Of(GetEngine()).assets;
    // The sort is stable, so strings with the same order number keep the sequence they have in the
    // inventory.
    std::ranges::stable_sort(listed, {}, [&art](const std::string& id) { return art.GetStringOrder(id); });
    return listed;
}

void UIEquipConsumableViewController::ShowCards() {
    const auto& cache = screens.services.caches.PlayerInventoryCache;
    for (const auto& [id, card] : cards) {
        const auto string = cache.GetPlayerItemInfo(id);
        card->SetupDeckInternalCard(ConsumableCardData::Of(screens.services, *string),
                                    cache.ActiveDeck().HasItemIdEquipped(id));
        // A string that is new but has no copies left isn't marked as new.
        card->SetupIsNew(string->IsNew && string->CopiesOwned > 0);
        card->SetupClickCallback([this, id] { OpenCard(id); });
    }
}

void UIEquipConsumableViewController::OpenCard(const std::string& id) {
    // A tap that is ignored here also skips MarkAsSeen below, so the string stays marked as new
    // until its popup has really been requested.
    if (!IsReady() || IsPresenting()) return;
    PresentViewController(screens.Create(ConsumableInfoRequest{
        .stringId = id, .wallet = hub.Wallet(), .location = "EquipConsumable", .onEquip = [this, id] {
            Equip(id, "Equip Consumable Card Info View");
        }}));
    MarkAsSeen(id);
}

}  // namespace Marrowvale
