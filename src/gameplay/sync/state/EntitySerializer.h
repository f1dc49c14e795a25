#pragma once

#include <vector>

#include "ecs/generated/GameContext.h"
#include "platform/wire/NetworkReader.h"
#include "platform/wire/NetworkWriter.h"

// Functions that serialize an entity, but only those of its components that have their own message format. At present,
// no component of the Game context has one. Matches use EntityNetworkSerializer instead.
namespace Gameplay::EntitySerializer {

Platform::NetworkWriter SerializeEntity(const GameEntity& entity, int16_t messageType);
// Reads the rest of a message whose type has already been read. Removes all of the entity's components that the message
// doesn't contain.
void DeserializeEntity(GameEntity& entity, Platform::NetworkReader& reader);

std::vector<int> GetSerializableComponentsIndices(const GameEntity& entity);

}  // namespace Gameplay::EntitySerializer
