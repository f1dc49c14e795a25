#pragma once

#include <memory>
#include <span>
#include <string>
#include <type_traits>

#include "ecs/framework/WorldMemory.h"

namespace Platform {
class NetworkReader;
class NetworkWriter;
}  // namespace Platform

namespace Ecs {

// Unused components of the same type form a linked list. Returns a component's link to the next one, which is stored
// directly before the component.
inline void*& NextInPool(void* component) { return static_cast<void**>(component)[-1]; }

// Describes a type of component to the framework. All match worlds of the process share this description.
struct ComponentType {
    const char* name;      // such as "ECSBall"
    const char* fullName;  // such as "Gameplay.ECSBallComponent"
    // Creates a component. Null for flags, because all entities share one instance of a flag.
    void* (*make)(WorldMemory& memory);
    void (*destroy)(void*);  // calls the destructor, but doesn't free the memory
    void (*copy)(void* to, const void* from);
    void* flag;
    // The next two functions are null if the component can't be sent on its own in a message.
    void (*serialize)(const void* component, Platform::NetworkWriter& writer) = nullptr;
    void (*deserialize)(void* component, Platform::NetworkReader& reader) = nullptr;
};

// Describes an index with which a context finds entities by a key. `key` returns the key that is stored in a component.
struct IndexType {
    int component;
    int (*key)(const void* component);
};

struct ContextInfo {
    const char* name;  // such as "Game"
    std::span<const ComponentType> components;
    std::span<const IndexType> indices;
};

// The only instance of a flag. All entities share it, because flags have no data.
template <class T>
inline T flagInstance;

template <class T>
constexpr ComponentType DescribeComponent(const char* name, const char* fullName) {
    if constexpr (std::is_empty_v<T>) {
        return {name, fullName, nullptr, nullptr, nullptr, &flagInstance<T>};
    } else {
        ComponentType type{name,
                           fullName,
                           [](WorldMemory& memory) -> void* {
                               static_assert(alignof(T) <= alignof(void*));
                               void** link =
                                   static_cast<void**>(memory.Allocate(sizeof(void*) + sizeof(T), alignof(void*)));
                               *link = nullptr;
                               return new (link + 1) T();
                           },
                           [](void* component) { std::destroy_at(static_cast<T*>(component)); },
                           [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); },
                           nullptr};
        if constexpr (requires { &T::Serialize; }) {
            type.serialize = [](const void* component, Platform::NetworkWriter& writer) {
                static_cast<const T*>(component)->Serialize(writer);
            };
            type.deserialize = [](void* component, Platform::NetworkReader& reader) {
                static_cast<T*>(component)->Deserialize(reader);
            };
        }
        return type;
    }
}

}  // namespace Ecs
