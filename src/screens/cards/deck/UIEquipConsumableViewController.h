#pragma once

#include "screens/cards/deck/DeckScreens.h"
#include "screens/cards/deck/UICardsViewController.h"

namespace Marrowvale {

class UIConsumableCardView;

// Shows the racket strings that the player has or can buy more of. A tap opens a string, where the player can buy and
// equip it.
class UIEquipConsumableViewController final : public UICardsViewController {
public:
    UIEquipConsumableViewController(UICardsView& view, UIViewControllerFactory& screens,
                                    const EquipConsumableRequest& request);

private:
    // Leaves out strings that the player has never had, and those that have run out, unless they are equipped or for
    // sale.
    std::vector<std::string> Listed() const;
    void ShowCards() override;
    void OpenCard(const std::string& id);

    std::vector<std::pair<std::string, Platform::Ref<UIConsumableCardView>>> cards;  // string ids and their cards
};

}  // namespace Marrowvale
