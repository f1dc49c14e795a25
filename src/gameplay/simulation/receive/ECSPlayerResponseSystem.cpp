#include "gameplay/simulation/receive/ECSPlayerResponseSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/players/CharacterUtil.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "model/cards/attributes/GameplayAttributes.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

// As fast as the contact was planned with, or the ball would be struck without him.
float SpeedTowards(const GameEntity& player, Vector3 place) {
    const Vector3 position = player.eCSPosition().Position;
    return CharacterUtil::GetCharacterSpeedByMovementDirection(
        *player.eCSGameplayAttributes().CharacterAttributes, place - position, player.eCSSpeed().Value,
        position.z < 0.0f ? HalfCourtSide::Negative : HalfCourtSide::Positive);
}

}  // namespace

ECSPlayerResponseSystem::ECSPlayerResponseSystem(GameContext& game, const GameConfig& config)
    : game(game),
      config(config),
      players(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPosition, GameMatcher::ECSSpeed,
                                                     GameMatcher::ECSResponseTime, GameMatcher::ECSBallReception,
                                                     GameMatcher::ECSClockable, GameMatcher::ECSStaminaSpeed)))),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSStrokeContact, GameMatcher::ECSBall))) {}

void ECSPlayerResponseSystem::Execute() {
    for (GameEntity* player : players) {
        float& timeLeft = player->eCSResponseTime().TimeLeft;
        const float left = timeLeft;
        timeLeft -= game.eCSTimeScale().scaledFixedDeltaTime();
        if (left <= 0.0f) StartRun(*player, -left);
    }
}

// The reaction ended so much time before this step. A player who is not swinging has run since then: he goes back to
// where he was, forward for the same time on his new way, and the movement of this step carries him on.
void ECSPlayerResponseSystem::StartRun(GameEntity& player, float overrun) const {
    Vector3& position = player.eCSPosition().Position;
    const Vector3 reception = player.eCSBallReception().Position;
    const float ownSpeed = player.eCSSpeed().Value;
    float speed = SpeedTowards(player, reception);

    float surplus = 0.0f;
    if (!player.hasECSStroking()) {
        if (player.hasECSMovement()) {
            const ECSMovementComponent& movement = player.eCSMovement();
            position -=
                (movement.TargetPosition - movement.ParametricInitialPosition).Normalized() * movement.Speed * overrun;
        }
        position += (reception - position).Normalized() * speed * overrun;
        surplus = overrun;
    }

    const float needed = GetSpeedNeeded(player);
    player.eCSStaminaSpeed().Value = (ownSpeed < needed ? ownSpeed : needed) * config.StaminaParameters.ReceiveK();

    if (player.isECSLongCatchBoost()) {
        speed *= player.eCSGameplayAttributes().CharacterAttributes->StringSkills().LongCatch.CurrentSpeedBoost;
    }
    player.ReplaceECSMovement(position, surplus, reception, speed);
    player.RemoveECSResponseTime();
    player.RemoveECSBallReception();
}

// The speed that just makes the contact; the player's own when there is no such speed.
float ECSPlayerResponseSystem::GetSpeedNeeded(const GameEntity& player) const {
    const float ownSpeed = player.eCSSpeed().Value;
    float needed = ownSpeed;
    for (GameEntity* ball : balls) {
        const float timeToRun = game.eCSTimeScale().scaledFixedDeltaTime() *
                                    static_cast<float>(ball->eCSStrokeContact().TicksFromInitialPosition) -
                                player.eCSResponseTime().InitialDuration;
        needed = Distance(player.eCSBallReception().Position, player.eCSPosition().Position) / timeToRun;
    }
    return needed > 0.0f ? needed : ownSpeed;
}

}  // namespace Gameplay
