/*
 * Turns a stroke collision into inputs that hold the time MathUtil computes from the ball and the
 * opponent, stamped with the striker's clock tick and player id. If there is no collision, no ball
 * with a flight state or no matching striker, nothing is created.
 */
#include "gameplay/simulation/receive/ECSTimeToOpponentStrikeInputCreatorSystem.h"

#include "ecs/generated/components/core.h"
#include "gameplay/simulation/geometry/MathUtil.h"

namespace Gameplay {

// Strikers that already have ECSTimeToOpponentStrike are left out, so they get no further inputs
// while they keep that component.
ECSTimeToOpponentStrikeInputCreatorSystem::ECSTimeToOpponentStrikeInputCreatorSystem(GameContext& game,
                                                                                     InputContext& input)
    : game(game),
      input(input),
      strikers(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSStroker, GameMatcher::ECSClock,
                                                      GameMatcher::ECSTeam, GameMatcher::ECSStaminaSpeed,
                                                      GameMatcher::ECSPlayer, GameMatcher::ECSLocalPlayer)
                                       .NoneOf(GameMatcher::ECSTimeToOpponentStrike, GameMatcher::ECSPracticePlayer)))),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState))),
      collisions(game.GetGroup(GameMatcher::ECSStrokeCollisionHolder)) {}

void ECSTimeToOpponentStrikeInputCreatorSystem::Execute() {
    for (GameEntity* striker : strikers) {
        const GameEntity& opponent = *game.GetEntitiesWithECSTeam(striker->eCSTeam().GetOpponentTeam()).SingleEntity();
        for (GameEntity* ball : balls) {
            // The collision is only a trigger and its data isn't read, but two collisions would
            // create two inputs per ball.
            for ([[maybe_unused]] GameEntity* collision : collisions) {
                input.CreateEntity()->AddECSTimeToOpponentStrikeInput(striker->eCSClock().Tick, striker->eCSPlayer().Id,
                                                                      MathUtil::TimeToOpponentStrike(*ball, opponent));
            }
        }
    }
}

}  // namespace Gameplay
