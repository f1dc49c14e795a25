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

    // Scales the bars by the slowdown factor of the player's last match. Call this only to compare whole teams, not to
    // compare two cards.
    void SetSlowdownFactor(float factor) { slowdownFactor = factor; }
    void Setup(Side left, Side right, Platform::SceneObject& tooltipLayer);
    // Shows the values at the highest level, or the current values again. Called with true while the player holds a
    // button down.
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
