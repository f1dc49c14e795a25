#pragma once

#include "metagame/clients/account/PlayerClient.h"
#include "model/shop/Promotions.h"
#include "modules/monitoring/IGameMonitor.h"
#include "platform/data/Fields.h"
#include "platform/loop/CoroutineUtil.h"
#include "screens/cards/widgets/UIDeckSkinsButton.h"
#include "screens/cards/widgets/UIDeckStatsView.h"
#include "screens/cards/widgets/UIDeckTabItem.h"
#include "screens/cards/widgets/UIDeckView.h"
#include "screens/hub/HubTabs.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/RegularView.h"

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

class UILineupView final : public UI::RegularView {
public:
    Platform::Ref<Platform::Text> deckName;
    Platform::Ref<Platform::Button> changeDeckName;
    std::vector<Platform::Ref<UIDeckTabItem>> deckTab;
    Platform::Ref<UIDeckView> deck;
    Platform::Ref<UIDeckSkinsButton> skins;
    Platform::Ref<UIDeckStatsView> stats;
    Platform::Ref<Platform::SceneObject> tooltipHolder, newCharacterMarker, pencil, deckTabs;
    Platform::Ref<UIFxActionPlayer> cardsEnter;

    // Prevents the player from renaming the deck. Call this for decks that the player can only look at.
    void DisableChangeDeckName() {
        changeDeckName->SetInteractable(false);
        pencil->SetActive(false);
    }
    void DisableDeckTabBar() { deckTabs->SetActive(false); }

    FIELDS(deckName, changeDeckName, deckTab, deck, skins, stats, tooltipHolder, newCharacterMarker, pencil, deckTabs,
           cardsEnter)
};

// The hub page that shows the player's deck. The player can switch between three decks here, and tap a card to see all
// cards of its type.
class UILineupViewController final : public UI::UITabBarItemViewController<UILineupView> {
public:
    UILineupViewController(UILineupView& view, UIViewControllerFactory& screens,
                           const HubPageRequest<HubTab::LineUp>& request);

    void Present() override;
    void Dismiss() override;

private:
    void OnInventoryChanged();
    // Returns true if the player owns two characters and hasn't looked at the new one yet. A marker then shows them
    // where to find all characters.
    bool HasFirstNewCharacter() const;
    void ShowDeckName();
    void ShowCards();
    void ShowBadges();
    void ShowTabBadge();
    void ShowCardBadges();
    // Updates the badges when a promotion starts or ends.
    void CheckPromotion();

    void ChangeDeck(int32_t index);
    void OnItemClicked(Metagame::ItemType type);
    void PresentCards(Metagame::ItemType type);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    const std::unique_ptr<Metagame::PlayerClient> player;
    Platform::CoroutineUtil routines;
    const std::unique_ptr<Monitoring::IGameMonitor> monitor;
    bool areCardsOld = true;      // whether the view shows outdated cards
    bool isChangingDeck = false;  // whether the cards of the old deck are still leaving the screen
    bool showsPromotion = false;
    bool isOnShow = false;
    Platform::Subscription inventory, purse;
};

}  // namespace Marrowvale
