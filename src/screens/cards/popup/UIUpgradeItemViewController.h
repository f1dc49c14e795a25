#pragma once

#include "model/cards/attributes/UIItemAttributeData.h"
#include "model/cards/attributes/UIUpgradeAttributeData.h"
#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/cards/CardScreens.h"
#include "screens/cards/widgets/UIItemCardView.h"
#include "stage/ui/layout/GridLayout.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

// Shows an attribute that an upgrade has improved: first the old value, then the gain next to it, and finally the new
// value.
class UIUpgradeAttributeView final : public Platform::UiBehaviour {
public:
    void Setup(const Metagame::UIUpgradeAttributeData& strength);
    void Animate() { Object().Get<UIFxActionPlayer>()->Play(); }
    void ShowGain() { gainLabel->Object().SetActive(true); }
    void UpdateFinalNumber();

    FIELDS(image, nameLabel, valueLabel, gainLabel)

private:
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> nameLabel, valueLabel, gainLabel;
    std::string finalValue;
};

class UIUpgradeItemView final : public UI::CanvasView {
public:
    Platform::Ref<UIItemCardView> card;
    Platform::Ref<Platform::SceneObject> ground, maxLevelLabel;
    Platform::Ref<Platform::GridLayout> attributesHolder;
    Platform::Ref<Platform::Button> tap;
    Platform::Ref<UIFxActionPlayer> levelUp;  // played when the card reaches the next level
    // The templates for an attribute: the first is for a single column, and the narrow one is for two columns.
    const Platform::ViewTemplate *attribute = nullptr, *narrowAttribute = nullptr;
    float holdTime = 2.0f;  // in seconds; before this time, the first taps only skip the animation

    FIELDS_AFTER(CanvasView, card, ground, attributesHolder, maxLevelLabel, tap, levelUp, attribute, narrowAttribute,
                 holdTime)
};

// The screen that celebrates the upgrade of a card. It opens at once, without waiting for the back-end's reply.
class UIUpgradeItemViewController final : public UI::ViewControllerImplementation<UIUpgradeItemView> {
public:
    UIUpgradeItemViewController(UIUpgradeItemView& view, UIViewControllerFactory& screens, UpgradeItemRequest request);

    void Present() override;
    void Dismiss() override;
    void Back() override;

private:
    // The three lists contain the same attributes: before the upgrade, after it, and at the highest level.
    void SetupAttributes(const Metagame::AttributeList& before, const Metagame::AttributeList& after,
                         const Metagame::AttributeList& maximum);
    void StartAnimations();
    void OnClick();

    const UpgradeItemRequest request;
    bool reachesMaxLevel = false;
    std::vector<Platform::Ref<UIUpgradeAttributeView>> rows;
    Platform::TweenSequence sequence;
    float presentedAt = 0.0f;
    bool hasEnded = false;
};

}  // namespace Marrowvale
