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

// The tuning of one match world. The world's systems share it; no other world sees what is changed in it.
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
