#pragma once

#include "platform/stage/ui/layout/UiBehaviour.h"

namespace Platform {

// Keeps its rectangle, which fills its parent, clear of notches and rounded corners.
class SafeArea final : public UiBehaviour {
public:
    // The edges that keep clear.
    bool top = true, bottom = true, left = true, right = true;

    void OnEnabled() override;
    void OnLateFrame() override { Apply(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("top", self.top);
        visit("bottom", self.bottom);
        visit("left", self.left);
        visit("right", self.right);
    }

private:
    void Apply();
};

}  // namespace Platform
