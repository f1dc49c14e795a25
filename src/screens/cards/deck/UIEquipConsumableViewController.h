#pragma once

#include "screens/cards/deck/DeckScreens.h"
#include "screens/cards/deck/UICardsViewController.h"

namespace Marrowvale {

class UIConsumableCardView;

// The screen with the player's racket strings. A tap on a string opens a popup, where the player can equip the string
// and buy more of it.
class UIEquipConsumableViewController final : public UICardsViewController {
public:
    UIEquipConsumableViewController(UICardsView& view, UIViewControllerFactory& screens,
                                    const EquipConsumableRequest& request);

private:
    // Returns the ids of the racket strings to show. Leaves out strings that the player has never had, and strings that
    // have run out unless they are equipped or for sale.
    std::vector<std::string> Listed() const;
    void ShowCards() override;
    void OpenCard(const std::string& id);

    // The id of each racket string, and the card that shows it.
    std::vector<std::pair<std::string, Platform::Ref<UIConsumableCardView>>> cards;
};

}  // namespace Marrowvale
