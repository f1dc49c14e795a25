#pragma once

#include <span>
#include <string>

#include "ecs/framework/Entity.h"

namespace Platform {
class NetworkReader;
class NetworkWriter;
}  // namespace Platform

namespace Gameplay {

// What the entity state record does with one kind of component. The pointers stand for that component's objects.
struct SyncedComponent {
    int remoteState;
    int game;
    int history;
    const char* name;  // "ECSBall"

    void (*write)(Platform::NetworkWriter& writer, const void* component);
    // Reads the component and gives it to the entity, under the number that it has there.
    void (*read)(Platform::NetworkReader& reader, Ecs::EntityBase& entity, int index);
    bool (*agree)(const void* ours, const void* theirs);
    std::string (*compareAsText)(const void* ours, const void* theirs);
};

// In the order of their RemoteState numbers.
std::span<const SyncedComponent> SyncedComponents();
// By number; nothing for a component that is not synced.
const SyncedComponent* FindSyncedComponent(int remoteState);

}  // namespace Gameplay
