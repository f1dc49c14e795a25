/*
 * Builds the list of practice systems in the order in which they have to run. Systems that react
 * to strokes, points and targets come first, those that show or report the results follow, and
 * clean-ups stand near the end. Systems that need only entities get single contexts, and the
 * others get the whole world.
 */
#include "court/modes/practice/ECSPracticeSystems.h"

#include "court/modes/onboarding/ECSPracticeFakeMatchBeginSystem.h"
#include "court/modes/onboarding/ECSTutorialProgressUpdateSystem.h"
#include "court/modes/practice/hints/HintRequestSystems.h"
#include "court/modes/practice/hints/SwipeHelperSystems.h"
#include "court/modes/practice/points/ECSPracticePointsSystems.h"
#include "court/modes/practice/rounds/ECSPracticeAnalyticsSystems.h"
#include "court/modes/practice/rounds/ECSPracticeRoundStatsAccumulatorSystem.h"
#include "court/modes/practice/rounds/PracticeRoundSystems.h"
#include "court/modes/practice/strokes/ECSPracticeStrokesSystems.h"
#include "court/modes/practice/targets/ECSTargetHitEventAnimationSystem.h"
#include "court/modes/practice/targets/GroundTargetCollisionSystems.h"
#include "court/modes/practice/trial/ECSPracticeTimeTrialSystems.h"
#include "court/modes/practice/trial/StopwatchSystems.h"

namespace Gameplay {

ECSPracticeSystems::ECSPracticeSystems(const PracticeWorld& world) : Feature("Client Fixed Systems") {
    // PracticeWorld holds its contexts by reference, so a system that copies the struct, as
    // ECSPracticeFakeMatchBeginSystem does, still works on the same entities.
    Contexts& contexts = world.contexts;
    GameContext& game = contexts.game();
    TimeoutContext& timeout = contexts.timeout();
    Add<ECSPracticeInboundsUpdateSystem>(game, contexts.gameState());
    Add<ECSPracticeBeginSystem>(game, timeout);
    Add<ECSStopwatchInitializerSystem>(game, timeout);
    Add<ECSGroundTargetCollisionSystem>(game);
    Add<ECSPracticeStrokesSystems>(world);
    Add<ECSPracticePointsSystems>(world);
    Add<ECSPracticeRoundStatsAccumulatorSystem>(contexts);
    Add<ECSPracticeFakeMatchBeginSystem>(world);
    Add<ECSPracticeTimeTrialSystems>(world);
    Add<ECSPracticeMissedBallSystem>(game, timeout);
    // Keeps references to the services themselves and none to `world`, so the services have to
    // outlive it, but the struct doesn't.
    Add<ECSTutorialProgressUpdateSystem>(world.analytics, world.texts, contexts);
    Add<ECSPracticeNoStreakSystems>(world);
    Add<ECSTargetHitEventAnimationSystem>(world);
    Add<ECSPracticeAnalyticsSystems>(world);
    Add<ECSPracticeExitSystem>(game);
    Add<ECSPracticeShortLivedMessageRequestSystems>(world);
    // The clean-ups have to stay below the systems that read the events, which would otherwise be
    // gone before those systems see them in the same tick.
    Add<ECSTargetEventCleanupSystem>(game);
    Add<ECSPracticeAnalyticsCleanupSystem>(game);
    Add<ECSPracticeRoundChangeCleanUpSystem>(game, contexts.gameState());
    Add<ECSStopwatchUpdaterSystem>(game, timeout);
}

}  // namespace Gameplay
