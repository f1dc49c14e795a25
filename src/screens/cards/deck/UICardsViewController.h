#pragma once

#include "metagame/clients/account/PlayerClient.h"
#include "model/cards/ItemTypes.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/cards/deck/UICardsView.h"
#include "ui/popup/PopupViewController.h"

namespace Marrowvale {

class UIMainHubViewController;

// The base class of the screens that show all cards of a type. Such a screen covers the hub, so the hub isn't drawn
// while the screen is open.
class UICardsViewController : public UI::PopupViewController<UICardsView> {
public:
    void Present() final;
    void Dismiss() final;
    void Back() final;

protected:
    UICardsViewController(UICardsView& view, UIViewControllerFactory& screens, UIMainHubViewController& hub,
                          Metagame::ItemType type, const std::string& titleKey);

    // Updates the cards on the screen. Called whenever the player's cards change.
    virtual void ShowCards() = 0;
    void Refresh();
    // Equips a card in the active deck.
    void Equip(const std::string& itemId, const std::string& location);
    // Records that the player has looked at a card, so that the card no longer counts as new.
    void MarkAsSeen(const std::string& itemId);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    Metagame::ItemType type;
    const std::unique_ptr<Metagame::PlayerClient> player;

private:
    Platform::Subscription inventory;
};

}  // namespace Marrowvale
