#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

// Keeps its rectangle away from the screen's notches and rounded corners. The rectangle must be anchored to all edges
// of its parent.
class SafeArea final : public UiBehaviour {
public:
    // Selects the edges of the screen at which the rectangle avoids notches and rounded corners.
    bool top = true, bottom = true, left = true, right = true;

    void OnEnabled() override;
    void OnLateFrame() override { Apply(); }

    FIELDS(top, bottom, left, right)

private:
    void Apply();
};

}  // namespace Platform
