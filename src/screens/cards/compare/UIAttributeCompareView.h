#pragma once

#include "model/cards/attributes/UIItemAttributeData.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// Compares an attribute of two cards or two players, with a bar for each side. Only the bar of the better side is
// coloured. A tap on a side opens a tooltip that explains the attribute.
class UIAttributeCompareView final : public Platform::UiBehaviour {
public:
    using Attribute = Metagame::UIItemAttributeData;
    struct Side {
        Attribute current, maximum;
    };

    // Call this before Setup() if the two sides are whole decks instead of single cards. The lengths of the bars then
    // depend on `factor`, which is the slowdown factor of the player's latest match.
    void SetSlowdownFactor(float factor) { slowdownFactor = factor; }
    void Setup(Side left, Side right, Platform::SceneObject& tooltipLayer);
    // Switches between the cards' current values and the values that they would have at their highest level.
    void SetMaxStatsVisible(bool visible);

    FIELDS(image, nameLabel, leftLabel, rightLabel, leftBar, rightBar, left, right, leftColor, rightColor, weakColor,
           strongText, weakText)

private:
    float Share(const Attribute& shown) const;
    void Show(const Attribute& shownLeft, const Attribute& shownRight);

    Platform::Ref<Platform::Picture> image, leftBar, rightBar;
    Platform::Ref<Platform::Text> nameLabel, leftLabel, rightLabel;
    Platform::Ref<Platform::Button> left, right;
    Platform::Color leftColor, rightColor, weakColor, strongText, weakText;
    float slowdownFactor = 0.0f;
    std::vector<Side> sides;
    std::vector<Platform::Subscription> clicks;
};

}  // namespace Marrowvale
