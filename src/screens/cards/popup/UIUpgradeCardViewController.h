#pragma once

#include "platform/data/Fields.h"
#include "screens/cards/CardScreens.h"
#include "screens/cards/widgets/UIItemCardView.h"
#include "screens/cards/widgets/UIUpgradeableAttributeView.h"
#include "screens/cards/widgets/UpgradeOffer.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"
#include "ui/widgets/UIAnimatedButton.h"

namespace Marrowvale {

class UIUpgradeCardView final : public UI::CanvasView {
public:
    using Part = Platform::Ref<Platform::SceneObject>;
    using Label = Platform::Ref<Platform::Text>;
    using Button = Platform::Ref<Platform::Button>;

    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<UIItemCardView> card;
    Part rays, attributesHolder, tooltipLayer;
    const Platform::ViewTemplate* attribute = nullptr;
    Button upgradeButton, maxLevelButton, equipButton, compareButton, infoButton, leftButton, rightButton, close;
    Part equippedMark, actions, copies;
    Platform::Ref<Platform::Slider> copiesBar;
    Label holdLabel, copiesLabel;
    Platform::Ref<UIAnimatedButton> holdButton;

    FIELDS_AFTER(CanvasView, transitionEnter, card, rays, attributesHolder, tooltipLayer, attribute, upgradeButton,
                 maxLevelButton, equipButton, compareButton, infoButton, leftButton, rightButton, close, equippedMark,
                 actions, holdLabel, holdButton, copies, copiesBar, copiesLabel)
};

// Everything that the popup shows about a card.
struct CardPopupData {
    ItemCardData card;
    int32_t maxLevel = 0;  // as displayed to players; internally, levels start at 0
    int32_t copiesOwned = 0, copiesForUpgrade = 0;
    UpgradeOffer upgrade;
    bool isNew = false, isEquipped = false;
    bool isOwned = true;
    std::string wayToGet = {};  // how to get the card, if the player doesn't own it
    bool hasNeighbours = false;
    bool leadsLeft = false, leadsRight = false;  // whether the left and right buttons are enabled
};

// The popup with a large card, its attributes, and buttons to upgrade, equip and compare the card. The screen that
// opens the popup must fill it, update it when something changes, and handle its buttons.
class UIUpgradeCardViewController final : public UI::PopupViewController<UIUpgradeCardView> {
public:
    struct Callbacks {
        std::function<void()> onClose;  // called when the popup has closed
        std::function<void()> onUpgrade, onEquip, onLeft, onRight, onCompare;
    };

    explicit UIUpgradeCardViewController(UIUpgradeCardView& view);

    void SetCallbacks(Callbacks newCallbacks) { callbacks = std::move(newCallbacks); }
    void SetupCard(const CardPopupData& data);
    // Shows a card without any buttons.
    void SetupInfoOnlyCard(const ItemCardData& card, int32_t maxLevel);
    // The three lists contain the same attributes: at the current level, at the next level, and at the highest level.
    void SetupAttributes(const Metagame::AttributeList& current, const Metagame::AttributeList& upgraded,
                         const Metagame::AttributeList& maximum);
    void UpdateEquippedState(bool isEquipped);
    void LockCompareButton() { TView().compareButton->SetInteractable(false); }

    void Back() override;

private:
    void ShowCard(int32_t maxLevel, const ItemCardData& card);
    void ShowMaximum(bool shown);
    void ShowInfo();
    void Press(const std::function<void()>& action);

    Callbacks callbacks;
    bool isOwned = true;
    bool isMaxLevel = false;
    std::vector<Platform::Ref<UIUpgradeableAttributeView>> rows;
    Platform::Ref<UITooltipAttributeView> info;
};

}  // namespace Marrowvale
