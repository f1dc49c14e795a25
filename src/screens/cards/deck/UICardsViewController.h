#pragma once

#include "metagame/clients/account/PlayerClient.h"
#include "model/cards/ItemTypes.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/cards/deck/UICardsView.h"
#include "ui/popup/PopupViewController.h"

namespace Marrowvale {

class UIMainHubViewController;

// The base of the screens with all cards of a kind. It covers the hub, which need not be drawn meanwhile.
class UICardsViewController : public UI::PopupViewController<UICardsView> {
public:
    void Present() final;
    void Dismiss() final;
    void Back() final;

protected:
    UICardsViewController(UICardsView& view, UIViewControllerFactory& screens, UIMainHubViewController& hub,
                          Metagame::ItemType type, const std::string& titleKey);

    // Whenever the player's cards change.
    virtual void ShowCards() = 0;
    void Refresh();
    // Puts a card into the deck that the player plays with.
    void Equip(const std::string& itemId, const std::string& location);
    // Who has looked at a card knows it, and nothing tells of it as new any more.
    void MarkAsSeen(const std::string& itemId);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    Metagame::ItemType type;
    const std::unique_ptr<Metagame::PlayerClient> player;

private:
    Platform::Subscription inventory;
};

}  // namespace Marrowvale
