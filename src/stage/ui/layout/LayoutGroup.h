#pragma once

#include "stage/ui/layout/Layout.h"
#include "stage/ui/layout/Padding.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

// The base of what lays out its children. A derived class measures them, tells the result with SetInput, and puts
// each child in its place.
class LayoutGroup : public UiBehaviour, public ILayoutElement, public ILayoutController {
public:
    const Padding& GetPadding() const { return padding; }
    void SetPadding(const Padding& value);
    Vector2 Spacing() const { return spacing; }
    void SetSpacing(Vector2 value);
    // Where the children gather when they do not fill the room: 0 is left and up, 1 right and down.
    Vector2 Alignment() const { return alignment; }
    void SetAlignment(Vector2 value);

    float MinSize(Axis axis) const override { return Along(min, axis); }
    float PreferredSize(Axis axis) const override { return Along(preferred, axis); }
    float FlexibleSize(Axis axis) const override { return Along(flexible, axis); }

    void CalculateLayoutInput(Axis axis) override;
    void OnResized() override { Layout::MarkResized(GetRect()); }

protected:
    // The children that take part. A derived class may gather them in another order.
    virtual void CollectChildren(std::vector<RectTransform*>& found) const;
    virtual void Measure(Axis axis) = 0;

    const std::vector<RectTransform*>& LaidOut() const { return laidOut; }
    void SetInput(Axis axis, float minimum, float wanted, float shares);
    // The distance from the left or upper edge at which children of this length in all begin.
    float StartOffset(Axis axis, float length) const;
    float InnerSize(Axis axis) const { return Along(GetRect().Size(), axis) - padding.Both(axis); }

private:
    Padding padding;
    Vector2 spacing, alignment;
    Vector2 min{-1.0f, -1.0f}, preferred{-1.0f, -1.0f}, flexible{-1.0f, -1.0f};
    std::vector<RectTransform*> laidOut;
};

}  // namespace Platform
