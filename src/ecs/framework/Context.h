#pragma once

#include <memory>
#include <string>
#include <vector>

#include "ecs/framework/Component.h"
#include "ecs/framework/Entity.h"
#include "ecs/framework/Group.h"

namespace Ecs {

// Owns all entities of one kind in a match world, with their components, groups and indices. These objects are created
// when they are first needed, and then reused, so that creating and resetting match worlds is cheap.
class ContextBase {
public:
    ContextBase(const ContextBase&) = delete;
    virtual ~ContextBase();

    const ContextInfo& Info() const { return info; }
    std::string ToString() const { return info.name; }
    size_t Count() const { return live.Size(); }

    // Destroys all entities without notifying collectors. The groups and indices stay, but are empty, and the numbers
    // of new entities start at 0 again. If a system still retains an entity, throws an EcsError after destroying all
    // entities.
    void Reset();
    // Makes the objects of destroyed entities available for new entities. Call this between two steps, when no system
    // holds a snapshot of entities.
    void RecycleDestroyed() {
        if (!destroyed.empty()) Recycle();
    }

protected:
    ContextBase(const ContextInfo& info, EntitySetBase& live, WorldMemory& memory);

    EntityBase* Create();
    void ReserveEntities(size_t count, uint8_t components);
    void ReserveComponents(int component, size_t count);
    GroupBase& GetGroupBase(const MatcherBase& matcher) { return GetGroupBase(table.Find(matcher)); }
    GroupBase& GetGroupBase(int component) { return GetGroupBase(table.Find(component)); }
    GroupBase& GetGroupBase(const GroupTable::Entry& description);
    EntitySetBase& GetIndexed(int index, int key);
    int IndexOf(int component);
    [[noreturn]] void ThrowNoHolder(int component) const;

    // The next three functions create objects in the match world's memory. The context must destroy these objects.
    virtual EntityBase* MakeEntity() = 0;
    virtual GroupBase* MakeGroup(const GroupTable::Entry& description) = 0;
    virtual EntitySetBase* MakeSet() = 0;

    WorldMemory& memory;

private:
    friend class EntityBase;

    struct KeySet {
        int key;
        EntitySetBase* entities;
    };
    enum class Change { None, Joins, Leaves };

    void* TakeComponent(int component);
    void GiveBack(int component, void* object);
    void** GrowComponents(void** components, size_t used, size_t capacity);
    // The next three functions update the indices and groups after a component of an entity was added, removed or
    // replaced.
    void NotifyAdded(EntityBase& entity, int component, const void* added);
    void NotifyRemoved(EntityBase& entity, int component, const void* removed);
    void NotifyReplaced(EntityBase& entity, int component, const void* before, const void* after);
    void UpdateGroups(EntityBase& entity, int component);
    Change WeighChange(const GroupTable::Concerned& concerned, const EntityBase& entity, int component) const {
        if (concerned.role == GroupTable::Concerned::OneOfSeveral) return MatchAgain(concerned, entity, component);
        if (!concerned.OthersAgree(entity.held)) return Change::None;
        const bool isRequired = concerned.role == GroupTable::Concerned::Required;
        return entity.held.Has(component) == isRequired ? Change::Joins : Change::Leaves;
    }
    Change MatchAgain(const GroupTable::Concerned& concerned, const EntityBase& entity, int component) const;
    // Returns null if this context doesn't contain the group yet.
    GroupBase* FindGroup(size_t number) const { return number < groups.size() ? groups[number] : nullptr; }
    void LeaveIndex(int index, int key, EntityBase& entity);
    void Destroy(EntityBase& entity);
    void Recycle();

    const ContextInfo& info;
    GroupTable& table;
    EntitySetBase& live;
    std::vector<void*> pools;  // for each type of component, the first unused object
    std::vector<EntityBase*> reusable;
    std::vector<EntityBase*> destroyed;
    int nextCreationIndex = 0;
    std::vector<SmallList<KeySet, 3>> indices;
    std::vector<GroupBase*> groups;  // the index is the group's number in `table`
    std::vector<EntityBase*> entities;
};

// A ContextBase that returns entities with their actual type. The generated context classes derive from it.
template <class Entity>
class Context : public ContextBase {
public:
    // `memory` must outlive the context.
    explicit Context(WorldMemory& memory) : ContextBase(Entity::Info(), live, memory) {}

    Entity* CreateEntity() { return static_cast<Entity*>(Create()); }
    // The next two functions allocate memory in advance, so that no allocation is needed when entities or components
    // are created later. The first reserves a number of entities, each with room for some components. The second
    // reserves components of one type.
    void Reserve(size_t entities, uint8_t components) { ReserveEntities(entities, components); }
    void Reserve(ComponentMatcher<Entity> component, size_t count) { ReserveComponents(component.index, count); }
    typename EntitySet<Entity>::Snapshot GetEntities() const { return live.GetEntities(); }
    // Returns the group of all entities that match the matcher. The group exists as long as the context. Two equal
    // matchers have the same group.
    const Group<Entity>& GetGroup(const Matcher<Entity>& matcher) {
        return static_cast<const Group<Entity>&>(GetGroupBase(matcher));
    }
    // Returns the set of all entities whose component has this key. The set is updated automatically. The generated
    // functions do the same, but each of them only for one type of component. Throws an EcsError if the component has
    // no index.
    const EntitySet<Entity>& GetEntitiesWith(ComponentMatcher<Entity> component, int key) {
        return GetEntitiesWith(IndexOf(component.index), key);
    }

protected:
    // Returns `entity`, which must be the only entity with this component. If `entity` is null, no entity has the
    // component, so this function throws an EcsError.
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
    EntityBase* MakeEntity() override { return memory.Make<Entity>(*this); }
    GroupBase* MakeGroup(const GroupTable::Entry& description) override {
        return memory.Make<Group<Entity>>(description, memory);
    }
    EntitySetBase* MakeSet() override { return memory.Make<EntitySet<Entity>>(); }

    EntitySet<Entity> live;
};

}  // namespace Ecs
