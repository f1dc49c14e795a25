#pragma once

#include "ecs/components/Team.h"
#include "platform/data/Fields.h"
#include "platform/math/Rect.h"

namespace Gameplay {

using Platform::Rect;

// The areas where bots walk and where they aim, for each half of the court.
class BotCourtCoveragePropertiesAsset {
public:
    // Returns the area near the net where a bot walks if its opponent plays on `half`.
    Rect GetCloseToNetArea(HalfCourtSide half) const { return Half(half).closeToNet; }
    // Returns the area where a bot on `half` walks during a rally.
    Rect GetRandomWalkableArea(HalfCourtSide half) const { return Half(half).rallyWalkArea; }

    // The next four functions return the areas at which bots aim. They are along the edges of `half`, which is the
    // opponent's half.
    Rect GetLeftPerimeterArea(HalfCourtSide half) const { return Half(half).leftPerimeter; }
    Rect GetRightPerimeterArea(HalfCourtSide half) const { return Half(half).rightPerimeter; }
    Rect GetBackPerimeterArea(HalfCourtSide half) const { return Half(half).backPerimeter; }
    Rect GetFrontPerimeterArea(HalfCourtSide half) const { return Half(half).frontPerimeter; }

    FIELDS(negative, positive)

private:
    struct HalfCourt {
        Rect closeToNet;
        Rect rallyWalkArea;
        Rect leftPerimeter;
        Rect rightPerimeter;
        Rect backPerimeter;
        Rect frontPerimeter;

        FIELDS(closeToNet, rallyWalkArea, leftPerimeter, rightPerimeter, backPerimeter, frontPerimeter)
    };

    const HalfCourt& Half(HalfCourtSide half) const { return half == HalfCourtSide::Positive ? positive : negative; }

    HalfCourt negative;
    HalfCourt positive;
};

}  // namespace Gameplay
