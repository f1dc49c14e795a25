/*
 * Recalculates the score of balls that belong to someone other than a receiver with an
 * ECSScoreBuff. The score is turned into a radial error, the buff scales that error, and the
 * inverse lookup turns it back into a score.
 */
#include "gameplay/simulation/score/ECSBallScoreStringBufferSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

ECSBallScoreStringBufferSystem::ECSBallScoreStringBufferSystem(GameContext& game, const GameConfig& config)
    : config(config),
      receivers(Needs(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSReceiver, GameMatcher::ECSScoreBuff)))),
      balls(Needs(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSBallScore, GameMatcher::ECSOwner)))) {}

void ECSBallScoreStringBufferSystem::Execute() {
    for (GameEntity* receiver : receivers) {
        for (GameEntity* ball : balls) {
            // A receiver's buff applies to the opponent's ball only, not to a ball that they own
            // themselves.
            if (ball->eCSOwner().Id == receiver->eCSPlayer().Id) continue;
            ECSBallScoreComponent& score = ball->eCSBallScore();
            const GameplayParamsAsset& parameters = config.Parameters;
            // Starts from ScoreOriginal, which stays unchanged here, so repeated runs don't apply
            // the multiplier twice.
            const float error = parameters.RadialErrorByScore(score.ScoreOriginal) * receiver->eCSScoreBuff().Value;
            score.Score = parameters.ScoreByRadialError(error);
        }
    }
}

}  // namespace Gameplay
