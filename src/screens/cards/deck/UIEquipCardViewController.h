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

// All cards of a type, those that the player does not own yet with the tour that brings them. A tap shows one of them
// large, where he equips it and makes it stronger. Buttons lead to the other types, of which some have no card on the
// page of his team.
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
    // The card beside the one that is shown, if he owns it.
    std::optional<size_t> FindNeighbour(int step) const;
    void ShowNeighbour(int step);
    void Compare();
    // The popup and what it has led to follow a promotion's beginning and end.
    void CheckPromotion();

    const EquipCardRequest::Steps steps;
    std::vector<Cell> cells;  // the plainest and the earliest first
    std::vector<Platform::Ref<UIEquipCardViewButton>> tabs;
    Platform::Ref<UIUpgradeCardViewController> popup;
    size_t opened = 0;  // the card that it shows
    bool isReduced = false;
    PriceWatch prices;
};

}  // namespace Marrowvale
