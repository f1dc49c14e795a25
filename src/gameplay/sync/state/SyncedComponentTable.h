#pragma once

#include <span>
#include <string>

#include "ecs/framework/Entity.h"

namespace Platform {
class NetworkReader;
class NetworkWriter;
}  // namespace Platform

namespace Gameplay {

// Describes how to send, receive and compare one kind of component in the states of balls and players. The void
// pointers point to components of this kind.
struct SyncedComponent {
    int remoteState;
    int game;
    int history;
    const char* name;  // such as "ECSBall"

    void (*write)(Platform::NetworkWriter& writer, const void* component);
    // Reads a component and adds it to the entity. `index` is the component's index in the entity.
    void (*read)(Platform::NetworkReader& reader, Ecs::EntityBase& entity, int index);
    bool (*agree)(const void* ours, const void* theirs);
    std::string (*compareAsText)(const void* ours, const void* theirs);
};

// Returns all synced components, ordered by their RemoteState numbers.
std::span<const SyncedComponent> SyncedComponents();
// Returns null if there is no synced component with this number.
const SyncedComponent* FindSyncedComponent(int remoteState);

}  // namespace Gameplay
