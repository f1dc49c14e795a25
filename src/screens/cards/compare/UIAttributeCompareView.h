#pragma once

#include "model/cards/attributes/UIItemAttributeData.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// One strength of two cards or players, with bars that grow outwards. Only the stronger side has colour. A tap on a
// side explains the strength.
class UIAttributeCompareView final : public Platform::UiBehaviour {
public:
    using Attribute = Metagame::UIItemAttributeData;
    struct Side {
        Attribute current, maximum;
    };

    // For whole teams, whose bars are fuller the faster their last match was.
    void SetSlowdownFactor(float factor) { slowdownFactor = factor; }
    void Setup(Side left, Side right, Platform::SceneObject& tooltipLayer);
    // What both are at their highest level, while a player holds the button for it.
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
