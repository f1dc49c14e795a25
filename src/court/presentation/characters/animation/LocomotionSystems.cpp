#include "court/presentation/characters/animation/LocomotionSystems.h"

#include <algorithm>
#include <cmath>

#include "court/presentation/FrameFraction.h"
#include "court/presentation/characters/CharacterVisual.h"
#include "court/presentation/characters/animation/StepDirections.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/movement.h"
#include "model/cards/attributes/GameplayAttributes.h"

namespace Gameplay {

using namespace StepDirections;

namespace {

constexpr auto PlayersOnCourt =
    GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSCharacterVisual, GameMatcher::ECSGameplayAttributes,
                       GameMatcher::ECSPosition, GameMatcher::ECSTeam);

// Returns how far a running player turns their head to see the net: 0 if the net is ahead, 1 or -1 if it is at a right
// angle, and 1.6 or -1.6 if it is behind the player.
float GetLookDirection(Vector3 forward, Vector3 orientation) {
    constexpr float Behind = 1.6f;
    const float aside = Cross(forward, orientation).y;
    if (Dot(forward, orientation) > 0.0f) return aside;
    return aside < 0.0f ? -Behind : Behind;
}

// Returns the direction to turn to next. A turn of more than 120 degrees goes to one side first, because interpolating
// between opposite directions would pass through zero.
Platform::Vector2 TurnTowards(Platform::Vector2 from, Platform::Vector2 to) {
    constexpr float FarApart = 120.0f;
    if (Angle(Vector3{from.x, 0.0f, from.y}, Vector3{to.x, 0.0f, to.y}) <= FarApart) return to;
    const Platform::Vector2 side{to.y, -to.x};
    return from.x * side.x + from.y * side.y >= 0.0f ? side : Platform::Vector2{-side.x, -side.y};
}

}  // namespace

ECSLegsVisualAnimationSystem::ECSLegsVisualAnimationSystem(const GameConfig& config, GameContext& game,
                                                           GameStateContext& gameState)
    : config(config),
      game(game),
      players(game.GetGroup(PlayersOnCourt)),
      finishedRallies(gameState.GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSLocalGameState)
              .AnyOf(GameStateMatcher::ECSPoint, GameStateMatcher::ECSFault, GameStateMatcher::ECSEndGame))) {}

void ECSLegsVisualAnimationSystem::Execute() {
    for (const GameEntity* player : players) MoveLegs(*player);
}

void ECSLegsVisualAnimationSystem::MoveLegs(const GameEntity& player) const {
    constexpr float CloseToNet = 6.5f;
    CharacterVisual& visual = *player.eCSCharacterVisual().Visual;
    const Steps steps = GetSteps(player, GetOrientation(player), config.PlayerMovementVisualParameters);
    const bool moves = GetVisibleWalk(player).has_value(), jogs = player.isECSJogging() && !visual.walkBack;
    visual.SetMoving(moves);
    visual.SetRunning(moves && !jogs && !steps.isShort);
    visual.SetSideStepping(
        jogs || (steps.direction == StepDirection::Sideway && steps.isShort && moves && !visual.GetPrepare()));

    const bool isAboutToServe = player.hasECSServer() && !player.hasECSStroking() && !player.isECSStroker();
    visual.SetIdleIndex(std::abs(visual.Object().transform.Position().z) < CloseToNet, player.isECSServiceReceiver(),
                        isAboutToServe);
    // Practice modes and lessons have no game state, and their players always wait for the next ball.
    visual.SetInGame(!finishedRallies.Empty());
    visual.SetServerWalk(isAboutToServe);

    const float fastest =
        player.eCSGameplayAttributes().CharacterAttributes->CharacterSpeed() * game.eCSTimeScale().Factor;
    visual.SetRunSpeed(fastest, steps.direction == StepDirection::Backward && steps.isShort);
    visual.SetSideWalkSpeed(fastest);
    if (player.hasECSStamina()) {
        visual.SetStamina(player.eCSStamina().CurrentValue / player.eCSStamina().MaxValue);
    }
}

ECSPlayerOrientationVisualSystem::ECSPlayerOrientationVisualSystem(GameContext& game, const GameConfig& config)
    : config(config), players(game.GetGroup(PlayersOnCourt)) {}

void ECSPlayerOrientationVisualSystem::Execute() {
    constexpr float TurnPerFrame = 0.1f;
    for (const GameEntity* player : players) {
        ECSCharacterVisualComponent& character = player->eCSCharacterVisual();
        const Vector3 orientation = GetOrientation(*player), forward = GetCourtForwardDirection(*player);
        const Steps steps = GetSteps(*player, orientation, config.PlayerMovementVisualParameters);
        const bool keepsFacingNet = steps.isShort && steps.direction != StepDirection::Forward;

        // After winning the point, the player near the camera turns towards it.
        const bool turnsToCamera = player->hasECSCelebration() && player->isECSCameraAnchor();
        const Vector3 target = turnsToCamera ? -forward : keepsFacingNet ? forward : orientation;
        character.Orientation +=
            (TurnTowards(character.Orientation, {target.x, target.z}) - character.Orientation) * TurnPerFrame;
        const Vector3 ahead{character.Orientation.x, 0.0f, character.Orientation.y};
        if (ahead.Normalized() != Vector3{}) {
            character.Visual->Object().transform.SetRotation(Platform::Quaternion::LookRotation(ahead));
        }
        character.Visual->SetLookDirection(keepsFacingNet ? 0.0f : GetLookDirection(forward, orientation.Normalized()));
    }
}

ECSPlayerMovementVisualSystem::ECSPlayerMovementVisualSystem(const Platform::Time& time, GameContext& game)
    : time(time),
      game(game),
      standing(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSInterpolation, GameMatcher::ECSPosition,
                                                GameMatcher::ECSPlayer, GameMatcher::ECSRootTransform)
                                 .NoneOf(GameMatcher::ECSMovement, GameMatcher::ECSResetPlayerVisual))),
      moving(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSMovement, GameMatcher::ECSPlayer,
                                              GameMatcher::ECSPosition, GameMatcher::ECSRootTransform)
                               .NoneOf(GameMatcher::ECSResetPlayerVisual))),
      misplaced(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPosition, GameMatcher::ECSPlayer,
                                                 GameMatcher::ECSRootTransform, GameMatcher::ECSResetPlayerVisual))) {}

void ECSPlayerMovementVisualSystem::Execute() {
    const auto approach = [this](const GameEntity& player, Vector3 place) {
        Platform::Transform& root = player.eCSRootTransform().Transform->transform;
        if (player.hasECSCharacterVisual()) {
            if (const auto& back = player.eCSCharacterVisual().Visual->walkBack) {
                return root.SetPosition(MoveTowards(root.Position(), back->target, back->speed * time.deltaTime));
            }
        }
        root.SetPosition(Lerp(root.Position(), place, player.eCSInterpolation().Ratio));
    };
    for (const GameEntity* player : standing) approach(*player, player->eCSPosition().Position);
    for (const GameEntity* player : moving) {
        const ECSMovementComponent& movement = player->eCSMovement();
        const float next = std::min(movement.ParametricTime + game.eCSTimeScale().scaledFixedDeltaTime(),
                                    movement.TimeToReachParametricTarget());
        const Vector3 nextPlace = movement.ParametricInitialPosition + GetVelocity(*player) * next;
        approach(*player, Lerp(player->eCSPosition().Position, nextPlace, FrameFraction(time)));
    }
    for (GameEntity* player : misplaced) {
        player->eCSRootTransform().Transform->transform.SetPosition(player->eCSPosition().Position);
        player->RemoveECSResetPlayerVisual();
    }
}

ECSTeleportPlayerSystem::ECSTeleportPlayerSystem(GameContext& game)
    : ReactiveSystem(game.GetGroup(GameMatcher::ECSTeleportVisual)) {}

bool ECSTeleportPlayerSystem::Filter(GameEntity* player) {
    return player->hasECSTeleportVisual() && player->hasECSCharacterVisual();
}

void ECSTeleportPlayerSystem::Execute(const Entities& players) {
    for (GameEntity* player : players) {
        player->eCSCharacterVisual().Visual->Object().transform.SetPosition(player->eCSTeleportVisual().Position);
        player->RemoveECSTeleportVisual();
    }
}

}  // namespace Gameplay
