#pragma once

#include "gameplay/simulation/court/TennisCourtPropertiesAsset.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Selects which areas of a court a debug view draws.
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
