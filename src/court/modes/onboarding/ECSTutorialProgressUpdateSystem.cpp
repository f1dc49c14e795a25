/*
 * Copies the current scores to each progress panel on every call, first from practice and then
 * from a match. When the practice score is high enough, it completes the goal on the panel, sets
 * up the next one and sends the lesson's statistics to analytics. All its input comes from entity
 * groups, so a missing score or panel just means that a loop has nothing to do.
 */
#include "court/modes/onboarding/ECSTutorialProgressUpdateSystem.h"

#include "court/modes/practice/Lesson.h"
#include "court/modes/practice/rounds/ECSPracticeRoundStatsAccumulatorSystem.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/practice.h"
#include "ecs/generated/components/rules.h"

namespace Gameplay {

ECSTutorialProgressUpdateSystem::ECSTutorialProgressUpdateSystem(Analytics::ITutorialAnalytics& analytics,
                                                                 const Marrowvale::Localization& texts,
                                                                 Contexts& contexts)
    : analytics(analytics),
      texts(texts),
      panels(Needs(contexts.game().GetGroup(GameMatcher::UIGameplayTutorialProgressVisual))),
      practiceScores(contexts.game().GetGroup(GameMatcher::ECSPracticeScore)),
      matchScores(contexts.gameState().GetGroup(GameStateMatcher::ECSScore)),
      stats(contexts.gameState().GetGroup(GameStateMatcher::ECSPracticePointsStepStats)) {}

void ECSTutorialProgressUpdateSystem::Execute() {
    for (const GameEntity* entity : panels) {
        const UIGameplayTutorialProgressVisualComponent& panel = entity->uIGameplayTutorialProgressVisual();
        FollowPractice(panel);
        // Comes after FollowPractice, so if both kinds of score exist, the match score is the last
        // one that the panel receives.
        for (const GameStateEntity* match : matchScores) panel.GoalUpdate(match->eCSScore().ScoreTeamA);
    }
}

void ECSTutorialProgressUpdateSystem::FollowPractice(const UIGameplayTutorialProgressVisualComponent& panel) const {
    constexpr int32_t ScoreOfNextGoal = 1000, NextGoal = 4, StrongStrokesGoal = 3;
    for (const GameEntity* practice : practiceScores) {
        const int32_t score = practice->eCSPracticeScore().Score;
        panel.GoalUpdate(score);
        if (score >= ScoreOfNextGoal) {
            // The old goal has to be completed before the next one is set up, because both calls
            // act on the same panel.
            panel.GoalComplete();
            SetUpGoalPanel(panel, texts, NextGoal, "tutorial_progress_shots_label_single",
                           "tutorial_progress_shots_label_multi");
            SendStepChangedAnalytics(0);
        }
        // The comparison is strict: a score of 3 isn't enough, and 4 completes the goal, which
        // equals NextGoal.
        if (practice->isECSPracticeScoreOnStrongStroke() && score > StrongStrokesGoal) panel.GoalComplete();
    }
}

void ECSTutorialProgressUpdateSystem::SendStepChangedAnalytics(int32_t step) const {
    // Time and counts come from the statistics entity, so nothing is reported while there is none.
    for (const GameStateEntity* lesson : stats) {
        const ECSPracticePointsStepStatsComponent& counts = lesson->eCSPracticePointsStepStats();
        analytics.TutorialStepChanged(counts.ElapsedTime, step, ToDrillCounts(counts));
    }
}

}  // namespace Gameplay
