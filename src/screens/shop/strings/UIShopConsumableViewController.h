#pragma once

#include "screens/shop/strings/StringBadges.h"
#include "screens/shop/strings/StringPurchase.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/RegularView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

// The cell of a racket string. It shows the price of a pack and how many copies the player has.
class UIShopConsumableViewCell final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> nameLabel, amountLabel, priceLabel, quantityLabel;
    Platform::Ref<Platform::Button> cardButton;
    StringBadges badges;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    void SetupShopCell(const ScreenServices& services, const UIShopConsumableInfo& info);
    void SetupCallback(const std::function<void()>& callback);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("image", self.image);
        visit("nameLabel", self.nameLabel);
        visit("amountLabel", self.amountLabel);
        visit("priceLabel", self.priceLabel);
        visit("quantityLabel", self.quantityLabel);
        visit("cardButton", self.cardButton);
        StringBadges::Describe(self.badges, visit);
        visit("transitionEnter", self.transitionEnter);
    }

private:
    Platform::Subscription taps[2];
};

class UIShopConsumablesView final : public UI::RegularView {
public:
    std::vector<const Platform::ViewTemplate*> consumableCellTemplate;  // one for each colour, used in turn

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        self.consumableCellTemplate.resize(4);
        visit("plain", self.consumableCellTemplate[0]);
        visit("teal", self.consumableCellTemplate[1]);
        visit("violet", self.consumableCellTemplate[2]);
        visit("orange", self.consumableCellTemplate[3]);
    }
};

// The section of the shop that sells racket strings. The rookie string is for sale only while the player has hardly any
// copies of it.
class UIShopConsumableViewController final : public UI::ViewControllerImplementation<UIShopConsumablesView> {
public:
    using ConsumableClicked = std::function<void(const UIShopConsumableInfo& string)>;

    UIShopConsumableViewController(UIShopConsumablesView& view, const ScreenServices& services,
                                   ConsumableClicked onClicked);

    void Present() override;
    void Dismiss() override { inventory.End(); }

    void UpdateCells();

private:
    std::vector<UIShopConsumableInfo> GetCellsInfo() const;
    bool ShouldDisplayRookieString() const;
    void SetupCells(const std::vector<UIShopConsumableInfo>& strings);

    const ScreenServices& services;
    const ConsumableClicked onClicked;
    struct Cell {
        std::string stringId;
        Platform::Ref<UIShopConsumableViewCell> view;
    };
    std::vector<Cell> cells;
    Platform::Subscription inventory;
};

}  // namespace Marrowvale
