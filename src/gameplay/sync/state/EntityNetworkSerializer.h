#pragma once

#include <string>

#include "ecs/generated/GameContext.h"
#include "ecs/generated/HistoryContext.h"
#include "ecs/generated/RemoteStateContext.h"

namespace Platform {
class NetworkReader;
class NetworkWriter;
}  // namespace Platform

// The state of one ball or player that client and server share: the components that the catalogue marks as
// synced. It travels whole, is kept as a snapshot in the client's history, and is compared with what the server
// says of the same tick.
namespace Gameplay::EntityNetworkSerializer {

// The record: a 16-bit count, then for each component its 16-bit id and its fields.
void Serialize(const GameEntity& entity, Platform::NetworkWriter& writer);
// Gives the entity the state of the record; synced components that the record lacks are removed. Throws a
// WireError on a bad record, with the entity half filled.
void Deserialize(RemoteStateEntity& entity, Platform::NetworkReader& reader);

// Makes the target's synced state that of the source. Other components of the target stay.
void Overwrite(GameEntity& target, const RemoteStateEntity& source);
void Overwrite(HistoryEntity& target, const GameEntity& source);

// Whether the client's snapshot differs from the server's state beyond the tolerances.
bool Divergents(const HistoryEntity& entity, const RemoteStateEntity& remoteEntity);
// What differs, for people; empty when nothing does.
std::string LogDiscrepancies(const HistoryEntity& entity, const RemoteStateEntity& remoteEntity);

}  // namespace Gameplay::EntityNetworkSerializer
