#pragma once

#include "stage/ui/layout/Padding.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

// Hides all parts of its object and descendants that are outside of its rectangle. Hidden parts can't be touched. The
// rectangle must not be rotated.
class Mask final : public UiBehaviour {
public:
    Padding inset;  // if negative, contents are visible beyond the rectangle
};

}  // namespace Platform
