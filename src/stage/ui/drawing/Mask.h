#pragma once

#include "stage/ui/layout/Padding.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

// Clips its object and all descendants to its rectangle, which must not be rotated. Clipped parts can't be touched.
class Mask final : public UiBehaviour {
public:
    Padding inset;  // a negative inset lets contents stick out
};

}  // namespace Platform
