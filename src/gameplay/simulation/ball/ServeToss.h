#pragma once

#include <cstdint>

class GameEntity;

namespace Gameplay {

// The time in seconds from the toss until the serving player should strike the ball.
inline constexpr float TossSeconds = 0.8f;

// Plans where and when the serving player strikes the tossed ball, and stores this plan in `playerOrBall`. Call it once
// for the player and once for the ball, because both need the plan.
void PlanServeContact(GameEntity& playerOrBall, const GameEntity& server, int32_t tossTick);

}  // namespace Gameplay
