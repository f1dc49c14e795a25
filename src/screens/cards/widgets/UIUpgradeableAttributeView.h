#pragma once

#include "screens/cards/AttributeTooltip.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/Slider.h"

namespace Marrowvale {

// Shows an attribute of a card, and how much an upgrade adds to it. A tap opens an explanation of the attribute.
class UIUpgradeableAttributeView final : public Platform::UiBehaviour {
public:
    using Attribute = Metagame::UIItemAttributeData;

    // Shows the current value. The maximum is only visible after SetMaxStatsVisible(true).
    void SetupAttribute(const Attribute& current, const Attribute& maximum);
    void SetupAttribute(const Attribute& current) { SetupAttribute(current, current); }
    // Shows the current value, and how much an upgrade changes it.
    void SetupAttributeWithComparison(const Attribute& current, const Attribute& upgraded, const Attribute& maximum);
    // Shows how much an outfit adds to the attribute. Shows nothing if `value` is empty.
    void SetupSkinAttribute(const std::string& value);
    // Sets how full the bars are, from 0 to 1. Without this call, they show the value relative to the attribute's
    // maximum.
    void SetFill(float share) { SetBars(share, share); }

    // Shows or hides the column for the number that an upgrade adds. Use the same setting for all rows of a list, so
    // that their values are aligned.
    void SetShowsGain(bool shows) {
        if (improvementLabel) improvementLabel->Object().SetActive(shows);
    }

    // Switches between the current value and the value that the card would have at its highest level.
    void SetMaxStatsVisible(bool visible);

    // Opens a tooltip when the player taps this view. The tooltip becomes a child of `layer`, and `placement` decides
    // on which side of the view it appears.
    void SetupTooltip(Platform::SceneObject& layer, TooltipPlacement placement = &UITooltipAttributeView::SetupLeft);

    void OnCreated() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("image", self.image);
        visit("nameLabel", self.nameLabel);
        visit("valueLabel", self.valueLabel);
        visit("improvementLabel", self.improvementLabel, Platform::MayBeMissing);
        visit("bar", self.bar, Platform::MayBeMissing);
        visit("improvementBar", self.improvementBar, Platform::MayBeMissing);
        visit("gainColor", self.gainColor);
        visit("lossColor", self.lossColor);
    }

private:
    void ShowCurrent();
    void SetBars(float value, float improvement);
    void SetImprovement(const std::string& text);

    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> nameLabel, valueLabel, improvementLabel;
    Platform::Ref<Platform::Slider> bar, improvementBar;  // improvementBar is behind bar, so only its end is visible
    Platform::Color gainColor{0.043f, 0.478f, 0.294f}, lossColor{0.859f, 0.184f, 0.278f};
    std::vector<Attribute> shown;  // the attribute now, after an upgrade, and at the highest level
    Platform::Ref<Platform::SceneObject> tooltipLayer;
    TooltipPlacement tooltipPlacement = nullptr;
    Platform::Subscription clicks;
};

}  // namespace Marrowvale
