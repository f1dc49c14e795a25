#pragma once

#include "gameplay/simulation/bullseye/BullseyeMatchSetupController.h"
#include "gameplay/simulation/court/BotCourtCoveragePropertiesAsset.h"
#include "gameplay/simulation/court/TennisCourtInterestPointsManager.h"
#include "gameplay/simulation/court/TennisCourtPropertiesAsset.h"
#include "gameplay/simulation/court/TourCourtPropertiesAsset.h"
#include "gameplay/simulation/tuning/CharacterCurveParametersAsset.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

// The data for one match. The rules and systems of the match keep references to it, so it must outlive the match world.
struct MatchAssets {
    TennisCourtPropertiesAsset SinglesCourtProperties;
    TourCourtPropertiesAsset TourCourtProperties;
    BotCourtCoveragePropertiesAsset BotCourtProperties;
    TennisCourtInterestPointsManager TennisCourtInterestPoints;
    CharacterCurveParametersAsset CharacterCurveParameters;
    BullseyeMatchSetupController BullseyeSetupNormal;
    GameConfig Config;
};

}  // namespace Gameplay
