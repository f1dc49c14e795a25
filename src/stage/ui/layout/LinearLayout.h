#pragma once

#include "stage/ui/layout/LayoutGroup.h"

namespace Platform {

// Arranges its children in a row or a column. The length of each child is between its minimum and its preferred length.
// If there is space left, flexible children divide it among themselves.
class LinearLayout final : public LayoutGroup {
public:
    explicit LinearLayout(Axis axis = Axis::Vertical) : axis(axis), stretched(axis == Axis::Vertical) {}

    Axis GetAxis() const { return axis; }
    // If true, children fill the full width of a column, or the full height of a row. This doesn't apply to children
    // that specify a flexible size.
    void SetStretched(bool value);
    void SetReversed(bool value);

    void SetLayout(Axis along) override;

protected:
    void CollectChildren(std::vector<RectTransform*>& found) const override;
    void Measure(Axis along) override;

private:
    void LayOutMainAxis();
    void LayOutCrossAxis();

    Axis axis;
    bool stretched;
    bool reversed = false;
};

}  // namespace Platform
