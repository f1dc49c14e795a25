#pragma once

#include "stage/ui/layout/Layout.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

// Says how much room its object takes in a layout, whatever its contents would like. Negative sizes say nothing.
class LayoutElement final : public UiBehaviour, public ILayoutElement {
public:
    Vector2 Min() const { return min; }
    Vector2 Preferred() const { return preferred; }
    Vector2 Flexible() const { return flexible; }
    void SetMin(Vector2 size) { Set(min, size); }
    void SetPreferred(Vector2 size) { Set(preferred, size); }
    void SetFlexible(Vector2 shares) { Set(flexible, shares); }
    // Exactly this size, or whatever the contents like for what is negative.
    void SetFixed(Vector2 size);

    // The object stays where it is put; layout groups pass it over.
    bool IgnoresLayout() const { return ignored; }
    void SetIgnoresLayout(bool value);

    float MinSize(Axis axis) const override { return Along(min, axis); }
    float PreferredSize(Axis axis) const override { return Along(preferred, axis); }
    float FlexibleSize(Axis axis) const override { return Along(flexible, axis); }
    int LayoutPriority() const override { return 1; }

private:
    void Set(Vector2& field, Vector2 value);

    Vector2 min{-1.0f, -1.0f}, preferred{-1.0f, -1.0f}, flexible{-1.0f, -1.0f};
    bool ignored = false;
};

}  // namespace Platform
