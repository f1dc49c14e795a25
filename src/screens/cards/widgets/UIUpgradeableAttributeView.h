#pragma once

#include "screens/cards/AttributeTooltip.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/Slider.h"

namespace Marrowvale {

// One strength of a card, with what an upgrade adds to it. A tap explains it.
class UIUpgradeableAttributeView final : public Platform::UiBehaviour {
public:
    using Attribute = Metagame::UIItemAttributeData;

    // As it is, and what it can become.
    void SetupAttribute(const Attribute& current, const Attribute& maximum);
    void SetupAttribute(const Attribute& current) { SetupAttribute(current, current); }
    // The same where the upgrade changes nothing.
    void SetupAttributeWithComparison(const Attribute& current, const Attribute& upgraded, const Attribute& maximum);
    // What an outfit adds; nothing hides it.
    void SetupSkinAttribute(const std::string& value);
    // For bars that are full at another value than the strength's own highest one.
    void SetFill(float share) { SetBars(share, share); }

    // Whether there is room for what upgrades add, so that rows below each other are alike.
    void SetShowsGain(bool shows) {
        if (improvementLabel) improvementLabel->Object().SetActive(shows);
    }

    // While a player holds the button for the highest level.
    void SetMaxStatsVisible(bool visible);

    // Where the explanation lies, and on which side of the row.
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
    Platform::Ref<Platform::Slider> bar, improvementBar;  // the second one lies behind the first
    Platform::Color gainColor{0.043f, 0.478f, 0.294f}, lossColor{0.859f, 0.184f, 0.278f};
    std::vector<Attribute> shown;  // now, after an upgrade, at the highest level
    Platform::Ref<Platform::SceneObject> tooltipLayer;
    TooltipPlacement tooltipPlacement = nullptr;
    Platform::Subscription clicks;
};

}  // namespace Marrowvale
