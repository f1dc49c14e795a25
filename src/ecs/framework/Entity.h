#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "ecs/framework/Component.h"
#include "ecs/framework/ComponentMask.h"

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

    bool HasComponent(int index) const { return slots[index] != nullptr; }
    // The indices held, ascending.
    const ComponentMask& Held() const { return held; }
    void* GetComponent(int index) const;

    // A pooled or new object of the component, to be filled and then handed to one of the two below.
    void* MakeComponent(int index);
    void AddComponent(int index, void* component);
    void ReplaceComponent(int index, void* component);
    void RemoveComponent(int index);
    void RemoveAllComponents();
    // Writing the value that the flag has notifies nobody.
    void SetFlag(int index, bool value);

    // Gives the target copies of all components. One that the target holds already is an error, unless they
    // may be replaced.
    void CopyTo(EntityBase& target, bool replaceExisting = false) const;

    // A destroyed entity is not used again while somebody retains it.
    void Retain(const void* owner);
    void Release(const void* owner);
    bool IsRetained() const { return !owners.empty(); }
    bool IsRetainedBy(const void* owner) const;

    void Destroy();
    std::string ToString() const;

protected:
    EntityBase(ContextBase& context, void** slots) : context(context), slots(slots) {}

private:
    friend class ContextBase;

    void CheckAlive(const char* verb, int index) const;
    std::string NameOf(int index) const;

    ContextBase& context;
    void** slots;
    ComponentMask held;
    int creationIndex = 0;
    bool alive = false;
    std::vector<const void*> owners;
};

// An entity with room for its context's components.
template <int Components>
class EntityWithSlots : public EntityBase {
protected:
    explicit EntityWithSlots(ContextBase& context) : EntityBase(context, storage) {}

private:
    void* storage[Components] = {};
};

}  // namespace Ecs
