#pragma once

#include <string>

#include "ecs/generated/GameContext.h"
#include "ecs/generated/HistoryContext.h"
#include "ecs/generated/RemoteStateContext.h"

namespace Platform {
class NetworkReader;
class NetworkWriter;
}  // namespace Platform

// Functions for the part of a ball's or player's state that client and match server share: all components that are
// marked as synced in src/ecs/catalogue. These components are always sent together. The client keeps snapshots of them,
// and compares the snapshots with the match server's state of the same tick.
namespace Gameplay::EntityNetworkSerializer {

// Writes the entity's state: the number of components in 16 bits, then each component's 16-bit id and fields.
void Serialize(const GameEntity& entity, Platform::NetworkWriter& writer);
// Reads a state into the entity, and removes all synced components that the state doesn't contain. Throws a WireError
// if the state is invalid. In this case, the entity contains the part that was read.
void Deserialize(RemoteStateEntity& entity, Platform::NetworkReader& reader);

// Replaces the target's synced components with those of the source. Other components of the target stay.
void Overwrite(GameEntity& target, const RemoteStateEntity& source);
void Overwrite(HistoryEntity& target, const GameEntity& source);

// Returns true if the difference between the client's snapshot and the match server's state exceeds the tolerances.
bool Divergents(const HistoryEntity& entity, const RemoteStateEntity& remoteEntity);
// Describes for developers how the client's snapshot differs from the match server's state. Returns an empty string if
// both are equal within the tolerances.
std::string LogDiscrepancies(const HistoryEntity& entity, const RemoteStateEntity& remoteEntity);

}  // namespace Gameplay::EntityNetworkSerializer
