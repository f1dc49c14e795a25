#pragma once

#include <optional>

#include "ecs/contexts/Contexts.h"
#include "ecs/generated/components/flight.h"
#include "model/cards/attributes/GameplayAttributes.h"

// Finds where a player who stands still would meet a ball that flies by.
namespace Gameplay::FreezeUtil {

using Metagame::GameplayAttributes;
using Platform::Vector3;

// Returns the planned contact, or nothing if the ball is out of reach, either now or at the contact. Sets extraTicks to
// the number of ticks until the contact.
std::optional<ECSStrokeContactComponent> SolveCharacterBallIntersection(float timeScaleFactor,
                                                                        const GameEntity& ballEntity,
                                                                        Vector3 playerPosition,
                                                                        const GameplayAttributes& attributes,
                                                                        int32_t& extraTicks);

// Returns true if the ball is within the player's reach: a cylinder up to the reach centre with half a sphere on top,
// limited to the player's side of the net.
bool InsideSemiCapsule(float maxReach, Vector3 ballPosition, Vector3 reachCenter);

// Returns the number of ticks until the ball passes the point, and sets strokePosition to the ball's position at the
// start of that tick. Returns 0 and leaves strokePosition unchanged if the ball is already past the point, or doesn't
// reach it within 10 ticks.
int32_t FindFixedSteppedStrokePoint(float timeScaleFactor, Vector3 approximateStrokePoint, const GameEntity& ballEntity,
                                    Vector3& strokePosition);

// Returns true if the ball is more than 1 m past the player.
bool IsEarlyPoint(const GameEntity& ballEntity, const GameEntity& playerEntity);

}  // namespace Gameplay::FreezeUtil
