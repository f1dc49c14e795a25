#pragma once

#include "stage/ui/layout/Padding.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

// Shows what lies below its object only within its rectangle, which must stand upright. Pointers go by it too.
class Mask final : public UiBehaviour {
public:
    Padding inset;  // negative: lets things stick out
};

}  // namespace Platform
