#pragma once

#include <functional>

#include "core/device/Preferences.h"
#include "core/util/Localization.h"
#include "court/modes/onboarding/ITutorialScreens.h"
#include "court/presentation/targets/GroundTargetParams.h"
#include "court/presentation/targets/IGroundTarget.h"
#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "metagame/analytics/operations/ITutorialAnalytics.h"

namespace Gameplay {

// The data and services that practice systems use. They must outlive the systems.
struct PracticeWorld {
    Contexts& contexts;
    const GameConfig& config;
    Analytics::ITutorialAnalytics& analytics;
    const Marrowvale::Localization& texts;
    ITutorialScreens& screens;
    Marrowvale::Preferences& preferences;  // store the player's best results
    std::function<Platform::Ref<IGroundTarget>(const GroundTargetParams&)> createTarget;  // puts a target on the court
};

}  // namespace Gameplay
