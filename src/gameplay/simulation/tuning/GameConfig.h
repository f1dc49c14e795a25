#pragma once

#include "flight/FixedStep.h"
#include "gameplay/simulation/strokes/AnimationMetadata.h"
#include "gameplay/simulation/tuning/GameRemoteConfig.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"
#include "gameplay/simulation/tuning/IntermissionParams.h"
#include "gameplay/simulation/tuning/StaminaParams.h"
#include "gameplay/simulation/tuning/SwipeTimeGameplayParametersAsset.h"
#include "gameplay/simulation/tuning/TutorialBotsPhysicsParamsAsset.h"
#include "gameplay/simulation/tuning/VisualParameters.h"

namespace Gameplay {

// The tuning parameters of one match world. All systems of this world share them, and other worlds have their own
// copies.
struct GameConfig {
    GameRemoteConfig Remote;
    BallVisualParamesAsset BallVisualParameters;
    PlayerMovementVisualParamsAsset PlayerMovementVisualParameters;
    GameplayParamsAsset Parameters;
    IntermissionParams IntermissionParameters = StandardIntermissionParams(FixedStep::Seconds());
    SwipeTimeGameplayParametersAsset SwipeTimeParameters;
    Gameplay::StaminaParams StaminaParameters;
    TutorialBotsPhysicsParamsAsset TutorialBotsPhysicsParameters;
    CameraParametersAsset CameraParameters;
    Gameplay::AnimationMetadata AnimationMetadata;
};

}  // namespace Gameplay
