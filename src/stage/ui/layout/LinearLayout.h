#pragma once

#include "stage/ui/layout/LayoutGroup.h"

namespace Platform {

// Children one after another: a row or a column. Each gets between its minimum and its preferred length; what is left
// over goes to those that are flexible.
class LinearLayout final : public LayoutGroup {
public:
    explicit LinearLayout(Axis axis = Axis::Vertical) : axis(axis), stretched(axis == Axis::Vertical) {}

    Axis GetAxis() const { return axis; }
    // Whether children without a size of their own across the row fill it.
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
