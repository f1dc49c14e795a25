/*
 * Writes a new ECSBallScore to the ball whenever there is a throw or receive input. A serve takes
 * its score straight from the server's Accuracy attribute, while a return gets it from
 * BallScoreCalculatorUtil and also keeps the separate parts. Both paths set Score and
 * ScoreOriginal to the same value, and ECSBallScoreStringBufferSystem later changes Score on the
 * basis of ScoreOriginal.
 */
#include "gameplay/simulation/score/ECSBallScoreSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/score/BallScoreCalculatorUtil.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

using Platform::Mathf::TruncateToInt;

ECSBallScoreSystem::ECSBallScoreSystem(GameContext& game, InputContext& input)
    : game(game),
      balls(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSBallScore,
                                                   GameMatcher::ECSFlightState, GameMatcher::ECSStrokeContact)))),
      throws(input.GetGroup(InputMatcher::ECSThrowInput)),
      receives(input.GetGroup(InputMatcher::ECSReceiveBallInput)) {}

void ECSBallScoreSystem::Execute() {
    for (GameEntity* ball : balls) {
        ECSBallScoreComponent& score = ball->eCSBallScore();
        for (InputEntity* toss : throws) {
            const GameEntity* server = game.GetEntitiesWithECSPlayer(toss->eCSThrowInput().OwnerId).SingleEntity();
            const Metagame::GameplayAttributes& attributes = *server->eCSGameplayAttributes().CharacterAttributes;
            // A serve has no speed, height, distance or time parts, so this clears the values that
            // an earlier return left behind.
            score = {};
            score.ScoreOriginal = score.Score = TruncateToInt(attributes.ServeAttributes().Accuracy);
        }
        for (InputEntity* receive : receives) {
            const GameEntity* receiver =
                game.GetEntitiesWithECSPlayer(receive->eCSReceiveBallInput().OwnerId).SingleEntity();
            // The contact data comes from the ball, but the curves, height weight and handicap
            // parameters belong to the receiver.
            const BallScoreCalculatorUtil::ShotScoreParts shot = BallScoreCalculatorUtil::ShotScore(
                receiver->eCSGameplayAttributes().CharacterAttributes->BallScoreCurves(),
                ball->eCSStrokeContact().ScoreVariables, receiver->eCSScoreByBallHeightWeight(),
                receiver->eCSScoreHandicapParameters());
            // The total is truncated on its own, not added up from the truncated parts below. A
            // total of 72.9 is stored as 72.
            score.ScoreOriginal = score.Score = TruncateToInt(shot.Total());
            score.ScoreSpeed = TruncateToInt(shot.Speed);
            score.ScoreHeight = TruncateToInt(shot.Height);
            score.ScoreDistance = TruncateToInt(shot.Distance);
            score.ScoreHandicapTime = TruncateToInt(shot.HandicapTime);
        }
    }
}

}  // namespace Gameplay
