#pragma once

#include "stage/ui/layout/Layout.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

// Sets how much space its object gets in a layout. If a size is negative, it depends on the object's contents.
class LayoutElement final : public UiBehaviour, public ILayoutElement {
public:
    Vector2 Min() const { return min; }
    Vector2 Preferred() const { return preferred; }
    Vector2 Flexible() const { return flexible; }
    void SetMin(Vector2 size) { Set(min, size); }
    void SetPreferred(Vector2 size) { Set(preferred, size); }
    void SetFlexible(Vector2 shares) { Set(flexible, shares); }
    // Gives the object exactly this size in a layout. If the width or the height is negative, it depends on the
    // contents.
    void SetFixed(Vector2 size);

    // If true, layout groups ignore the object, so that it keeps its position.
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
