#pragma once

#include <vector>

#include "ecs/generated/GameContext.h"
#include "platform/wire/NetworkReader.h"
#include "platform/wire/NetworkWriter.h"

// Serializes all components of an entity that have their own message format, without needing a catalogue. No component
// of the Game context has one at present; matches exchange the records of EntityNetworkSerializer.
namespace Gameplay::EntitySerializer {

Platform::NetworkWriter SerializeEntity(const GameEntity& entity, int16_t messageType);
// Reads a message from after its type, and removes every component that the message lacks.
void DeserializeEntity(GameEntity& entity, Platform::NetworkReader& reader);

std::vector<int> GetSerializableComponentsIndices(const GameEntity& entity);

}  // namespace Gameplay::EntitySerializer
