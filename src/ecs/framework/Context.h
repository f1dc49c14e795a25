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

    // In the world's memory.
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
    // The component joined the entity, left it, or took the place of another.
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
    // Nothing when this context has not been asked for it.
    GroupBase* FindGroup(size_t number) const { return number < groups.size() ? groups[number] : nullptr; }
    void LeaveIndex(int index, int key, EntityBase& entity);
    void Destroy(EntityBase& entity);
    void Recycle();

    const ContextInfo& info;
    GroupTable& table;
    EntitySetBase& live;
    std::vector<void*> pools;  // by component: the first that is unused
    std::vector<EntityBase*> reusable;
    std::vector<EntityBase*> destroyed;
    int nextCreationIndex = 0;
    std::vector<SmallList<KeySet, 3>> indices;
    std::vector<GroupBase*> groups;  // by their numbers in the table
    std::vector<EntityBase*> entities;
};

// The typed face of a context; the generated context classes derive from it.
template <class Entity>
class Context : public ContextBase {
public:
    // The memory must outlive it.
    explicit Context(WorldMemory& memory) : ContextBase(Entity::Info(), live, memory) {}

    Entity* CreateEntity() { return static_cast<Entity*>(Create()); }
    // Has so many entities, with room for so many components each, or so many components lie ready: the next ones are
    // had without an allocation.
    void Reserve(size_t entities, uint8_t components) { ReserveEntities(entities, components); }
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
    EntityBase* MakeEntity() override { return memory.Make<Entity>(*this); }
    GroupBase* MakeGroup(const GroupTable::Entry& description) override {
        return memory.Make<Group<Entity>>(description, memory);
    }
    EntitySetBase* MakeSet() override { return memory.Make<EntitySet<Entity>>(); }

    EntitySet<Entity> live;
};

}  // namespace Ecs
