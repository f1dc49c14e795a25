#pragma once

#include <forward_list>

#include "ecs/framework/EntitySet.h"
#include "ecs/framework/GroupTable.h"

namespace Ecs {

class CollectorBase;

// The changes to a group that a collector can watch for. Replacing a component counts as removing and adding it.
enum class GroupEvent { Added = 1, Removed = 2, AddedOrRemoved = 3 };

// All entities of a context whose components meet the conditions of a matcher. The group is updated whenever the
// components of an entity change.
class GroupBase {
public:
    GroupBase(const GroupBase&) = delete;
    virtual ~GroupBase() = default;

    const MatcherBase& GetMatcher() const { return description.matcher; }
    size_t Count() const { return entities.Size(); }
    bool Empty() const { return hasEntities.IsWatched() ? !hasEntities.IsUp() : entities.Empty(); }
    // Returns a signal that is raised while the group contains entities. While it isn't raised, systems that need the
    // group can be skipped.
    Signal HasEntities() const { return hasEntities; }

protected:
    GroupBase(const GroupTable::Entry& description, EntitySetBase& entities, WorldMemory& memory)
        : entities(entities), hasEntities(memory.MakeSignal()), description(description) {}

private:
    friend class CollectorBase;
    friend class ContextBase;

    struct Watcher {
        CollectorBase* collector;
        GroupEvent event;
    };
    void Notify(EntityBase& entity, GroupEvent event);

    void Join(EntityBase& entity) {
        entities.Add(&entity);
        hasEntities.Raise();
    }
    void Leave(EntityBase& entity) {
        entities.Remove(&entity);
        if (entities.Empty()) hasEntities.Lower();
    }
    void Clear() {
        entities.Clear();
        hasEntities.Lower();
    }

    EntitySetBase& entities;
    const Signal hasEntities;
    std::forward_list<Watcher> watchers;  // usually empty
    const GroupTable::Entry& description;
};

// A GroupBase that returns entities with their actual type, in the order in which they joined the group.
template <class Entity>
class Group : public GroupBase {
public:
    Group(const GroupTable::Entry& description, WorldMemory& memory) : GroupBase(description, set, memory) {}

    typename EntitySet<Entity>::Snapshot GetEntities() const { return set.GetEntities(); }
    auto begin() const { return set.begin(); }
    auto end() const { return set.end(); }
    bool Contains(const Entity* entity) const { return set.Contains(entity); }
    // Returns the only entity in the group, or null if the group is empty. Throws an EcsError if it contains several
    // entities.
    Entity* GetSingleEntity() const { return set.Empty() ? nullptr : set.SingleEntity(); }
    // Returns the only entity in the group. Throws an EcsError if the group is empty or contains several entities.
    Entity* SingleEntity() const { return set.SingleEntity(); }

private:
    EntitySet<Entity> set;
};

}  // namespace Ecs
