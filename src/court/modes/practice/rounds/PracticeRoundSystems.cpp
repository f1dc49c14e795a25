#include "court/modes/practice/rounds/PracticeRoundSystems.h"

#include "court/modes/practice/machine/BallMachineRequestSystems.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/practice.h"

namespace Gameplay {

ECSPracticeBeginSystem::ECSPracticeBeginSystem(GameContext& game, TimeoutContext& timeout)
    : game(game),
      timeout(timeout),
      created(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPracticeScore, GameMatcher::ECSTimerDuration)
                                .NoneOf(GameMatcher::ECSClock, GameMatcher::ECSPracticeBeginning))),
      beginning(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPracticeScore, GameMatcher::ECSPracticeBeginning)
                                  .NoneOf(GameMatcher::ECSClock))),
      balls(game.GetGroup(GameMatcher::ECSBall)),
      dueRequests(DueBallMachineRequests(timeout)) {}

void ECSPracticeBeginSystem::Execute() {
    for (GameEntity* practice : created) {
        practice->setECSPracticeBeginning(true);
        for (const GameEntity* ball : balls) CreateFirstBallMachineRequest(timeout, ball->eCSBall().Id);
        GameEntity* event = game.CreateEntity();
        event->setECSPracticeEnterEvent(true);
        event->setECSPracticeValidEvent(true);
    }
    if (dueRequests.Empty()) return;
    for (GameEntity* practice : beginning) {
        practice->setECSPracticeBeginning(false);
        practice->AddECSClock(0);
        practice->setECSClockable(true);
    }
}

ECSPracticeMissedBallSystem::ECSPracticeMissedBallSystem(GameContext& game, TimeoutContext& timeout)
    : dueRequests(Needs(DueBallMachineRequests(timeout))),
      receivers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSReceiver).NoneOf(GameMatcher::ECSStrokeContact))) {}

void ECSPracticeMissedBallSystem::Execute() {
    for (GameEntity* player : receivers) player->RemoveECSReceiver();
}

ECSPracticeExitSystem::ECSPracticeExitSystem(GameContext& game)
    : exits(Needs(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPracticeExitEvent, GameMatcher::ECSPracticeValidEvent)))),
      practices(game.GetGroup(GameMatcher::ECSPracticeEndViewPresent)) {}

void ECSPracticeExitSystem::Execute() {
    for (const GameEntity* practice : practices) practice->eCSPracticeEndViewPresent().ExitCallback();
}

ECSPracticeRoundChangeCleanUpSystem::ECSPracticeRoundChangeCleanUpSystem(GameContext& game, GameStateContext& gameState)
    : changes(Needs(gameState.GetGroup(GameStateMatcher::ECSPracticeRoundChange))),
      stats(gameState.GetGroup(GameStateMatcher::ECSPracticePointsRoundStats)),
      oldTargets(game.GetGroup(GameMatcher::ECSDelayedDestruction)) {}

void ECSPracticeRoundChangeCleanUpSystem::Execute() {
    for (GameStateEntity* round : stats) round->eCSPracticePointsRoundStats() = {};
    for (GameEntity* target : oldTargets) target->Destroy();
    for (GameStateEntity* change : changes) change->Destroy();
}

}  // namespace Gameplay
