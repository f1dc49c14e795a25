/*
 * Shows the active deck on a page of the hub, and keeps its cards, its badges and the page's tab
 * up to date. A change in the inventory cache sets areCardsOld. The cards are then redrawn at once
 * if the page has focus and no deck change is being animated, and otherwise by the next Present or
 * when the animation ends. ShowBadges may run at any time, even while the page is hidden, but it
 * leaves the badges on the cards alone until the cards are current. Taps open further screens
 * through the hub.
 */
#include "screens/cards/deck/UILineupViewController.h"

#include <algorithm>

#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "model/download/ConfigCollection.h"
#include "modules/monitoring/MonitorManager.h"
#include "platform/scene/WhileAlive.h"
#include "screens/cards/characters/CharacterScreens.h"
#include "screens/cards/deck/DeckScreens.h"
#include "screens/cards/deck/LineupBadges.h"
#include "screens/cards/skins/SkinScreens.h"
#include "screens/cards/skins/SkinStates.h"
#include "screens/cards/widgets/CardTexts.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/shop/ShopTexts.h"

namespace Marrowvale {

using Metagame::ItemType;
using Platform::WhileAlive;

namespace {

// The types that have a card of their own on this page. ShowCardBadges visits each of them, and
// uses TypesBehind to count the wristband, trainer and workout towards the racket's badge.
constexpr ItemType Cells[] = {ItemType::Character, ItemType::Racket, ItemType::Shoes, ItemType::Grip, ItemType::String};

// Returns the types of cards that the player can reach by tapping the card of the given type. For the racket's card,
// these include the types that have no card of their own on this page.
std::vector<ItemType> TypesBehind(ItemType type) {
    using enum ItemType;
    return type == Racket ? std::vector{Racket, Wristband, Trainer, Workout} : std::vector{type};
}

std::string DiscountBadge(const ScreenServices& services) {
    // The promotion stores the part of the price that is still to be paid. For example, 0.7 gives
    // 1 - 0.7 = 0.3 as the reduction to show.
    const float price = services.caches.PromotionsCache.LineupDiscountPromotionData()->Discount;
    return PercentText(services.texts, "-", 1.0f - price);
}

}  // namespace

UILineupViewController::UILineupViewController(UILineupView& view, UIViewControllerFactory& screens,
                                               const HubPageRequest<HubTab::LineUp>& request)
    : ViewControllerImplementation(view),
      screens(screens),
      hub(request.hub),
      player(screens.services.clients.CreateMetagamePlayerClient()),
      routines(view),
      monitor(Monitoring::MonitorManager::CreateHistogramMonitor(GetEngine(), routines, screens.services.analytics)) {
    // The position of a tab doubles as the id of its deck: ChangeDeck passes it to EquipDeck, and
    // ShowDeckName compares it with the active deck's id.
    for (size_t i = 0; i < view.deckTab.size(); ++i) {
        view.deckTab[i]->Setup(static_cast<int32_t>(i), [this](int32_t index) { ChangeDeck(index); });
    }
    Subscribe(view.changeDeckName->onClick, [this] {
        const ScreenServices& services = this->screens.services;
        const int32_t deck = services.caches.PlayerInventoryCache.ActiveDeckId();
        hub.PresentViewController(this->screens.Create(ChangeDeckNameRequest{ActiveDeckName(services), deck}));
    });
    view.skins->SetupClickCallback([this] {
        if (hub.IsPresenting()) return;
        // Update the badges when the outfit screen closes, because outfits that the player has seen there no longer
        // count as new.
        const auto comeBack = WhileAlive(this, [this] { ShowBadges(); });
        hub.PresentViewController(this->screens.Create(SkinSelectionRequest{.hub = hub, .onExit = comeBack}));
    });
    // Check for promotions every frame, even while this page is hidden, because the page's tab in the hub shows a badge
    // for them.
    Subscribe(GetEngine().onFrame, [this] { CheckPromotion(); });
    auto& caches = screens.services.caches;
    inventory = caches.PlayerInventoryCache.AddCacheObserverCallback([this](const auto&) { OnInventoryChanged(); });
    purse = caches.PlayerCache.AddCacheObserverCallback([this](const auto&) { ShowBadges(); }, true);
}

void UILineupViewController::Present() {
    monitor->Start("Deck");
    // This has to come before ShowBadges, which skips the badges on the cards while areCardsOld is
    // set.
    if (areCardsOld) ShowCards();
    // Set this before the badges are drawn, because ShowTabBadge shows the hint about a new
    // character on the tab only while the page is off screen.
    isOnShow = true;
    ShowBadges();
    TView().cardsEnter->Play();
}

void UILineupViewController::Dismiss() {
    for (const auto& tooltip : TView().tooltipHolder->Children()) tooltip->Destroy();
    // Reset this here too, so that inventory changes can redraw the cards again even if the
    // animation never reaches its callback.
    isChangingDeck = false;
    // Cleared before ShowTabBadge, so that the hint about a new character can return to the tab.
    isOnShow = false;
    ShowTabBadge();
    monitor->Complete();
}

void UILineupViewController::OnInventoryChanged() {
    areCardsOld = true;
    if (hasFocus) ShowDeckName();
    // During a deck change, the old cards are still leaving the screen. Redrawing them now would
    // show the new deck too early, so the callback in ChangeDeck does it. The name above changes
    // at once.
    if (hasFocus && !isChangingDeck) ShowCards();
    ShowBadges();
}

bool UILineupViewController::HasFirstNewCharacter() const {
    const ScreenServices& services = screens.services;
    const auto& cache = services.caches.PlayerInventoryCache;
    const auto owned = std::ranges::count_if(services.configs.ItemsConfig.GetAllItemsOfType(ItemType::Character),
                                             [&](const auto* character) { return cache.HasItem(character->Id()); });
    // From the third character on, this is false even if one of them is new.
    return owned == 2 && cache.GetNewCardsCount(ItemType::Character) > 0;
}

void UILineupViewController::ShowDeckName() {
    // Escaping makes any markup in the deck's name appear as plain characters instead of changing
    // how the text looks.
    TView().deckName->SetText(Platform::RichText::Escape(ActiveDeckName(screens.services)));
    const int32_t active = screens.services.caches.PlayerInventoryCache.ActiveDeckId();
    for (size_t i = 0; i < TView().deckTab.size(); ++i) {
        TView().deckTab[i]->SetSelected(static_cast<int32_t>(i) == active);
    }
}

void UILineupViewController::ShowCards() {
    const ScreenServices& services = screens.services;
    const Metagame::Deck& deck = services.caches.PlayerInventoryCache.ActiveDeck();
    ShowDeckName();
    TView().deck->SetupDeckHome(services, deck, [this](ItemType type) { OnItemClicked(type); });
    TView().stats->SetAttributesPower(deck.GetDeckPower(services.attributes));
    TView().stats->SetupAttributes(deck.GetDeckAttributes(services.attributes), *TView().tooltipHolder);
    // From here on, ShowBadges also draws the badges on the cards. Callers of this method
    // therefore call ShowBadges after it.
    areCardsOld = false;
}

void UILineupViewController::ShowBadges() {
    ShowTabBadge();
    const auto character = screens.services.caches.PlayerInventoryCache.GetEquippedCharacter();
    TView().skins->SetupSkinsState(character && HasNewSkin(screens.services, character->ItemId));
    TView().newCharacterMarker->SetActive(HasFirstNewCharacter());
    if (!areCardsOld) ShowCardBadges();
}

void UILineupViewController::ShowTabBadge() {
    auto& tab = *hub.TView().tab.at(static_cast<size_t>(HubTab::LineUp));
    // Clear both kinds of badge first, because the code below sets at most one of them. A
    // promotion's message takes precedence over the badge for news and upgrades.
    tab.DeactivateBadge();
    tab.DeactivateMessage();
    tab.SetCharacterTutorial(!isOnShow && HasFirstNewCharacter());
    const auto& caches = screens.services.caches;
    // Remember what the tab shows, so that CheckPromotion can tell when it no longer matches the
    // promotion.
    showsPromotion = caches.PromotionsCache.IsLineupDiscountPromotionActive();
    if (showsPromotion) {
        tab.ActivateMessage(DiscountBadge(screens.services));
    } else if (const auto badge = LineupBadge::Of(caches)) {
        using enum UIMainHubTabBarItemView::BadgeType;
        tab.ActivateBadge(badge->text, badge->isNews ? Red : Green);
    }
}

void UILineupViewController::ShowCardBadges() {
    const auto& caches = screens.services.caches;
    const auto& promotions = caches.PromotionsCache;
    for (const ItemType type : Cells) {
        auto& card = *TView().deck->GetBadgeCardByType(type);
        if (const auto badge = LineupBadge::Of(caches, TypesBehind(type))) {
            using enum UILineupViewCardBadge::BadgeType;
            card.CardActivateBadge(badge->text, badge->isNews ? NewCard : Upgrade);
        } else {
            card.CardDeactivateBadge();
        }
        auto* item = TView().deck->GetItemCardByType(type);
        // The badge above belongs to the slot and is drawn in any case, but the promotion's badge
        // needs an item card to sit on.
        if (!item) continue;
        // The promotion's badge disappears from a card once the player has tapped it, because
        // OnItemClicked marks the type as seen.
        if (promotions.IsLineupDiscountPromotionAvailableByType(type) && !promotions.HasSeenLineupBadgeByType(type)) {
            item->ActivePromotionBadge(DiscountBadge(screens.services));
        } else {
            item->DeactivePromotionBadge();
        }
    }
}

void UILineupViewController::CheckPromotion() {
    // This runs every frame, so it only compares a flag and redraws nothing until the promotion
    // starts or ends.
    if (showsPromotion != screens.services.caches.PromotionsCache.IsLineupDiscountPromotionActive()) ShowBadges();
}

void UILineupViewController::ChangeDeck(int32_t index) {
    // A tap on the deck that is already active must not replay the animation.
    if (index == screens.services.caches.PlayerInventoryCache.ActiveDeckId()) return;
    // Set this before equipping the deck, so that an inventory update caused by that call leaves
    // the old cards in place while they move out.
    isChangingDeck = true;
    player->EquipDeck(index);
    TView().cardsEnter->PlayReverse(0.0, WhileAlive(this, [this] {
                                        isChangingDeck = false;
                                        ShowCards();
                                        ShowBadges();
                                        TView().cardsEnter->Play();
                                    }));
}

void UILineupViewController::OnItemClicked(ItemType type) {
    auto& promotions = screens.services.caches.PromotionsCache;
    PresentCards(type);
    if (!promotions.IsLineupDiscountPromotionAvailableByType(type)) return;
    promotions.MarkSeenLineupBadgeByType(type);
    ShowBadges();
}

void UILineupViewController::PresentCards(ItemType type) {
    const auto item = screens.services.caches.PlayerInventoryCache.GetEquippedItem(type);
    // A slot without an equipped item opens nothing, and neither does a tap while the hub is
    // presenting another screen.
    if (!item || hub.IsPresenting()) return;
    if (type == ItemType::String) {
        hub.PresentViewController(screens.Create(EquipConsumableRequest{hub}));
    } else if (type == ItemType::Character) {
        hub.PresentViewController(screens.Create(EquipCharacterRequest{hub, HasFirstNewCharacter()}));
    } else {
        hub.PresentViewController(screens.Create(EquipCardRequest{hub, type}));
    }
    screens.services.analytics.ShowCardInfo(item->ItemId);
}

}  // namespace Marrowvale
