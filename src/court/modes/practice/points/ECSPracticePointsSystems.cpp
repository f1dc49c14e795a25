#include "court/modes/practice/points/ECSPracticePointsSystems.h"

#include "court/modes/onboarding/OnboardHandler.h"
#include "court/modes/practice/Lesson.h"
#include "court/modes/practice/drills/BallMachineCommandsManager.h"
#include "court/modes/practice/machine/BallMachineRequestSystems.h"
#include "court/presentation/targets/PracticeUtil.h"
#include "court/presentation/targets/TargetHitVisualController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/practice.h"
#include "gameplay/simulation/movement/StartMovement.h"
#include "match/building/PracticeEntities.h"
#include "metagame/caches/account/PlayerTutorialCache.h"

namespace Gameplay {

namespace {

template <class... States>
const Ecs::Group<GameStateEntity>& StepsThat(GameStateContext& gameState, States... states) {
    return gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSPracticePointsSetup, states...));
}
const Ecs::Group<GameEntity>& LocalPlayers(GameContext& game) {
    return game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSLocalPlayer));
}
const Ecs::Group<GameEntity>& Scores(GameContext& game) {
    return game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPracticeScore, GameMatcher::ECSPracticeScoreOnTargetHit));
}

}  // namespace

ECSPracticePointsSystems::ECSPracticePointsSystems(const PracticeWorld& world) : Feature("Practice Points Systems") {
    Add<ECSPracticePointsBeginSystem>(world);
    Add<ECSPracticePointsSetupSystem>(world);
    Add<ECSPracticePointsEndSystem>(world.contexts);
    Add<ECSPracticePointsEndHandlerSystem>(world.contexts.gameState());
    Add<ECSPracticePointsCleanupSystem>(world.contexts);
    Add<ECSPracticePointsScoreSystem>(world);
    Add<ECSPracticePointsTargetSequenceSystem>(world);
}

ECSPracticePointsBeginSystem::ECSPracticePointsBeginSystem(const PracticeWorld& world)
    : world(world),
      starting(Needs(StepsThat(world.contexts.gameState(), GameStateMatcher::ECSStart))),
      learners(LocalPlayers(world.contexts.game())) {}

void ECSPracticePointsBeginSystem::Execute() {
    static constexpr Platform::Vector3 WhereBallsAreMet{-0.9f, 0.0f, -12.5f};  // where players hit the ball on average
    for (const GameStateEntity* step : starting) {
        for (GameEntity* learner : learners) learner->setECSLockedMoveInput(true);
        world.analytics.SetOnboardingStartMemory();
        world.analytics.TutorialStepCompleted("3_1");

        const ECSPracticePointsSetupComponent& setup = step->eCSPracticePointsSetup();
        const auto text = [this](const char* key) { return world.texts.GetLocalizedString(key); };
        // Copy the setup, because the dialog calls this function later, when the reference might be invalid. The
        // objects to which the setup refers live as long as the world.
        const auto showGoal = [this, setup] {
            world.analytics.TutorialStepCompleted("3_2");
            world.screens.ShowGoal(
                world.texts.GetLocalizedString("tutorial_goal_points", {std::to_string(setup.ScoreTarget)}),
                [this, setup] { BeginDrill(setup); });
            world.analytics.SetOnboardMemory(2);
            world.analytics.TutorialLetsHitBallsScreen();
        };
        world.screens.ShowDialog(
            {{text("tutorial_dialog_shots_alternative"), [] { Metagame::TutorialUtils::IsWin6PointsStep = true; }},
             {text("tutorial_new_1")},
             {text("tutorial_new_2"), {}, [this] { return LeanOfFlick(world, WhereBallsAreMet); }},
             {text("precise_return_4"), showGoal}});
        CreateGroundTargets(world, setup.TargetFactory->GenerateNextTarget());
    }
}

void ECSPracticePointsBeginSystem::BeginDrill(const ECSPracticePointsSetupComponent& setup) const {
    TimeoutContext& timeout = world.contexts.timeout();
    for (const GameEntity* ball : world.contexts.game().GetGroup(GameMatcher::ECSBall)) {
        setup.CommandsFactory->AddCommands();
        CreateFirstBallMachineRequest(timeout, ball->eCSBall().Id).setECSUnlockedPlayerMovement(true);
    }
    world.analytics.TutorialStartTrainingMatch();
    timeout.CreateEntity()->AddECSStopwatch({});
}

ECSPracticePointsSetupSystem::ECSPracticePointsSetupSystem(const PracticeWorld& world)
    : world(world),
      starting(Needs(StepsThat(world.contexts.gameState(), GameStateMatcher::ECSStart))),
      players(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer).NoneOf(GameMatcher::ECSBallMachine))) {}

void ECSPracticePointsSetupSystem::Execute() {
    constexpr int32_t GoodStroke = 90;  // the accuracy score that all strokes get in this exercise
    for (GameStateEntity* step : starting) {
        // Reset the counts, because they contain the strokes of the previous exercise.
        step->eCSPracticePointsRoundStats() = {};
        step->eCSPracticePointsStepStats() = {};
        const int32_t goal = step->eCSPracticePointsSetup().ScoreTarget;
        CreatePracticeEntity(world.contexts.game(), goal).setECSPracticeScoreOnTargetHit(true);
        for (GameEntity* player : players) player->ReplaceECSBallScoreOverride(player->eCSPlayer().Id, GoodStroke);
        SetUpGoalPanels(world, goal, "tutorial_progress_score_ongoing_label", "tutorial_progress_score_done_label");
    }
}

ECSPracticePointsEndSystem::ECSPracticePointsEndSystem(Contexts& contexts)
    : scores(Needs(contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSPracticeScore,
                                                               GameMatcher::ECSPracticeScoreTarget,
                                                               GameMatcher::ECSPracticeScoreOnTargetHit)))),
      running(StepsThat(contexts.gameState(), GameStateMatcher::ECSCurrent)),
      learners(LocalPlayers(contexts.game())) {}

void ECSPracticePointsEndSystem::Execute() {
    for (const GameEntity* score : scores) {
        if (score->eCSPracticeScore().Score < score->eCSPracticeScoreTarget().Target) continue;
        for (GameStateEntity* step : running) step->setECSFinished(true);
        for (GameEntity* learner : learners) {
            if (learner->isECSLockedMoveInput()) continue;
            learner->setECSLockedMoveInput(true);
            StartMovement(*learner, PracticeStart, learner->eCSSpeed().Value);
        }
    }
}

ECSPracticePointsEndHandlerSystem::ECSPracticePointsEndHandlerSystem(GameStateContext& gameState)
    : finished(Needs(StepsThat(gameState, GameStateMatcher::ECSCurrent, GameStateMatcher::ECSFinished))),
      handlers(gameState.GetGroup(GameStateMatcher::ECSOnboardHandler)) {}

void ECSPracticePointsEndHandlerSystem::Execute() {
    for (const GameStateEntity* handler : handlers) handler->eCSOnboardHandler().Value->FinishPointsPractice([] {});
}

ECSPracticePointsCleanupSystem::ECSPracticePointsCleanupSystem(Contexts& contexts)
    : game(contexts.game()), finished(Needs(StepsThat(contexts.gameState(), GameStateMatcher::ECSFinished))) {}

void ECSPracticePointsCleanupSystem::Execute() { CleanUpDrill(game, GameMatcher::ECSPracticeScoreOnStrongStroke); }

ECSPracticePointsScoreSystem::ECSPracticePointsScoreSystem(const PracticeWorld& world)
    : world(world),
      hits(Needs(world.contexts.game().GetGroup(GameMatcher::ECSTargetHitEvent))),
      scores(Needs(Scores(world.contexts.game()))),
      visuals(world.contexts.game().GetGroup(GameMatcher::ECSTargetHitVisual)) {}

void ECSPracticePointsScoreSystem::Execute() {
    for (const GameEntity* target : hits) {
        const ECSTargetHitEventComponent& hit = target->eCSTargetHitEvent();
        for (GameEntity* entity : scores) {
            ECSPracticeScoreComponent& score = entity->eCSPracticeScore();
            for (const GameEntity* visual : visuals) {
                const int32_t points =
                    visual->isECSPracticeNoPointsPerInputMultiplier() ? hit.BasePoints : hit.GetTotalPoints();
                score.Score += points;
                PraiseLearner(hit, *visual, points, score.Score);
                ++score.CountByLevels[static_cast<size_t>(PracticeUtil::GetLevelByPoints(hit.BasePoints))];
            }
        }
    }
}

void ECSPracticePointsScoreSystem::PraiseLearner(const ECSTargetHitEventComponent& hit, const GameEntity& visual,
                                                 int32_t points, int32_t score) const {
    constexpr int32_t MostOfLessons = 9;  // all targets of the time trial give more points, so hits there get no praise
    constexpr float AboveTarget = 1.0f;   // in metres, to keep clear of the text on the target
    if (points < 1 || points > MostOfLessons) return;
    visual.eCSTargetHitVisual().Visual->PlayStrokeSpeedTextOnly(
        hit.HitPosition + Platform::Vector3::Up * AboveTarget,
        world.texts.GetLocalizedString(points == 1 ? "precise_return_3" : "precise_return_1"));
    world.analytics.TutorialStepCompleted("3_" + std::to_string(score + 2));
}

ECSPracticePointsTargetSequenceSystem::ECSPracticePointsTargetSequenceSystem(const PracticeWorld& world)
    : world(world),
      lessons(Needs(StepsThat(world.contexts.gameState(), GameStateMatcher::ECSPracticePointsTargetStep))),
      scores(Needs(Scores(world.contexts.game()))),
      targets(world.contexts.game().GetGroup(GameMatcher::ECSGroundTargetVisual)) {}

int32_t ECSPracticePointsTargetSequenceSystem::GetNextStepIndex(const std::vector<float>& thresholds, float ratio,
                                                                int32_t current) {
    const auto count = static_cast<int32_t>(thresholds.size());
    for (int32_t next = current + 1; next < count; ++next) {
        if (ratio < thresholds[static_cast<size_t>(next)]) return next - 1;
    }
    return ratio >= 1.0f ? count : count - 1;
}

void ECSPracticePointsTargetSequenceSystem::Execute() {
    for (GameStateEntity* lesson : lessons) {
        const ECSPracticePointsSetupComponent& setup = lesson->eCSPracticePointsSetup();
        ECSPracticePointsTargetStepComponent& sequence = lesson->eCSPracticePointsTargetStep();
        const auto count = static_cast<int32_t>(sequence.TargetSequenceSteps.size());
        for (const GameEntity* score : scores) {
            if (sequence.TargetStep >= count) break;
            const float ratio =
                static_cast<float>(score->eCSPracticeScore().Score) / static_cast<float>(setup.ScoreTarget);
            const int32_t next = GetNextStepIndex(sequence.TargetSequenceSteps, ratio, sequence.TargetStep);
            if (next == sequence.TargetStep) continue;

            world.contexts.gameState().CreateEntity()->AddECSPracticeRoundChange(
                {.RoundChanged = true, .Round = sequence.TargetStep});
            sequence.TargetStep = next;
            for (GameEntity* target : targets) {
                DestroyGroundTargetVisual(*target);
                target->setECSDelayedDestruction(true);
            }
            if (next < count) CreateGroundTargets(world, setup.TargetFactory->GenerateTarget(next));
        }
    }
}

}  // namespace Gameplay
