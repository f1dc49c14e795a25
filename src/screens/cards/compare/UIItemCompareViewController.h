#pragma once

#include "screens/UIViewControllerFactory.h"
#include "screens/cards/CardScreens.h"
#include "screens/cards/compare/UIAttributeCompareView.h"
#include "screens/cards/widgets/UIItemCardView.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"
#include "ui/widgets/UIAnimatedButton.h"

namespace Marrowvale {

class UIItemCompareView final : public UI::CanvasView {
public:
    Platform::Ref<UIItemCardView> itemEquipped, itemSelected;
    Platform::Ref<Platform::Text> equippedDescription, selectedDescription;
    Platform::Ref<Platform::SceneObject> rows, tooltipLayer;
    const Platform::ViewTemplate* row = nullptr;
    Platform::Ref<UIAnimatedButton> holdButton;
    Platform::Ref<Platform::Button> close;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, itemEquipped, itemSelected, equippedDescription, selectedDescription, rows, tooltipLayer,
                 row, holdButton, close, transitionEnter)
};

// Compares two cards of the same type, or two characters.
class UIItemCompareViewController final : public UI::PopupViewController<UIItemCompareView> {
public:
    UIItemCompareViewController(UIItemCompareView& view, UIViewControllerFactory& screens,
                                const ItemCompareRequest& request);

private:
    struct Item {
        ItemCardData now, atMaximum;
        Metagame::AttributeList current, maximum;
        std::string description;
    };
    static Item Read(const ScreenServices& services, const std::string& id, int32_t level);
    void ShowLevels(bool atMaximum);
    void AddRows();

    const Item equipped, selected;
    std::vector<Platform::Ref<UIAttributeCompareView>> rows;
};

}  // namespace Marrowvale
