#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "ui/widgets/UITooltipView.h"

// Explains an attribute of a player or a card beside the place where it was tapped.
class UITooltipAttributeView final : public UITooltipView {
public:
    using Icon = std::shared_ptr<const Platform::Sprite>;

    void Setup(const Icon& icon, const std::string& name, const std::string& description);
    // For what stands at the left, so that the bubble reaches to the right of it.
    void SetupLeft(const Icon& icon, const std::string& name, const std::string& description);
    // For what stands at the right: the second pointer shows there.
    void SetupRightSecond(const Icon& icon, const std::string& name, const std::string& description);
    void SetupBottom(const Icon& icon, const std::string& name, const std::string& description);
    // Another text, which stays until it is hidden.
    void SetupRight(const std::string& text);

    FIELDS_AFTER(UITooltipView, rectTooltip, rectTriangle, rectTriangleRight, imgAttribute, lblAttribute)

private:
    void Explain(const Icon& icon, const std::string& name, const std::string& description);
    // Aside of there, if it would stick out of the window.
    void Place(Platform::Vector2 bubble, Platform::Vector2 pointer);

    Platform::Ref<Platform::RectTransform> rectTooltip, rectTriangle, rectTriangleRight;
    Platform::Ref<Platform::Picture> imgAttribute;
    Platform::Ref<Platform::Text> lblAttribute;
};
