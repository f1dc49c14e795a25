#pragma once

#include <memory>
#include <string>
#include <vector>

#include "ecs/framework/Component.h"
#include "ecs/framework/Entity.h"
#include "ecs/framework/Group.h"

namespace Ecs {

// Owns the entities of one kind in a match world, with their components, groups and indices. All of these
// come into being on first use and are kept and used again, so that a world is cheap to make and to reset.
class ContextBase {
public:
    ContextBase(const ContextBase&) = delete;
    virtual ~ContextBase();

    const ContextInfo& Info() const { return info; }
    std::string ToString() const { return info.name; }
    size_t Count() const { return live.Size(); }

    // Destroys every entity without telling collectors and numbers from 0 again; groups and indices stay. An
    // entity that somebody still retains is an error, raised after all were destroyed.
    void Reset();
    // Destroyed entities read as empty until this point, after which their objects serve again. Called
    // between steps, when no system holds a snapshot any more.
    void RecycleDestroyed();

protected:
    ContextBase(const ContextInfo& info, EntitySetBase& live);

    EntityBase* Create();
    void ReserveEntities(size_t count);
    void ReserveComponents(int component, size_t count);
    GroupBase& GetGroupBase(const MatcherBase& matcher);
    GroupBase& GetGroupBase(int component);
    EntitySetBase& GetIndexed(int index, int key);
    int IndexOf(int component) const;
    [[noreturn]] void ThrowNoHolder(int component) const;

    virtual std::unique_ptr<EntityBase> MakeEntity() = 0;
    virtual std::unique_ptr<GroupBase> MakeGroup(const MatcherBase& matcher) = 0;
    virtual std::unique_ptr<EntitySetBase> MakeSet() = 0;

private:
    friend class EntityBase;

    struct KeySet {
        int key;
        std::unique_ptr<EntitySetBase> entities;
    };
    // Everything that hangs on one component; most of it stays empty.
    struct Slot {
        std::vector<void*> pool;
        std::vector<GroupBase*> groups;
        GroupBase* single = nullptr;
        int index = -1;
    };

    void* TakeComponent(int index);
    void GiveBack(int index, void* component);
    // The component joined the entity, left it, or took the place of another.
    void NotifyAdded(EntityBase& entity, int index, const void* component);
    void NotifyRemoved(EntityBase& entity, int index, const void* component);
    void NotifyReplaced(EntityBase& entity, int index, const void* before, const void* after);
    void UpdateGroups(EntityBase& entity, int component);
    void LeaveIndex(int index, int key, EntityBase& entity);
    void Destroy(EntityBase& entity);

    const ContextInfo& info;
    EntitySetBase& live;
    std::vector<Slot> slots;
    std::vector<std::vector<KeySet>> indices;
    std::vector<std::unique_ptr<GroupBase>> groups;
    std::vector<std::unique_ptr<EntityBase>> entities;
    std::vector<EntityBase*> reusable;
    std::vector<EntityBase*> destroyed;
    int nextCreationIndex = 0;
};

// The typed face of a context; the generated context classes derive from it.
template <class Entity>
class Context : public ContextBase {
public:
    Context() : ContextBase(Entity::Info(), live) {}

    Entity* CreateEntity() { return static_cast<Entity*>(Create()); }
    // Has so many entities or components lie ready, so that the next ones are had without an allocation.
    void Reserve(size_t entities) { ReserveEntities(entities); }
    void Reserve(ComponentMatcher<Entity> component, size_t count) { ReserveComponents(component.index, count); }
    typename EntitySet<Entity>::Snapshot GetEntities() const { return live.GetEntities(); }
    // One group for each matcher, kept as long as the context.
    const Group<Entity>& GetGroup(const Matcher<Entity>& matcher) {
        return static_cast<const Group<Entity>&>(GetGroupBase(matcher));
    }
    // The live set of the entities whose component carries the key, for code that serves several components. It
    // must be one that has an index.
    const EntitySet<Entity>& GetEntitiesWith(ComponentMatcher<Entity> component, int key) {
        return GetEntitiesWith(IndexOf(component.index), key);
    }

protected:
    // The holder of a unique component.
    Entity& Holder(Entity* entity, int component) const {
        if (!entity) ThrowNoHolder(component);
        return *entity;
    }
    const Group<Entity>& GetComponentGroup(int component) {
        return static_cast<const Group<Entity>&>(GetGroupBase(component));
    }
    const EntitySet<Entity>& GetEntitiesWith(int index, int key) {
        return static_cast<const EntitySet<Entity>&>(GetIndexed(index, key));
    }

private:
    std::unique_ptr<EntityBase> MakeEntity() override { return std::make_unique<Entity>(*this); }
    std::unique_ptr<GroupBase> MakeGroup(const MatcherBase& matcher) override {
        return std::make_unique<Group<Entity>>(matcher);
    }
    std::unique_ptr<EntitySetBase> MakeSet() override { return std::make_unique<EntitySet<Entity>>(); }

    EntitySet<Entity> live;
};

}  // namespace Ecs
