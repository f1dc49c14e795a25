#pragma once

#include <optional>

#include "ecs/contexts/Contexts.h"
#include "ecs/generated/components/flight.h"
#include "model/cards/attributes/GameplayAttributes.h"

// Calculates where a player who stands still can strike a ball that flies past.
namespace Gameplay::FreezeUtil {

using Metagame::GameplayAttributes;
using Platform::Vector3;

// Returns where and how the player will strike the ball. Returns nothing if the ball is out of the player's reach,
// either now or at the planned contact. Sets `extraTicks` to the number of ticks until the contact.
std::optional<ECSStrokeContactComponent> SolveCharacterBallIntersection(float timeScaleFactor,
                                                                        const GameEntity& ballEntity,
                                                                        Vector3 playerPosition,
                                                                        const GameplayAttributes& attributes,
                                                                        int32_t& extraTicks);

// Returns true if the ball is within the player's reach: a cylinder from the ground up to `reachCenter`, with a
// hemisphere on top. The reach ends at the net.
bool InsideSemiCapsule(float maxReach, Vector3 ballPosition, Vector3 reachCenter);

// Returns the number of ticks until the ball passes `approximateStrokePoint`, and sets `strokePosition` to the ball's
// position at the start of that tick. Returns 0 and leaves `strokePosition` unchanged if the ball has already passed
// the point, or doesn't pass it within 10 ticks.
int32_t FindFixedSteppedStrokePoint(float timeScaleFactor, Vector3 approximateStrokePoint, const GameEntity& ballEntity,
                                    Vector3& strokePosition);

// Returns true if the ball is already more than 1 m past the player. If they haven't struck it by then, they miss it.
bool IsEarlyPoint(const GameEntity& ballEntity, const GameEntity& playerEntity);

}  // namespace Gameplay::FreezeUtil
