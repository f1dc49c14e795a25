#include "gameplay/simulation/receive/ECSPlayerLetResponseSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"

namespace Gameplay {

using Platform::Vector3;

ECSPlayerLetResponseSystem::ECSPlayerLetResponseSystem(GameContext& game)
    : game(game),
      running(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSClockable, GameMatcher::ECSLetReception, GameMatcher::ECSPosition)
              .NoneOf(GameMatcher::ECSResponseTime))),
      reacting(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSClockable, GameMatcher::ECSLetReception, GameMatcher::ECSResponseTime))) {
    NeedsOneOf(running, reacting);
}

void ECSPlayerLetResponseSystem::Execute() {
    const float step = game.eCSTimeScale().scaledFixedDeltaTime();
    for (GameEntity* player : running) {
        float& timeLeft = player->eCSLetReception().TimeLeft;
        timeLeft -= step;
        if (timeLeft <= 0.0f) Turn(*player, -timeLeft);
    }
    for (GameEntity* player : reacting) {
        ECSLetReceptionComponent& let = player->eCSLetReception();
        let.TimeLeft -= step;
        if (let.TimeLeft > 0.0f) continue;
        player->eCSBallReception().Position = let.Position;
        player->RemoveECSLetReception();
    }
}

// Makes the player run to the new reception point after the ball has clipped the net. The right moment to turn was
// between two steps, `surplus` seconds ago, so the player is moved to where they would be by now.
void ECSPlayerLetResponseSystem::Turn(GameEntity& player, float surplus) {
    const Vector3 reception = player.eCSLetReception().Position;
    Vector3 position = player.eCSPosition().Position;
    float speed = player.eCSSpeed().Value;
    if (player.hasECSMovement()) {
        const ECSMovementComponent& movement = player.eCSMovement();
        speed = movement.Speed;
        position -= (movement.TargetPosition - movement.ParametricInitialPosition).Normalized() * surplus * speed;
    }
    position += (reception - position).Normalized() * speed * surplus;
    player.ReplaceECSMovement(position, surplus, reception, speed);
    player.RemoveECSLetReception();
}

}  // namespace Gameplay
