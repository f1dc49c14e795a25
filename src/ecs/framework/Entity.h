#pragma once

#include <cstdint>
#include <cstring>
#include <string>

#include "ecs/framework/Component.h"
#include "ecs/framework/ComponentMask.h"
#include "ecs/framework/SmallList.h"

namespace Ecs {

class ContextBase;

// Something in a match world: a number and the components that it holds. The generated entity classes give
// each component its own accessors on top of these.
class EntityBase {
public:
    EntityBase(const EntityBase&) = delete;
    virtual ~EntityBase() = default;

    int CreationIndex() const { return creationIndex; }
    bool IsAlive() const { return alive; }

    bool HasComponent(int index) const { return held.Has(index); }
    // The indices held, ascending.
    const ComponentMask& Held() const { return held; }
    void* GetComponent(int index) const {
        const uint8_t place = places[index];
        if (place != NoPlace && components[place]) return components[place];
        return GetFlag(index);
    }

    // A pooled or new object of the component, to be filled and then handed to one of the two below.
    void* MakeComponent(int index);
    void AddComponent(int index, void* component);
    void ReplaceComponent(int index, void* component);
    void RemoveComponent(int index);
    void RemoveAllComponents();
    // Writing the value that the flag has notifies nobody.
    void SetFlag(int index, bool value) {
        if (value != HasComponent(index)) SwitchFlag(index, value);
    }

    // Gives the target copies of all components. One that the target holds already is an error, unless they
    // may be replaced.
    void CopyTo(EntityBase& target, bool replaceExisting = false) const;

    // A destroyed entity is not used again while somebody retains it.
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
    // The one instance of all entities; an error when this one has no such flag.
    void* GetFlag(int index) const;
    void CheckAlive(const char* verb, int index) const;
    std::string NameOf(int index) const;

    // Where the component lies or would lie; nothing for a flag.
    void** FindPlace(int index);
    void ForgetPlaces();

    ContextBase& context;
    // Components lie in the order in which they first came, so that those of one entity are close together.
    void** components = nullptr;
    uint8_t* const places;
    ComponentMask held;
    int creationIndex = 0;
    uint8_t used = 0;
    uint8_t capacity = 0;
    bool alive = false;
    SmallList<const void*, 2> owners;
};

// An entity with the places of its context's components.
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
