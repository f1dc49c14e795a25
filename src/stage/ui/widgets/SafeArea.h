#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

// Keeps its rectangle, which fills its parent, clear of notches and rounded corners.
class SafeArea final : public UiBehaviour {
public:
    // The edges that keep clear.
    bool top = true, bottom = true, left = true, right = true;

    void OnEnabled() override;
    void OnLateFrame() override { Apply(); }

    FIELDS(top, bottom, left, right)

private:
    void Apply();
};

}  // namespace Platform
