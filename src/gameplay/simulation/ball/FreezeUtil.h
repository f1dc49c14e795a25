#pragma once

#include <optional>

#include "ecs/contexts/Contexts.h"
#include "ecs/generated/components/flight.h"
#include "model/cards/attributes/GameplayAttributes.h"

// Where a player who stands still would meet the ball that flies by.
namespace Gameplay::FreezeUtil {

using Metagame::GameplayAttributes;
using Platform::Vector3;

// The planned contact, unless the ball is out of reach now or where it would be met. The extra ticks are
// those from now until the ball is there.
std::optional<ECSStrokeContactComponent> SolveCharacterBallIntersection(float timeScaleFactor,
                                                                        const GameEntity& ballEntity,
                                                                        Vector3 playerPosition,
                                                                        const GameplayAttributes& attributes,
                                                                        int32_t& extraTicks);

// What a player reaches: a cylinder up to the reach centre and half a sphere above it, on his side of the
// net.
bool InsideSemiCapsule(float maxReach, Vector3 ballPosition, Vector3 reachCenter);

// The tick, counted from now, in which the ball passes the point, and its place when that tick begins. 0 when
// it is past the point or does not come there within 10 ticks; the stroke position then stays as it is.
int32_t FindFixedSteppedStrokePoint(float timeScaleFactor, Vector3 approximateStrokePoint, const GameEntity& ballEntity,
                                    Vector3& strokePosition);

// The ball is past the player.
bool IsEarlyPoint(const GameEntity& ballEntity, const GameEntity& playerEntity);

}  // namespace Gameplay::FreezeUtil
