#pragma once

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"
#include "stage/ui/drawing/RawPicture.h"
#include "stage/ui/layout/GridLayout.h"
#include "stage/ui/layout/LayoutElement.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"

// Small behaviours that make content fit into the space that a layout gives it.

// Scales each child so that it fills this element.
class UIContentSizeScaler final : public Platform::UiBehaviour {
public:
    bool preserveAspectRatio = false;

    void OnEnabled() override;
    void OnResized() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("whole", self.preserveAspectRatio);
    }
};

// Resizes this element to its preferred size, but not beyond the space between its anchors. If its minimum size needs
// more space than that, the minimum size wins.
class UIFlexContentSizeFitter final : public Platform::UiBehaviour, public Platform::ILayoutController {
public:
    bool enableHorizontalFit = false, enableVerticalFit = false;
    Platform::Vector2 padding;

    void SetLayout(Platform::Axis axis) override;
    bool ArrangesChildren() const override { return false; }
    void OnResized() override { Platform::Layout::MarkResized(GetRect()); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("fitWidth", self.enableHorizontalFit);
        visit("fitHeight", self.enableVerticalFit);
        visit("margin", self.padding);
    }
};

// Keeps the preferred size in the object's LayoutElement close to the object's actual size. If the two sizes differ by
// more than the tolerance, the preferred size becomes the actual size plus the tolerance.
class UILayoutElementDynamicConstrainer final : public Platform::UiBehaviour {
public:
    Platform::Vector2 tolerance;

    void OnCreated() override;
    void OnResized() override;

    FIELDS(tolerance)
};

// Crops a texture to the proportions of this element, so that the picture isn't stretched.
class UIRawImagePreserveAspectRatio final : public Platform::UiBehaviour {
public:
    enum class AspectMode { None, WidthControlsHeight, HeightControlsWidth, FitInParent };
    AspectMode aspectMode = AspectMode::FitInParent;
    float zoomFactor = 1.0f;

    void OnEnabled() override;
    void OnResized() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("mode", self.aspectMode);
        visit("zoom", self.zoomFactor);
    }
};

// Centres the target horizontally as soon as it extends beyond the left or right side of `bounds`. After that, the
// target stays centred, even if it becomes smaller again.
class UIRectTransformCentralizer final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::RectTransform> bounds, target;

    void OnFrame() override;

    FIELDS(bounds, target)

private:
    bool overflew = false;
};

// A grid that arranges its children in reverse order.
class UIInverseGridLayoutGroup final : public Platform::GridLayout {
protected:
    void CollectChildren(std::vector<Platform::RectTransform*>& found) const override;
};

// Draws a text at targetFontSize instead of its own font size, unless the text had to become even smaller to fit its
// element. Languages with wide letters use smaller fonts; see Framework::fontScale.
class UITextMeshScaler final : public Platform::UiBehaviour,
                               public Platform::IMeshModifier,
                               public Platform::ILayoutElement {
public:
    float targetFontSize = 40.0f;

    void ModifyMesh(Platform::UiMesh& mesh) override;
    bool ChangesShape() const override { return true; }
    void CalculateLayoutInput(Platform::Axis axis) override;
    float MinSize(Platform::Axis axis) const override { return Along(preferred, axis); }
    float PreferredSize(Platform::Axis axis) const override { return Along(preferred, axis); }
    int LayoutPriority() const override { return 1; }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("targetFont", self.targetFontSize);
    }

private:
    float Scale() const;

    Platform::Vector2 preferred{-1.0f, -1.0f};
};

// Limits the size of a text element. If the element exceeds the limit, the text gets a smaller font.
class UITextSizeConstrainer final : public Platform::UiBehaviour {
public:
    Platform::Vector2 maxSize{Platform::Mathf::Infinity, Platform::Mathf::Infinity};
    float minFontSize = 20.0f, maxFontSize = 40.0f;

    void OnResized() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("largest", self.maxSize);
        visit("smallestFont", self.minFontSize);
        visit("largestFont", self.maxFontSize);
    }
};

template <>
struct Platform::Json::EnumNames<UIRawImagePreserveAspectRatio::AspectMode> {
    using Mode = UIRawImagePreserveAspectRatio::AspectMode;
    static constexpr std::pair<const char*, Mode> Names[] = {{"None", Mode::None},
                                                             {"WidthControlsHeight", Mode::WidthControlsHeight},
                                                             {"HeightControlsWidth", Mode::HeightControlsWidth},
                                                             {"FitInParent", Mode::FitInParent}};
};
