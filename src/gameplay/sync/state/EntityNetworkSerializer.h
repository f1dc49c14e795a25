#pragma once

#include <string>

#include "ecs/generated/GameContext.h"
#include "ecs/generated/HistoryContext.h"
#include "ecs/generated/RemoteStateContext.h"

namespace Platform {
class NetworkReader;
class NetworkWriter;
}  // namespace Platform

// Handles the state of a ball or player that client and server share: all components that the catalogue marks as
// synced. The state is always sent as a whole. The client keeps snapshots of it in its history and compares them with
// the server's state of the same tick.
namespace Gameplay::EntityNetworkSerializer {

// Writes a record: a 16-bit count, then each component's 16-bit id and fields.
void Serialize(const GameEntity& entity, Platform::NetworkWriter& writer);
// Applies a record to the entity, and removes synced components that the record lacks. Throws a WireError if the record
// is invalid, which leaves the entity partly filled.
void Deserialize(RemoteStateEntity& entity, Platform::NetworkReader& reader);

// Replaces the target's synced components with those of the source. Other components of the target stay.
void Overwrite(GameEntity& target, const RemoteStateEntity& source);
void Overwrite(HistoryEntity& target, const GameEntity& source);

// Whether the client's snapshot differs from the server's state beyond the tolerances.
bool Divergents(const HistoryEntity& entity, const RemoteStateEntity& remoteEntity);
// Describes the differences for developers. Empty if there are none.
std::string LogDiscrepancies(const HistoryEntity& entity, const RemoteStateEntity& remoteEntity);

}  // namespace Gameplay::EntityNetworkSerializer
