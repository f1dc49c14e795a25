#pragma once

#include "stage/ui/layout/LayoutGroup.h"

namespace Platform {

// Arranges its children in a row or a column. Each child gets at least its minimum and at most its preferred length;
// flexible children share the leftover space.
class LinearLayout final : public LayoutGroup {
public:
    explicit LinearLayout(Axis axis = Axis::Vertical) : axis(axis), stretched(axis == Axis::Vertical) {}

    Axis GetAxis() const { return axis; }
    // Whether children that don't set a flexible size are stretched to a column's full width or a row's full height.
    void SetStretched(bool value);
    void SetReversed(bool value);

    void SetLayout(Axis along) override;

protected:
    void CollectChildren(std::vector<RectTransform*>& found) const override;
    void Measure(Axis along) override;

private:
    void SetAlong();
    void SetAcross();

    Axis axis;
    bool stretched;
    bool reversed = false;
};

}  // namespace Platform
