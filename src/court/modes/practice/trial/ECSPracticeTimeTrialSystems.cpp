#include "court/modes/practice/trial/ECSPracticeTimeTrialSystems.h"

#include "court/hud/practice/UIPracticeTimeTrialView.h"
#include "court/modes/practice/machine/BallMachineRequestSystems.h"
#include "court/modes/practice/trial/PlayerHighscoreManager.h"
#include "court/presentation/arena/ScoreVisualController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/practice.h"
#include "flight/FixedStep.h"

namespace Gameplay {

namespace {

constexpr auto RunningTrial =
    GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSTimerDuration, GameMatcher::ECSPracticeEndViewPresent,
                       GameMatcher::ECSPracticeTimeTrialView, GameMatcher::ECSPracticeScore);

}  // namespace

ECSPracticeTimeTrialSystems::ECSPracticeTimeTrialSystems(const PracticeWorld& world)
    : Feature("Practice Time Trial Systems") {
    Add<ECSPracticeTimeTrialEndSystem>(world);
    Add<ECSPracticeTimeTrialViewSystem>(world.contexts);
}

ECSPracticeTimeTrialEndSystem::ECSPracticeTimeTrialEndSystem(const PracticeWorld& world)
    : world(world),
      trials(Needs(world.contexts.game().GetGroup(RunningTrial))),
      shots(world.contexts.game().GetGroup(GameMatcher::ECSBallMachineCommand)) {}

void ECSPracticeTimeTrialEndSystem::Execute() {
    for (GameEntity* trial : trials) {
        if (trial->eCSClock().Tick == trial->eCSTimerDuration().Ticks) End(*trial);
    }
}

void ECSPracticeTimeTrialEndSystem::End(GameEntity& trial) const {
    const ECSPracticeScoreComponent score = trial.eCSPracticeScore();
    const auto seconds = static_cast<int64_t>(trial.eCSTimerDuration().Time);
    world.contexts.gameState().CreateEntity()->setECSPracticeEnded(true);
    trial.eCSPracticeEndViewPresent().PresentCallback(score.CountByLevels);
    trial.eCSPracticeTimeTrialView().View->Dismiss();
    trial.Destroy();
    for (GameEntity* shot : shots) shot->Destroy();

    Metagame::PlayerHighscoreManager highscores(world.preferences);
    if (highscores.HasNewHighCount(score.CountByLevels)) highscores.SetHighCounts(score.CountByLevels);

    GameEntity* event = world.contexts.game().CreateEntity();
    event->AddECSPracticeEndEvent(seconds, score.Score, score.BallsIn, score.BallsOut);
    event->setECSPracticeValidEvent(true);
}

ECSPracticeTimeTrialViewSystem::ECSPracticeTimeTrialViewSystem(Contexts& contexts)
    : game(contexts.game()),
      dueRequests(DueBallMachineRequests(contexts.timeout())),
      views(Needs(game.GetGroup(GameMatcher::ECSPracticeTimeTrialView))),
      trials(game.GetGroup(RunningTrial)),
      scoreDisplays(game.GetGroup(GameMatcher::ECSScoreVisual)) {
    for (const GameEntity* trial : views) {
        exits.push_back(trial->eCSPracticeTimeTrialView().View->OnExitCallback.Add([this] { OnPressedExit(); }));
    }
}

void ECSPracticeTimeTrialViewSystem::Execute() {
    if (!dueRequests.Empty()) {
        for (const GameEntity* trial : views) trial->eCSPracticeTimeTrialView().View->SetExitButtonEnabled(true);
    }
    for (const GameEntity* trial : trials) {
        UIPracticeTimeTrialView& view = *trial->eCSPracticeTimeTrialView().View;
        const int32_t ticksLeft = trial->eCSTimerDuration().Ticks - trial->eCSClock().Tick;
        view.SetupCount(trial->eCSPracticeScore().CountByLevels);
        view.SetupTime(FixedStep::Seconds() * static_cast<float>(ticksLeft));
    }
    for (const GameEntity* display : scoreDisplays) {
        if (const auto& score = display->eCSScoreVisual().Visual) score->HideScoreObj();
    }
}

void ECSPracticeTimeTrialViewSystem::OnPressedExit() const {
    for (const GameEntity* trial : trials) {
        const ECSPracticeScoreComponent& score = trial->eCSPracticeScore();
        const float seconds = FixedStep::Seconds() * static_cast<float>(trial->eCSClock().Tick);
        GameEntity* event = game.CreateEntity();
        event->AddECSPracticeExitEvent({.ElapsedTime = static_cast<int64_t>(seconds),
                                        .TotalPoints = score.Score,
                                        .BallsWithPoints = score.BallsIn,
                                        .BallsWithoutPoints = score.BallsOut,
                                        .Reason = "PressedExit"});
        event->setECSPracticeValidEvent(true);
    }
}

}  // namespace Gameplay
