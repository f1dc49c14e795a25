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

// The screen with all cards of a type. Cards that the player doesn't own show which arena unlocks them. A tap on a card
// opens a popup, where the player can equip and upgrade the card. Tabs lead to the cards of other types.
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
    // Returns the index of the next card if `step` is 1, or of the previous card if it's -1. Returns nothing if there
    // is no such card, or if the player doesn't own it.
    std::optional<size_t> FindNeighbour(int step) const;
    void ShowNeighbour(int step);
    void Compare();
    // Updates the popup when a promotion starts or ends. Also closes an open offer of coins or gems for the upgrade,
    // because the offer was made for the old price.
    void CheckPromotion();

    const EquipCardRequest::Steps steps;
    std::vector<Cell> cells;  // sorted by rarity, then by the arena that unlocks them
    std::vector<Platform::Ref<UIEquipCardViewButton>> tabs;
    Platform::Ref<UIUpgradeCardViewController> popup;
    size_t opened = 0;  // the index of the card in the popup
    bool isReduced = false;
    PriceWatch prices;
};

}  // namespace Marrowvale
