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

// Returns how fast the player runs towards `place`. The planned time of the stroke is based on the same speed. With any
// other speed, the player wouldn't be at `place` at that time.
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

// Starts the player's run to the ball. The player's reaction time ended between two steps, `overrun` seconds ago, so
// they are moved to where they would be by now. Players who are still swinging aren't moved.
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

// Returns the speed at which the player reaches the ball just in time. Returns their normal speed if no stroke is
// planned or if no time is left.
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
