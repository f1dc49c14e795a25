#pragma once

#include <forward_list>

#include "ecs/framework/EntitySet.h"
#include "ecs/framework/GroupTable.h"

namespace Ecs {

class CollectorBase;

// What a collector listens for. A replacement counts as both: the old component left, the new one came.
enum class GroupEvent { Added = 1, Removed = 2, AddedOrRemoved = 3 };

// The live set of a context's entities that a matcher accepts.
class GroupBase {
public:
    GroupBase(const GroupBase&) = delete;
    virtual ~GroupBase() = default;

    const MatcherBase& GetMatcher() const { return description.matcher; }
    size_t Count() const { return entities.Size(); }
    bool Empty() const { return hasEntities.IsWatched() ? !hasEntities.IsUp() : entities.Empty(); }
    // Up as long as there are any.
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
    std::forward_list<Watcher> watchers;  // mostly none
    const GroupTable::Entry& description;
};

// The typed face of a group. Entities come in the order in which they joined.
template <class Entity>
class Group : public GroupBase {
public:
    Group(const GroupTable::Entry& description, WorldMemory& memory) : GroupBase(description, set, memory) {}

    typename EntitySet<Entity>::Snapshot GetEntities() const { return set.GetEntities(); }
    auto begin() const { return set.begin(); }
    auto end() const { return set.end(); }
    bool Contains(const Entity* entity) const { return set.Contains(entity); }
    // Nothing when the group is empty, an error when it holds more than one.
    Entity* GetSingleEntity() const { return set.Empty() ? nullptr : set.SingleEntity(); }
    // The only entity; an error when there are none or several.
    Entity* SingleEntity() const { return set.SingleEntity(); }

private:
    EntitySet<Entity> set;
};

}  // namespace Ecs
