#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "ui/widgets/UITooltipView.h"

// A tooltip that explains an attribute of a player or a card. It appears next to the element that the player has
// tapped.
class UITooltipAttributeView final : public UITooltipView {
public:
    using Icon = std::shared_ptr<const Platform::Sprite>;

    void Setup(const Icon& icon, const std::string& name, const std::string& description);
    // Use this if the tapped element is on the left. The tooltip's bubble extends to the right.
    void SetupLeft(const Icon& icon, const std::string& name, const std::string& description);
    // Use this if the tapped element is on the right. The tooltip's bubble extends to the left, and its arrow is on the
    // bubble's right side.
    void SetupRightSecond(const Icon& icon, const std::string& name, const std::string& description);
    void SetupBottom(const Icon& icon, const std::string& name, const std::string& description);
    // Changes only the text. After that, the tooltip stays visible until Hide() is called.
    void SetupRight(const std::string& text);

    FIELDS_AFTER(UITooltipView, rectTooltip, rectTriangle, rectTriangleRight, imgAttribute, lblAttribute)

private:
    void Explain(const Icon& icon, const std::string& name, const std::string& description);
    // Positions the bubble and the arrow that points at the tapped element. If the bubble would extend beyond the
    // canvas, it's moved sideways.
    void Place(Platform::Vector2 bubble, Platform::Vector2 pointer);

    Platform::Ref<Platform::RectTransform> rectTooltip, rectTriangle, rectTriangleRight;
    Platform::Ref<Platform::Picture> imgAttribute;
    Platform::Ref<Platform::Text> lblAttribute;
};
