#pragma once

#include "gameplay/simulation/bullseye/BullseyeMatchSetupController.h"
#include "gameplay/simulation/court/BotCourtCoveragePropertiesAsset.h"
#include "gameplay/simulation/court/TennisCourtInterestPointsManager.h"
#include "gameplay/simulation/court/TennisCourtPropertiesAsset.h"
#include "gameplay/simulation/court/TourCourtPropertiesAsset.h"
#include "gameplay/simulation/tuning/CharacterCurveParametersAsset.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

// The data of one match. Must outlive the match's rules and systems, because they keep references to it.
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
