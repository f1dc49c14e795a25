/*
 * Announces a practice match with dialogs and then runs the callback stored in its setup. A full
 * match shows one dialog. A short match shows two dialogs and then the goal, and reports the
 * tutorial steps 4_1, 4_2 and 4_3 on the way.
 */
#include "court/modes/onboarding/ECSPracticeFakeMatchBeginSystem.h"

#include "ecs/generated/components/practice.h"
#include "metagame/caches/account/PlayerTutorialCache.h"

namespace Gameplay {

ECSPracticeFakeMatchBeginSystem::ECSPracticeFakeMatchBeginSystem(const PracticeWorld& world)
    : world(world),
      starting(Needs(world.contexts.gameState().GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSPracticeFakeMatchSetup, GameStateMatcher::ECSStart)))) {}

void ECSPracticeFakeMatchBeginSystem::Execute() {
    for (const GameStateEntity* step : starting) {
        const ECSPracticeFakeMatchSetupComponent& setup = step->eCSPracticeFakeMatchSetup();
        // Keep a copy of the callback, because the player may close the dialog long after this
        // step, when the component may be gone. An empty callback is allowed.
        const auto begin = [callback = setup.Callback] {
            if (callback) callback();
        };
        if (setup.FullMatch) {
            AnnounceFullMatch(begin);
        } else {
            AnnounceShortMatch(setup.PointsToWin, begin);
        }
        // Reported once the dialogs have been requested, without waiting for the player to finish
        // them.
        world.analytics.TutorialFinalScreen();
    }
}

void ECSPracticeFakeMatchBeginSystem::AnnounceFullMatch(std::function<void()> begin) const {
    world.screens.ShowDialog({{world.texts.GetLocalizedString("tutorial_dialog_match"), std::move(begin)}});
}

void ECSPracticeFakeMatchBeginSystem::AnnounceShortMatch(int32_t pointsToWin, std::function<void()> begin) const {
    const auto text = [this, points = std::to_string(pointsToWin)](const char* key) {
        return world.texts.GetLocalizedString(key, {points});
    };
    // The goal text is prepared now and stored, so that pointsToWin isn't needed later.
    const auto showGoal = [this, goal = text("tutorial_goal_points"), begin = std::move(begin)] {
        world.analytics.TutorialStepCompleted("4_2");
        // Copies begin, so that this callback doesn't depend on the lifetime of showGoal.
        world.screens.ShowGoal(goal, [&analytics = world.analytics, begin] {
            analytics.TutorialStepCompleted("4_3");
            begin();
        });
        Metagame::TutorialUtils::IsWin6PointsStep = false;
    };
    world.analytics.TutorialStepCompleted("4_1");
    // Only the second dialog has an action, so the goal follows after both.
    world.screens.ShowDialog({{text("tutorial_dialog_points")}, {text("tutorial_dialog_serve"), showGoal}});
}

}  // namespace Gameplay
