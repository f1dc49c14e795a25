#pragma once

#include "gameplay/simulation/court/TennisCourtPropertiesAsset.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// For developers: a court, and which of its areas a view of it shall show.
class TennisCourtDrawController final : public Platform::Behaviour {
public:
    const TennisCourtPropertiesAsset* Field() const { return field; }
    void SetField(const TennisCourtPropertiesAsset* value) { field = value; }

    bool drawServiceInbounds = false, drawRallyInbounds = false, drawServiceReceiverWalkArea = false,
         drawServerWalkArea = false, drawRallyWalkAreas = false, drawServicePositions = false,
         drawServeReceivePositions = false, drawAd = false, drawDeuce = false, drawPositive = false,
         drawNegative = false, drawLimits = false, drawDangerRects = false, drawNet = false, drawTPositions = false;

private:
    const TennisCourtPropertiesAsset* field = nullptr;
};

}  // namespace Gameplay
