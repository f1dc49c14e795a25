#pragma once

#include <cstdint>

class GameEntity;

namespace Gameplay {

// From the toss to the moment when the server should strike the ball.
inline constexpr float TossSeconds = 0.8f;

// Plans how the server meets his toss. Both he and the ball carry the plan.
void PlanServeContact(GameEntity& playerOrBall, const GameEntity& server, int32_t tossTick);

}  // namespace Gameplay
