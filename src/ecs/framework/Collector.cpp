/*
 * Connects collectors to the groups that they watch. GroupBase::Notify passes a changed entity to
 * each watcher whose event matches, and the collector retains it until Clear releases it.
 */
#include "ecs/framework/Collector.h"

#include "ecs/framework/Entity.h"

namespace Ecs {

CollectorBase::~CollectorBase() {
    Clear();
    for (GroupBase* group : watched) {
        std::erase_if(group->watchers, [this](const auto& watcher) { return watcher.collector == this; });
    }
}

void CollectorBase::WatchGroup(const GroupBase& group, GroupEvent event) {
    // Removing const is safe here, because watching a group doesn't change its entities.
    auto& listened = const_cast<GroupBase&>(group);
    // The first watched group supplies the signal, which then serves all of the collector's
    // groups.
    if (watched.empty()) hasEntities = listened.hasEntities.board->MakeSignal();
    listened.watchers.push_front({this, event});
    listened.description.table.Watch(listened.description.number);
    watched.push_back(&listened);
}

void CollectorBase::Clear() {
    for (EntityBase* entity : collected) entity->Release(this);
    collected.clear();
    hasEntities.Lower();
}

void CollectorBase::Collect(EntityBase& entity) {
    // Being retained by this collector also marks an entity as already listed, which saves a
    // search.
    if (entity.IsRetainedBy(this)) return;
    entity.Retain(this);
    collected.push_back(&entity);
    hasEntities.Raise();
}

void GroupBase::Notify(EntityBase& entity, GroupEvent event) {
    for (const Watcher& watcher : watchers) {
        if (static_cast<int>(watcher.event) & static_cast<int>(event)) watcher.collector->Collect(entity);
    }
}

}  // namespace Ecs
