#include "court/presentation/characters/animation/ReactionSystems.h"

#include <cmath>

#include "court/presentation/characters/CharacterVisual.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/rules.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

bool IsOnSameSide(float a, float b) { return (a < 0.0f) == (b < 0.0f); }

// Returns whether the ball is beside or behind the player, on the player's half of the court.
bool IsBeside(float playerZ, float ballZ) {
    constexpr float Margin = 0.2f;
    return IsOnSameSide(playerZ, ballZ) && std::abs(playerZ) - std::abs(ballZ) <= Margin;
}

}  // namespace

ECSBummerVisualSystem::ECSBummerVisualSystem(GameContext& game, GameStateContext& gameState)
    : game(game),
      players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSCharacterVisual))),
      shownPoints(
          gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSLocalGameState, GameStateMatcher::ECSPoint))),
      ralliesUnderWay(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSLocalGameState)
                                             .NoneOf(GameStateMatcher::ECSPoint, GameStateMatcher::ECSIntermission))) {}

void ECSBummerVisualSystem::Execute() {
    for (const GameStateEntity* shown : shownPoints) {
        const Team loser = shown->eCSPoint().ScoringTeam == Team::A ? Team::B : Team::A;
        for (const GameEntity* player : game.GetEntitiesWithECSTeam(loser)) {
            if (player->hasECSCharacterVisual()) player->eCSCharacterVisual().Visual->SetBummer(true);
        }
    }
    if (ralliesUnderWay.Empty()) return;
    for (const GameEntity* player : players) player->eCSCharacterVisual().Visual->SetBummer(false);
}

ECSGiveUpVisualSystem::ECSGiveUpVisualSystem(GameContext& game)
    : game(game),
      players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSCharacterVisual,
                                               GameMatcher::ECSGameplayAttributes))) {}

void ECSGiveUpVisualSystem::Execute() {
    for (GameEntity* player : players) {
        const ECSCharacterVisualComponent& character = player->eCSCharacterVisual();
        // Set the flag even if no ball is known to fly to the player. A client that has just reconnected may not know
        // this ball, because it missed the start of the rally.
        character.Visual->SetGaveUp(player->isECSGiveUp() && !player->hasECSMovement());
        for (const GameEntity* ball : game.GetEntitiesWithECSExpectedReceiver(player->eCSPlayer().Id)) {
            if (!ball->hasECSBallVisual()) continue;
            const Vector3 ahead{character.Orientation.x, 0.0f, character.Orientation.y};
            const Vector3 toBall = ball->eCSBallVisual().Position() - player->eCSPosition().Position;
            const bool isOnRight = Cross(ahead.Normalized(), toBall.Normalized()).y > 0.0f;
            character.Visual->SetForehand(isOnRight);
            character.Visual->SetBackhand(!isOnRight);
            player->setECSLockedMovement(player->isECSLockedMovement() || player->isECSGiveUp() ||
                                         player->isECSFlyBy());
        }
    }
}

ECSFlyByVisualSystem::ECSFlyByVisualSystem(GameContext& game)
    : game(game), players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSCharacterVisual))) {}

void ECSFlyByVisualSystem::Execute() {
    for (const GameEntity* player : players) {
        CharacterVisual& visual = *player->eCSCharacterVisual().Visual;
        if (!player->isECSFlyBy()) visual.SetFlyBy(false);
        for (const GameEntity* ball : game.GetEntitiesWithECSExpectedReceiver(player->eCSPlayer().Id)) {
            if (!ball->hasECSBallVisual()) continue;
            visual.SetFlyBy(
                player->isECSFlyBy() &&
                (visual.GetFlyBy() || IsBeside(player->eCSPosition().Position.z, ball->eCSBallVisual().Position().z)));
        }
    }
}

}  // namespace Gameplay
