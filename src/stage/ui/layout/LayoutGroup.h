#pragma once

#include "stage/ui/layout/Layout.h"
#include "stage/ui/layout/Padding.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

// The base class of layouts that arrange their children. A subclass calculates the group's size in Measure and reports
// it with SetMeasuredSizes. Then it places the children in SetLayout.
class LayoutGroup : public UiBehaviour, public ILayoutElement, public ILayoutController {
public:
    const Padding& GetPadding() const { return padding; }
    void SetPadding(const Padding& value);
    Vector2 Spacing() const { return spacing; }
    void SetSpacing(Vector2 value);
    // The position of the children if they don't fill the group: (0, 0) is the top left, and (1, 1) is the bottom
    // right.
    Vector2 Alignment() const { return alignment; }
    void SetAlignment(Vector2 value);

    float MinSize(Axis axis) const override { return Along(min, axis); }
    float PreferredSize(Axis axis) const override { return Along(preferred, axis); }
    float FlexibleSize(Axis axis) const override { return Along(flexible, axis); }

    void CalculateLayoutInput(Axis axis) override;
    void OnResized() override { Layout::MarkResized(GetRect()); }

protected:
    // Collects the children that this group arranges. Subclasses can change their order.
    virtual void CollectChildren(std::vector<RectTransform*>& found) const;
    virtual void Measure(Axis axis) = 0;

    const std::vector<RectTransform*>& LaidOut() const { return laidOut; }
    void SetMeasuredSizes(Axis axis, float minimum, float wanted, float shares);
    // Returns the distance from the group's left or top edge to the first child. `length` is the total length of all
    // children.
    float StartOffset(Axis axis, float length) const;
    float InnerSize(Axis axis) const { return Along(GetRect().Size(), axis) - padding.Both(axis); }

private:
    Padding padding;
    Vector2 spacing, alignment;
    Vector2 min{-1.0f, -1.0f}, preferred{-1.0f, -1.0f}, flexible{-1.0f, -1.0f};
    std::vector<RectTransform*> laidOut;
};

}  // namespace Platform
