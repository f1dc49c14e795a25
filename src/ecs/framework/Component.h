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

// Which one follows in the pool, where unused components of a type wait. It stands before each of them.
inline void*& NextInPool(void* component) { return static_cast<void**>(component)[-1]; }

// What the framework knows of a component type. The tables of them are shared by all worlds of a process.
struct ComponentType {
    const char* name;      // "ECSBall"
    const char* fullName;  // "Gameplay.ECSBallComponent"
    // Nothing for a flag, which has one shared instance.
    void* (*make)(WorldMemory& memory);
    void (*destroy)(void*);  // and leaves the memory
    void (*copy)(void* to, const void* from);
    void* flag;
    // Nothing for a component without a form of its own in messages.
    void (*serialize)(const void* component, Platform::NetworkWriter& writer) = nullptr;
    void (*deserialize)(void* component, Platform::NetworkReader& reader) = nullptr;
};

// One entity index of a context: by which component, and how its key is read.
struct IndexType {
    int component;
    int (*key)(const void* component);
};

struct ContextInfo {
    const char* name;  // "Game"
    std::span<const ComponentType> components;
    std::span<const IndexType> indices;
};

// Flags carry no data, so one instance serves all entities that have the flag.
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
