#pragma once

#include "stage/ui/layout/Layout.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

// Gives its rectangle the preferred size of the contents. The constructor selects whether this applies to the width,
// the height or both.
class ContentSizeFitter final : public UiBehaviour, public ILayoutController {
public:
    ContentSizeFitter(bool horizontal = true, bool vertical = true) : horizontal(horizontal), vertical(vertical) {}

    void SetLayout(Axis axis) override {
        if (axis == Axis::Horizontal ? horizontal : vertical) {
            GetRect().SetSize(axis, Layout::PreferredSize(GetRect(), axis));
        }
    }
    bool ArrangesChildren() const override { return false; }
    void OnResized() override { Layout::MarkResized(GetRect()); }

private:
    bool horizontal, vertical;
};

}  // namespace Platform
