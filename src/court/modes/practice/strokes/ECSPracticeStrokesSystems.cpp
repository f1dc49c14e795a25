#include "court/modes/practice/strokes/ECSPracticeStrokesSystems.h"

#include "court/modes/onboarding/OnboardHandler.h"
#include "court/modes/practice/Lesson.h"
#include "court/modes/practice/drills/BallMachineCommandsManager.h"
#include "court/modes/practice/machine/BallMachineRequestSystems.h"
#include "court/presentation/touch/SwipeController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/practice.h"

namespace Gameplay {

namespace {

const Ecs::Group<GameStateEntity>& StepsThat(GameStateContext& gameState,
                                             Ecs::ComponentMatcher<GameStateEntity> state) {
    return gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSPracticeStrongShotSetup, state));
}

}  // namespace

ECSPracticeStrokesSystems::ECSPracticeStrokesSystems(const PracticeWorld& world) : Feature("Practice Strokes Systems") {
    Add<ECSPracticeStrokesBeginSystem>(world);
    Add<ECSPracticeStrokesSetupSystem>(world);
    Add<ECSPracticeStrokesEndSystem>(world);
    Add<ECSPracticeStrokesCleanupSystem>(world.contexts);
    Add<ECSPracticeStrokesScoreSystem>(world);
}

ECSPracticeStrokesBeginSystem::ECSPracticeStrokesBeginSystem(const PracticeWorld& world)
    : world(world),
      starting(Needs(StepsThat(world.contexts.gameState(), GameStateMatcher::ECSStart))),
      hints(world.contexts.game().GetGroup(GameMatcher::ECSSwipeToServeVisual)) {}

void ECSPracticeStrokesBeginSystem::Execute() {
    static constexpr Platform::Vector3 WhereBallsAreMet{-3.8f, 0.0f, -11.5f};
    for (const GameStateEntity* step : starting) {
        const auto lean = [this] { return LeanOfFlick(world, WhereBallsAreMet); };
        SilenceSwipeToServeHints();
        const auto text = [this](const char* key) { return world.texts.GetLocalizedString(key); };
        const auto report = [this](const char* done) {
            return [this, done] { world.analytics.TutorialStepCompleted(done); };
        };
        // Copy the setup, because the dialog calls this function later, when the component might be gone. The objects
        // to which the setup refers live as long as the world.
        const auto showGoal = [this, setup = step->eCSPracticeStrongShotSetup()] {
            world.analytics.TutorialStepCompleted("2_6");
            world.screens.ShowGoal(
                world.texts.GetLocalizedString("tutorial_goal_shots", {std::to_string(setup.ScoreTarget)}),
                [this, setup] { BeginDrill(setup); });
        };
        world.screens.ShowDialog({{text("tutorial_dialog_welcome_alternative"), report("2_4")},
                                  {text("tutorial_legacy_welcome_alternative"), report("2_5"), lean},
                                  {text("tutorial_dialog_shots"), showGoal, lean}});
        world.analytics.TutorialHitStrongShotsScreen();
        world.analytics.TutorialStepCompleted("2_3");
    }
}

void ECSPracticeStrokesBeginSystem::SilenceSwipeToServeHints() const {
    for (GameEntity* hint : hints) {
        hint->setECSExpired(false);
        if (hint->hasECSFixedTimer()) hint->RemoveECSFixedTimer();
        ECSSwipeToServeVisualComponent& visual = hint->eCSSwipeToServeVisual();
        visual.TicksRemaining = 0;
        visual.TicksCooldown = INT32_MAX;
        if (visual.Visual) visual.Visual->Object().SetActive(false);
        hint->setECSVisible(false);
    }
}

void ECSPracticeStrokesBeginSystem::BeginDrill(const ECSPracticeStrongShotSetupComponent& setup) const {
    setup.CommandsFactory->AddCommands();
    for (const GameEntity* ball : world.contexts.game().GetGroup(GameMatcher::ECSBall)) {
        CreateFirstBallMachineRequest(world.contexts.timeout(), ball->eCSBall().Id).setECSUnlockedPlayerMovement(true);
    }
    CreateGroundTargets(world, setup.TargetFactory->GenerateNextTarget());
}

ECSPracticeStrokesSetupSystem::ECSPracticeStrokesSetupSystem(const PracticeWorld& world)
    : world(world), starting(Needs(StepsThat(world.contexts.gameState(), GameStateMatcher::ECSStart))) {}

void ECSPracticeStrokesSetupSystem::Execute() {
    for (const GameStateEntity* step : starting) {
        const int32_t goal = step->eCSPracticeStrongShotSetup().ScoreTarget;
        CreatePracticeEntity(world.contexts.game(), goal).setECSPracticeScoreOnStrongStroke(true);
        SetUpGoalPanels(world, goal, "tutorial_progress_shots_label_single", "tutorial_progress_shots_ongoing_label");
    }
}

ECSPracticeStrokesEndSystem::ECSPracticeStrokesEndSystem(const PracticeWorld& world)
    : world(world),
      scores(Needs(world.contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSPracticeScore,
                                                                     GameMatcher::ECSPracticeScoreTarget,
                                                                     GameMatcher::ECSPracticeScoreOnStrongStroke)))),
      running(StepsThat(world.contexts.gameState(), GameStateMatcher::ECSCurrent)),
      handlers(world.contexts.gameState().GetGroup(GameStateMatcher::ECSOnboardHandler)) {}

void ECSPracticeStrokesEndSystem::Execute() {
    for (GameEntity* score : scores) {
        if (score->eCSPracticeScore().Score < score->eCSPracticeScoreTarget().Target) continue;
        score->Destroy();
        for (const GameStateEntity* handler : handlers)
            handler->eCSOnboardHandler().Value->FinishStrongStrokesPractice([] {});
        for (GameStateEntity* step : running) step->setECSFinished(true);
        world.analytics.TutorialStepCompleted("3");
    }
}

ECSPracticeStrokesCleanupSystem::ECSPracticeStrokesCleanupSystem(Contexts& contexts)
    : game(contexts.game()), finished(Needs(StepsThat(contexts.gameState(), GameStateMatcher::ECSFinished))) {}

void ECSPracticeStrokesCleanupSystem::Execute() { CleanUpDrill(game, GameMatcher::ECSPracticeScoreOnTargetHit); }

ECSPracticeStrokesScoreSystem::ECSPracticeStrokesScoreSystem(const PracticeWorld& world)
    : analytics(world.analytics),
      hits(Needs(world.contexts.game().GetGroup(GameMatcher::ECSTargetHitEvent))),
      scores(Needs(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPracticeScore, GameMatcher::ECSPracticeScoreOnStrongStroke)))),
      strokes(Needs(world.contexts.game().GetGroup(GameMatcher::ECSPracticeStroke))) {}

void ECSPracticeStrokesScoreSystem::Execute() {
    for (const GameEntity* target : hits) {
        for (GameEntity* entity : scores) {
            int32_t& score = entity->eCSPracticeScore().Score;
            score += target->eCSTargetHitEvent().BasePoints;
            if (score == 1) analytics.TutorialStepCompleted("2_7");
            if (score == 2) analytics.TutorialStepCompleted("2_8");
        }
    }
}

}  // namespace Gameplay
