#include "court/presentation/characters/animation/ECSCharacterVisualAnimationSystems.h"

#include "court/presentation/characters/CharacterVisual.h"
#include "court/presentation/characters/animation/CelebrationSystems.h"
#include "court/presentation/characters/animation/ECSWalkBackVisualSystem.h"
#include "court/presentation/characters/animation/FakeStrokeSystems.h"
#include "court/presentation/characters/animation/LocomotionSystems.h"
#include "court/presentation/characters/animation/ReactionSystems.h"
#include "court/presentation/characters/animation/RunSmokeSystems.h"
#include "court/presentation/characters/animation/ServeBounceSystems.h"
#include "court/presentation/characters/animation/ServeTossSystems.h"
#include "court/presentation/characters/animation/StepDirections.h"
#include "court/presentation/characters/animation/StrokeAnimationSystems.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/players/CharacterUtil.h"
#include "model/cards/attributes/GameplayAttributes.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

// Returns which fraction of the distance is covered in the given time.
float ShareOfWay(float seconds, float distance, float speed) {
    const float duration = distance / speed;
    return duration > 0.0f ? Platform::Mathf::Clamp01(seconds / duration) : 1.0f;
}

float GetRunDistance(const GameEntity& player) {
    Vector3 place = player.eCSPosition().Position;
    float distance = 0.0f;
    if (player.hasECSMovement()) {
        // A player who gets a new destination still runs towards the old one during their response time. In this case,
        // count only the distance that they cover during that time.
        const ECSMovementComponent& movement = player.eCSMovement();
        const Vector3 way = movement.TargetPosition - movement.ParametricInitialPosition;
        const float share = player.hasECSResponseTime()
                                ? ShareOfWay(player.eCSGameplayAttributes().CharacterAttributes->ResponseTime(),
                                             way.Magnitude(), movement.Speed)
                                : 1.0f;
        place = movement.ParametricInitialPosition + way * share;
        distance = Distance(place, movement.ParametricInitialPosition);
    }
    if (!player.hasECSBallReception()) return distance;
    const float toBall = Distance(player.eCSBallReception().Position, place);
    if (!player.hasECSLetReception()) return distance + toBall;
    return distance + toBall * ShareOfWay(player.eCSLetReception().TimeLeft, toBall, player.eCSSpeed().Value);
}

}  // namespace

ECSCharacterAnimationSpeedSystem::ECSCharacterAnimationSpeedSystem(GameContext& game)
    : game(game),
      players(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSSpeed, GameMatcher::ECSClock))) {}

void ECSCharacterAnimationSpeedSystem::Execute() {
    for (const GameEntity* player : players) {
        const float pace = player->hasECSStroking()
                               ? player->eCSStroking().AnimationSpeedMultiplier
                               : CharacterUtil::GetCharacterSpeedMultiplier(player->eCSSpeed().Value);
        player->eCSCharacterVisual().Visual->SetAnimationSpeedMultiplier(pace * game.eCSTimeScale().Factor);
    }
}

ECSRunDistanceSystem::ECSRunDistanceSystem(GameContext& game)
    : runners(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSCharacterVisual)
              .AnyOf(GameMatcher::ECSBallReception, GameMatcher::ECSLetReception, GameMatcher::ECSMovement))) {}

void ECSRunDistanceSystem::Execute() {
    for (const GameEntity* player : runners) {
        player->eCSCharacterVisual().Visual->SetRunDistance(GetRunDistance(*player));
    }
}

ECSResetVisualSystem::ECSResetVisualSystem(GameContext& game, GameStateContext& gameState)
    : characters(game.GetGroup(GameMatcher::ECSCharacterVisual)),
      serveStarts(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSRules)
                                         .AnyOf(GameStateMatcher::ECSStartRally, GameStateMatcher::ECSRetryServe))),
      points(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSPoint, GameStateMatcher::ECSRules))) {}

void ECSResetVisualSystem::Execute() {
    // Before a new rally, the display of the score covers the court, so the characters can change their poses at once.
    // Before a repeated serve, the court stays visible, so blend the poses instead.
    const bool isCovered = serveStarts.Empty() || !serveStarts.SingleEntity()->hasECSRetryServe();
    for (GameEntity* player : characters) {
        ECSCharacterVisualComponent& character = player->eCSCharacterVisual();
        if (!serveStarts.Empty()) {
            character.Visual->ResetAnimatorParameters(isCovered);
            // Spectators' clients aren't told when the players are moved to their places for the serve, so move the
            // visible characters here.
            player->ReplaceECSResetPlayerVisual(player->eCSPosition().Position);
            // The winner might still face the camera, so turn both players back to the net.
            const Platform::Vector3 ahead = StepDirections::GetCourtForwardDirection(*player);
            if (isCovered) character.Orientation = {ahead.x, ahead.z};
        }
        if (!points.Empty()) character.Visual->ResetStrokeParameters();
    }
}

ECSCharacterVisualAnimationSystems::ECSCharacterVisualAnimationSystems(Contexts& contexts, const GameConfig& config)
    : Feature("Player Animation Systems") {
    GameContext& game = contexts.game();
    GameStateContext& gameState = contexts.gameState();
    Add<ECSCharacterAnimationSpeedSystem>(game);
    Add<ECSRunDistanceSystem>(game);
    Add<ECSWalkBackVisualSystem>(game, gameState);
    Add<ECSLegsVisualAnimationSystem>(config, game, gameState);
    Add<ECSThrowAnimationSystem>(config, game);
    Add<ECSPrepareAnimationSystem>(game, config);
    Add<ECSFakeStrokeAnimationSystem>(config, game);
    Add<ECSBummerVisualSystem>(game, gameState);
    Add<ECSGiveUpVisualSystem>(game);
    Add<ECSFlyByVisualSystem>(game);
    Add<ECSStrokeAnimationSystem>(game);
    Add<ECSServeBounceAnimationSystems>(contexts);
    Add<ECSCelebrationSystems>(contexts);
    Add<ECSResetVisualSystem>(game, gameState);
    Add<ECSSmokeRunDisableSystem>(game);
}

}  // namespace Gameplay
