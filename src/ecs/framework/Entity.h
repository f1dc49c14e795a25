#pragma once

#include <cstdint>
#include <cstring>
#include <string>

#include "ecs/framework/Component.h"
#include "ecs/framework/ComponentMask.h"
#include "ecs/framework/SmallList.h"

namespace Ecs {

class ContextBase;

// An entity of a match world. It has a number and a set of components. The generated entity classes add functions for
// accessing each component.
class EntityBase {
public:
    EntityBase(const EntityBase&) = delete;
    virtual ~EntityBase() = default;

    int CreationIndex() const { return creationIndex; }
    bool IsAlive() const { return alive; }

    bool HasComponent(int index) const { return held.Has(index); }
    // Returns the indices of the entity's components.
    const ComponentMask& Held() const { return held; }
    void* GetComponent(int index) const {
        const uint8_t place = places[index];
        if (place != NoPlace && components[place]) return components[place];
        return GetFlag(index);
    }

    // Returns an unused component object. Set its fields, then pass it to AddComponent or ReplaceComponent.
    void* MakeComponent(int index);
    void AddComponent(int index, void* component);
    void ReplaceComponent(int index, void* component);
    void RemoveComponent(int index);
    void RemoveAllComponents();
    // Adds or removes a flag. Does nothing if the flag already has this value.
    void SetFlag(int index, bool value) {
        if (value != HasComponent(index)) SwitchFlag(index, value);
    }

    // Copies all components to `target`. Throws an EcsError if `target` already has one of these components, unless
    // replaceExisting is true.
    void CopyTo(EntityBase& target, bool replaceExisting = false) const;

    // Keeps this object from being reused for a new entity until the owner calls Release, even if this entity is
    // destroyed.
    void Retain(const void* owner);
    void Release(const void* owner);
    bool IsRetained() const { return !owners.Empty(); }
    bool IsRetainedBy(const void* owner) const { return owners.Contains(owner); }

    void Destroy();
    std::string ToString() const;

protected:
    static constexpr uint8_t NoPlace = 255;

    EntityBase(ContextBase& context, uint8_t* places) : context(context), places(places) {}

private:
    friend class ContextBase;

    void SwitchFlag(int index, bool value);
    // Returns the single instance of the flag, which all entities share. Throws an EcsError if this entity doesn't have
    // the flag.
    void* GetFlag(int index) const;
    void CheckAlive(const char* verb, int index) const;
    std::string NameOf(int index) const;

    // Returns the place for the component's pointer in `components`. Reserves a place if the component doesn't have one
    // yet. Returns null for a flag.
    void** FindPlace(int index);
    void ForgetPlaces();

    ContextBase& context;
    // Pointers to the entity's components, in the order in which they were first added. `places` contains the position
    // of each component in this array.
    void** components = nullptr;
    uint8_t* const places;
    ComponentMask held;
    int creationIndex = 0;
    uint8_t used = 0;
    uint8_t capacity = 0;
    bool alive = false;
    SmallList<const void*, 2> owners;
};

// An entity with room for all types of component in its context. For each type, `storage` says where the entity keeps
// its component.
template <int Components>
class EntityWithSlots : public EntityBase {
protected:
    explicit EntityWithSlots(ContextBase& context) : EntityBase(context, storage) {
        std::memset(storage, NoPlace, sizeof storage);
    }

private:
    uint8_t storage[Components];
};

}  // namespace Ecs
