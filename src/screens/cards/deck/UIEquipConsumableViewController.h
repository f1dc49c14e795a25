#pragma once

#include "screens/cards/deck/DeckScreens.h"
#include "screens/cards/deck/UICardsViewController.h"

namespace Marrowvale {

class UIConsumableCardView;

// The strings that the player has or can buy more of. A tap shows one of them large, where he buys and equips it.
class UIEquipConsumableViewController final : public UICardsViewController {
public:
    UIEquipConsumableViewController(UICardsView& view, UIViewControllerFactory& screens,
                                    const EquipConsumableRequest& request);

private:
    // Those that he has had once, and has now, plays with or can buy.
    std::vector<std::string> Listed() const;
    void ShowCards() override;
    void OpenCard(const std::string& id);

    std::vector<std::pair<std::string, Platform::Ref<UIConsumableCardView>>> cards;  // by the ids of the strings
};

}  // namespace Marrowvale
