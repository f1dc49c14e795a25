#pragma once

#include <cstdint>

class GameEntity;

namespace Gameplay {

// The time from the toss until the serving player should strike the ball.
inline constexpr float TossSeconds = 0.8f;

// Plans where and when the serving player strikes the tossed ball, and stores this contact on the given entity. Both
// the player and the ball need it.
void PlanServeContact(GameEntity& playerOrBall, const GameEntity& server, int32_t tossTick);

}  // namespace Gameplay
