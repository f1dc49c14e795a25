#pragma once

#include <vector>

#include "ecs/generated/GameContext.h"
#include "platform/wire/NetworkReader.h"
#include "platform/wire/NetworkWriter.h"

// Carries whatever components of an entity have a form of their own in messages, without a catalogue of them.
// Today no component of the Game context has one; matches exchange the records of EntityNetworkSerializer.
namespace Gameplay::EntitySerializer {

Platform::NetworkWriter SerializeEntity(const GameEntity& entity, int16_t messageType);
// Reads what follows the message type. Every component that the message lacks is removed.
void DeserializeEntity(GameEntity& entity, Platform::NetworkReader& reader);

std::vector<int> GetSerializableComponentsIndices(const GameEntity& entity);

}  // namespace Gameplay::EntitySerializer
