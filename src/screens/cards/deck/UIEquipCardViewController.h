#pragma once

#include <optional>

#include "screens/cards/deck/DeckScreens.h"
#include "screens/cards/deck/UICardsViewController.h"
#include "screens/hub/ISelling.h"
#include "screens/shop/promotions/PriceWatch.h"

namespace Metagame {
class ItemConfig;
}

namespace Marrowvale {

class UIEquipCardViewButton;
class UIItemCardView;
class UIUpgradeCardViewController;

// Shows all cards of a type. Cards that the player doesn't own show the arena that unlocks them. A tap opens a card,
// where the player can equip and upgrade it. Tabs lead to the other types, including those that the page of the
// player's team doesn't show.
class UIEquipCardViewController final : public UICardsViewController, public ISelling {
public:
    UIEquipCardViewController(UICardsView& view, UIViewControllerFactory& screens, const EquipCardRequest& request);

    void CloseCardInfoViewIfAlive();

private:
    struct Cell {
        const Metagame::ItemConfig& item;
        Platform::Ref<UIItemCardView> card;
    };
    int32_t TourOf(const Metagame::ItemConfig& item) const;
    void CreateTabs();
    void CreateCards();
    void ShowType(Metagame::ItemType newType);
    void ShowTabs();
    void ShowCards() override;
    void ShowCard(size_t index);

    void OpenCard(size_t index);
    void FillPopup();
    // Returns the index of the next or previous card, if the player owns it.
    std::optional<size_t> FindNeighbour(int step) const;
    void ShowNeighbour(int step);
    void Compare();
    // Updates the popup when a promotion starts or ends, and closes offers that show an old price.
    void CheckPromotion();

    const EquipCardRequest::Steps steps;
    std::vector<Cell> cells;  // sorted by rarity, then by tour
    std::vector<Platform::Ref<UIEquipCardViewButton>> tabs;
    Platform::Ref<UIUpgradeCardViewController> popup;
    size_t opened = 0;  // the index of the card in the popup
    bool isReduced = false;
    PriceWatch prices;
};

}  // namespace Marrowvale
