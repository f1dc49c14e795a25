#pragma once

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"
#include "stage/ui/drawing/RawPicture.h"
#include "stage/ui/layout/GridLayout.h"
#include "stage/ui/layout/LayoutElement.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"

// Small behaviours that fit contents into the room that a layout gives them.

// Scales every child so that it fills this rectangle.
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

// Makes its rectangle as large as its contents like, but not larger than the room between its anchors, and not smaller
// than the contents need.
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

// Tells a layout that an element likes the size that it has, once that has changed by more than the tolerance.
class UILayoutElementDynamicConstrainer final : public Platform::UiBehaviour {
public:
    Platform::Vector2 tolerance;

    void OnCreated() override;
    void OnResized() override;

    FIELDS(tolerance)
};

// Shows the part of a texture that fits its rectangle without stretching the picture.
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

// Centres a target between the sides of its bounds for good once it has grown beyond them.
class UIRectTransformCentralizer final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::RectTransform> bounds, target;

    void OnFrame() override;

    FIELDS(bounds, target)

private:
    bool overflew = false;
};

// A grid whose last child comes first.
class UIInverseGridLayoutGroup final : public Platform::GridLayout {
protected:
    void CollectChildren(std::vector<Platform::RectTransform*>& found) const override;
};

// Draws a text at a font size of its own, whatever the text's is, and never larger than it was fitted. Languages with
// wide letters have theirs reduced further: see Framework::fontScale.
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

// Keeps a text within a width or a height: beyond that it shrinks.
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
