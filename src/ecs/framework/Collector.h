#pragma once

#include <vector>

#include "ecs/framework/Group.h"

namespace Ecs {

// Collects the entities that have joined, left or changed in the watched groups since the last call of Clear. Lists
// each entity only once, in the order of the first changes. The objects of the listed entities aren't reused until
// Clear is called. The match world must outlive the collector.
class CollectorBase {
public:
    CollectorBase() = default;
    CollectorBase(const CollectorBase&) = delete;
    ~CollectorBase();

    void Clear();
    bool Empty() const { return collected.empty(); }
    // Returns a signal that is raised while the collector contains entities. While it isn't raised, the collector's
    // system can be skipped.
    Signal HasEntities() const { return hasEntities; }

protected:
    void WatchGroup(const GroupBase& group, GroupEvent event);

    std::vector<EntityBase*> collected;

private:
    friend class GroupBase;
    void Collect(EntityBase& entity);

    Signal hasEntities;
    std::vector<GroupBase*> watched;
};

// A CollectorBase that returns entities with their actual type.
template <class Entity>
class Collector : public CollectorBase {
public:
    Collector() = default;
    Collector(const Group<Entity>& group, GroupEvent event) { Watch(group, event); }

    void Watch(const Group<Entity>& group, GroupEvent event) { WatchGroup(group, event); }

    size_t Size() const { return collected.size(); }
    Entity* operator[](size_t index) const { return static_cast<Entity*>(collected[index]); }
};

}  // namespace Ecs
