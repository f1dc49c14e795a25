#pragma once

#include <vector>

#include "ecs/framework/Group.h"

namespace Ecs {

// Remembers the entities that groups gained, lost or saw change since the collector was last emptied: each
// once, in the order of its first change, and retained so long. The world must outlive its collectors.
class CollectorBase {
public:
    CollectorBase() = default;
    CollectorBase(const CollectorBase&) = delete;
    ~CollectorBase();

    void Clear();
    bool Empty() const { return collected.empty(); }
    // Up as long as there are any.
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

// The typed face of a collector.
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
