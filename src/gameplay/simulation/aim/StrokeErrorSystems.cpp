/*
 * Adds a random miss to aimed strokes. Each system goes through the balls and the players that
 * carry its distribution's component, collects the aimed stroke and the size of the error, and
 * lets a polar error strategy draw a new target and launch velocity, which end up in the player's
 * stroke info. The stroke info must already contain the target and the time to land, because the
 * draw starts from them. The flag ECSRandomPolarIntersectionError selects the strategy that also
 * takes the inbounds area.
 */
#include "gameplay/simulation/aim/StrokeErrorSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/aim/PolarErrors.h"
#include "gameplay/simulation/ball/FlightConstants.h"

namespace Gameplay {

namespace {

// Expects a single court entity, whose terminal velocity goes into the flight constants. The start
// of the stroke comes from ECSStrokeContact, the rest from the stroke info.
AimedStroke StrokeOf(const GameEntity& player, GameStateContext& gameState) {
    const GameStateEntity& court = *gameState.GetGroup(GameStateMatcher::ECSCourtTerrain).SingleEntity();
    const ECSStrokeInfoComponent& info = player.eCSStrokeInfo();
    return {FlightConstants(1.0f, court.eCSCourtTerrain().TerminalVelocity()), player.eCSStrokeContact().StrokePoint,
            info.TargetPosition, info.TimeToLand};
}

// The ball's score determines the size of the error. The swipe's NormalizedSpeed only matters for
// players with the multiplier flag.
float RadialErrorOf(const GameEntity& player, const GameEntity& ball, const GameplayParamsAsset& parameters) {
    const float score = static_cast<float>(ball.eCSBallScore().Score);
    return player.isECSPolarErrorMultiplierWithSwipeSpeed()
               ? RadialErrorOfSwipe(parameters, score, player.eCSStrokeInfo().NormalizedSpeed)
               : RadialError(parameters, score);
}

// If a player has several inbounds areas, the last one wins. Without an area, the result is a
// default Rect.
Platform::Rect InboundsOf(const GameEntity& player, GameStateContext& gameState) {
    Platform::Rect inbounds;
    for (const GameStateEntity* area : gameState.GetEntitiesWithECSInboundsArea(player.eCSPlayer().Id)) {
        inbounds = area->eCSRect().Value;
    }
    return inbounds;
}

// Leaves TargetPosition alone and writes the moved target to RandomPosition. Otherwise, another
// run on the same stroke info would add its error on top of the previous one.
void Store(GameEntity& player, const PolarRandomizedAim& aim) {
    ECSRandomPolarInputTypeComponent& drawn = player.eCSRandomPolarInputType();
    // The assignment below overwrites the whole component, so the debug switch has to be saved
    // first and put back afterwards.
    const bool showDebug = drawn.ShowDebug;
    drawn = aim.RandomPolar;
    drawn.ShowDebug = showDebug;
    player.eCSStrokeInfo().RandomPosition = aim.TargetPosition;
    player.eCSStrokeInfo().StrokeVelocity = aim.StrokeVelocity;
}

}  // namespace

ECSPolarGaussianStrokeScheduleSystem::ECSPolarGaussianStrokeScheduleSystem(const GameplayParamsAsset& parameters,
                                                                           GameContext& game,
                                                                           GameStateContext& gameState)
    : parameters(parameters),
      game(game),
      gameState(gameState),
      balls(Needs(game.GetGroup(GameMatcher::ECSBallScore))),
      players(
          Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSStrokeInfo,
                                                 GameMatcher::ECSPlayer, GameMatcher::ECSStrokeSeed,
                                                 GameMatcher::ECSStrokeContact, GameMatcher::ECSGaussianDistribution,
                                                 GameMatcher::ECSRandomPolarInputType, GameMatcher::ECSTeam)
                                  .NoneOf(GameMatcher::ECSStroker)))) {}

void ECSPolarGaussianStrokeScheduleSystem::Execute() {
    // Each ball's pass overwrites the result of the one before. Without a ball, the stroke info
    // stays as it was.
    for (const GameEntity* ball : balls) {
        for (GameEntity* player : players) {
            const AimedStroke stroke = StrokeOf(*player, gameState);
            const float radialError = RadialErrorOf(*player, *ball, parameters);
            // The draw depends on these two seeds instead of a running generator, so the same
            // stroke, radial error and seeds lead to the same result again.
            const int32_t seed = game.eCSSeed().Seed;
            const int32_t tick = player->eCSStrokeSeed().StrokeSeed;
            Store(*player, player->isECSRandomPolarIntersectionError()
                               ? PolarGaussianErrorStrokeIntersectionStrategy::InitialVelocity(
                                     stroke, radialError, seed, tick, InboundsOf(*player, gameState))
                               : PolarGaussianErrorStrokeStrategy::InitialVelocity(stroke, radialError, seed, tick));
        }
    }
}

ECSPolarUniformStrokeScheduleSystem::ECSPolarUniformStrokeScheduleSystem(const GameplayParamsAsset& parameters,
                                                                         GameContext& game, GameStateContext& gameState)
    : parameters(parameters),
      gameState(gameState),
      balls(Needs(game.GetGroup(GameMatcher::ECSBallScore))),
      players(Needs(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSStrokeInfo, GameMatcher::ECSPlayer,
                                           GameMatcher::ECSStrokeContact, GameMatcher::ECSUniformDistribution,
                                           GameMatcher::ECSRandomPolarInputType, GameMatcher::ECSTeam)
                            .NoneOf(GameMatcher::ECSStroker)))) {}

// The strategies get the system's own generator instead of a seed. All players share it, so the
// order of the players affects which error each of them gets.
void ECSPolarUniformStrokeScheduleSystem::Execute() {
    for (const GameEntity* ball : balls) {
        for (GameEntity* player : players) {
            const AimedStroke stroke = StrokeOf(*player, gameState);
            const float radialError = RadialErrorOf(*player, *ball, parameters);
            Store(*player, player->isECSRandomPolarIntersectionError()
                               ? PolarUniformErrorStrokeIntersectionStrategy::InitialVelocity(
                                     stroke, radialError, InboundsOf(*player, gameState), random)
                               : PolarUniformErrorStrokeStrategy::InitialVelocity(stroke, radialError, random));
        }
    }
}

}  // namespace Gameplay
