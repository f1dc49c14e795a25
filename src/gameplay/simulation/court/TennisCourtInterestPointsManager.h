#pragma once

#include "ecs/components/Team.h"
#include "platform/data/Fields.h"
#include "platform/math/Vector3.h"

namespace Gameplay {

// The corners of an area that a camera must keep in view.
struct CourtInterestPointsInfo {
    Platform::Vector3 LeftBottom;
    Platform::Vector3 RightBottom;
    Platform::Vector3 RightTop;
    Platform::Vector3 LeftTop;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("leftBottom", self.LeftBottom);
        visit("rightBottom", self.RightBottom);
        visit("rightTop", self.RightTop);
        visit("leftTop", self.LeftTop);
    }
};

// The areas that the gameplay cameras must keep in view, for a player on each half of the court.
class TennisCourtInterestPointsManager {
public:
    const CourtInterestPointsInfo& GetRallyInterestPoints(HalfCourtSide half) const { return Half(half).rally; }
    const CourtInterestPointsInfo& GetServingInterestPoints(CourtSide side, HalfCourtSide half) const {
        return side == CourtSide::AdCourt ? Half(half).adServe : Half(half).deuceServe;
    }

    FIELDS(negative, positive)

private:
    struct HalfCourt {
        CourtInterestPointsInfo rally;
        CourtInterestPointsInfo adServe;
        CourtInterestPointsInfo deuceServe;

        FIELDS(rally, adServe, deuceServe)
    };

    const HalfCourt& Half(HalfCourtSide half) const { return half == HalfCourtSide::Positive ? positive : negative; }

    HalfCourt negative;
    HalfCourt positive;
};

}  // namespace Gameplay
