/*
 * Finds out from the throw and receive inputs who is striking the ball, then copies that player's
 * fixed score to the balls that already have a score and a stroke contact. Without such an input
 * or a fixed score, the calculated score stays.
 */
#include "gameplay/simulation/score/ECSBallScoreOverrideSystem.h"

#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"

namespace Gameplay {

ECSBallScoreOverrideSystem::ECSBallScoreOverrideSystem(GameContext& game, InputContext& input)
    : game(game),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSBallScore,
                                             GameMatcher::ECSFlightState, GameMatcher::ECSStrokeContact))),
      throws(input.GetGroup(InputMatcher::ECSThrowInput)),
      receives(input.GetGroup(InputMatcher::ECSReceiveBallInput)) {
    Needs(game.GetGroup(GameMatcher::ECSBallScoreOverride));
}

void ECSBallScoreOverrideSystem::Execute() {
    int32_t striker = -1;
    for (InputEntity* toss : throws) striker = toss->eCSThrowInput().OwnerId;
    // Runs after the throws, so a receive input takes precedence over a throw. -1 means that
    // nobody strikes.
    for (InputEntity* receive : receives) striker = receive->eCSReceiveBallInput().OwnerId;
    if (striker == -1) return;

    for (GameEntity* ball : balls) {
        for (GameEntity* player : game.GetEntitiesWithECSBallScoreOverride(striker)) {
            const int32_t value = player->eCSBallScoreOverride().Value;
            ECSBallScoreComponent& score = ball->eCSBallScore();
            score.Score = value;
            // Integer division drops the remainder: a score of 10 gives four parts of 2, which add
            // up to 8, while `Score` stays 10.
            score.ScoreSpeed = score.ScoreHeight = score.ScoreDistance = score.ScoreHandicapTime = value / 4;
        }
    }
}

}  // namespace Gameplay
