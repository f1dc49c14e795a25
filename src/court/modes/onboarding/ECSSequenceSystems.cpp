/*
 * Moves tutorial steps along by flags on their entities: ECSStart, then ECSCurrent, then
 * ECSFinished. A finished step starts the steps whose index its ECSNext holds, or becomes complete
 * if it has no ECSNext. The systems have to run in the order in which they are added. A start or
 * complete flag set late in one pass is then visible to other systems until its clean-up early in
 * the next pass.
 */
#include "court/modes/onboarding/ECSSequenceSystems.h"

#include "ecs/generated/components/practice.h"

namespace Gameplay {

namespace {

const Ecs::Group<GameStateEntity>& FinishedSteps(GameStateContext& gameState) {
    return gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSStepIndex, GameStateMatcher::ECSCurrent,
                                                      GameStateMatcher::ECSFinished));
}

}  // namespace

ECSSequenceSystems::ECSSequenceSystems(GameStateContext& gameState) : Feature("Sequence Systems") {
    Add<ECSCompleteCleanupSystem>(gameState);
    Add<ECSStartCleanupSystem>(gameState);
    // Has to follow ECSStartCleanupSystem, which would otherwise clear a new ECSStart in the same
    // pass.
    Add<ECSNextOnboardingSystem>(gameState);
    // Relies on the ECSComplete that ECSNextOnboardingSystem has just set. If it ran earlier, it
    // would destroy finished steps before their successors start.
    Add<ECSFinishedCleanupSystem>(gameState);
}

ECSCompleteCleanupSystem::ECSCompleteCleanupSystem(GameStateContext& gameState)
    : complete(Needs(gameState.GetGroup(GameStateMatcher::AllOf(
          GameStateMatcher::ECSStepIndex, GameStateMatcher::ECSCurrent, GameStateMatcher::ECSComplete)))) {}

void ECSCompleteCleanupSystem::Execute() {
    for (GameStateEntity* step : complete) step->Destroy();
}

ECSStartCleanupSystem::ECSStartCleanupSystem(GameStateContext& gameState)
    : started(Needs(
          gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSStepIndex, GameStateMatcher::ECSStart)))) {}

void ECSStartCleanupSystem::Execute() {
    for (GameStateEntity* step : started) {
        step->setECSStart(false);
        step->setECSCurrent(true);
    }
}

ECSNextOnboardingSystem::ECSNextOnboardingSystem(GameStateContext& gameState)
    : gameState(gameState), finished(Needs(FinishedSteps(gameState))) {}

void ECSNextOnboardingSystem::Execute() {
    for (GameStateEntity* step : finished) {
        if (!step->hasECSNext()) {
            step->setECSComplete(true);
            continue;
        }
        for (GameStateEntity* next : gameState.GetEntitiesWithECSStepIndex(step->eCSNext().Index))
            next->setECSStart(true);
    }
}

ECSFinishedCleanupSystem::ECSFinishedCleanupSystem(GameStateContext& gameState)
    : finished(Needs(FinishedSteps(gameState))) {}

void ECSFinishedCleanupSystem::Execute() {
    for (GameStateEntity* step : finished) {
        // A complete step loses ECSFinished so that it isn't processed again.
        // ECSCompleteCleanupSystem destroys it in the next pass.
        if (step->isECSComplete()) {
            step->setECSFinished(false);
        } else {
            step->Destroy();
        }
    }
}

}  // namespace Gameplay
