#include "ecs/framework/Context.h"

#include <algorithm>

#include "ecs/framework/EcsError.h"

namespace Ecs {

ContextBase::ContextBase(const ContextInfo& info, EntitySetBase& live)
    : info(info), live(live), slots(info.components.size()), indices(info.indices.size()) {
    for (size_t i = 0; i < info.indices.size(); ++i) slots[info.indices[i].component].index = static_cast<int>(i);
}

ContextBase::~ContextBase() {
    for (const auto& entity : entities) {
        entity->held.ForEach([&](int index) { GiveBack(index, entity->slots[index]); });
    }
    for (size_t i = 0; i < slots.size(); ++i) {
        for (void* component : slots[i].pool) info.components[i].destroy(component);
    }
}

EntityBase* ContextBase::Create() {
    EntityBase* entity;
    if (reusable.empty()) {
        entity = entities.emplace_back(MakeEntity()).get();
    } else {
        entity = reusable.back();
        reusable.pop_back();
    }
    entity->alive = true;
    entity->creationIndex = nextCreationIndex++;
    live.Add(entity);
    return entity;
}

void ContextBase::ReserveEntities(size_t count) {
    // Taken from the back, so that the oldest objects come first.
    while (reusable.size() < count) {
        reusable.insert(reusable.begin(), entities.emplace_back(MakeEntity()).get());
    }
}

void ContextBase::ReserveComponents(int component, size_t count) {
    const ComponentType& type = info.components[component];
    if (type.flag) return;
    auto& pool = slots[component].pool;
    while (pool.size() < count) pool.push_back(type.make());
}

void ContextBase::Destroy(EntityBase& entity) {
    entity.RemoveAllComponents();
    entity.alive = false;
    live.Remove(&entity);
    destroyed.push_back(&entity);
}

void ContextBase::RecycleDestroyed() {
    std::erase_if(destroyed, [&](EntityBase* entity) {
        if (entity->IsRetained()) return false;
        reusable.push_back(entity);
        return true;
    });
}

void ContextBase::Reset() {
    for (const auto& entity : entities) {
        entity->held.ForEach([&](int index) {
            GiveBack(index, entity->slots[index]);
            entity->slots[index] = nullptr;
        });
        entity->held = {};
        entity->alive = false;
    }
    live.Clear();
    for (const auto& group : groups) group->entities.Clear();
    for (auto& keySets : indices) {
        for (auto& keySet : keySets) keySet.entities->Clear();
    }
    nextCreationIndex = 0;

    // Taken from the back, so that the same objects come in the same order after every reset.
    reusable.clear();
    destroyed.clear();
    for (auto entity = entities.rbegin(); entity != entities.rend(); ++entity) {
        ((*entity)->IsRetained() ? destroyed : reusable).push_back(entity->get());
    }
    if (!destroyed.empty()) {
        throw EcsError("The " + ToString() + " context was reset while " + std::to_string(destroyed.size()) +
                           " of its entities are still retained!",
                       "You should clear the reactive systems of the world before you reset it.");
    }
}

void ContextBase::ThrowNoHolder(int component) const {
    throw EcsError("The " + ToString() + " context has no entity with " + info.components[component].name + "!",
                   "You should check if the context has one first.");
}

void* ContextBase::TakeComponent(int index) {
    auto& pool = slots[index].pool;
    if (pool.empty()) {
        const ComponentType& type = info.components[index];
        return type.flag ? type.flag : type.make();
    }
    void* component = pool.back();
    pool.pop_back();
    return component;
}

void ContextBase::GiveBack(int index, void* component) {
    if (component != info.components[index].flag) slots[index].pool.push_back(component);
}

GroupBase& ContextBase::GetGroupBase(int component) {
    GroupBase*& single = slots[component].single;
    if (!single) {
        MatcherBase matcher;
        matcher.all.Set(component);
        single = &GetGroupBase(matcher);
    }
    return *single;
}

GroupBase& ContextBase::GetGroupBase(const MatcherBase& matcher) {
    // Groups of a matcher hang on each of its components: the shortest of the lists is searched.
    const std::vector<GroupBase*>* known = nullptr;
    const auto consider = [&](int index) {
        if (!known || slots[index].groups.size() < known->size()) known = &slots[index].groups;
    };
    matcher.all.ForEach(consider);
    matcher.any.ForEach(consider);
    matcher.none.ForEach(consider);
    if (!known) throw EcsError("A matcher without components matches nothing!", "You should name at least one.");
    for (GroupBase* group : *known) {
        if (group->matcher == matcher) return *group;
    }

    GroupBase& group = *groups.emplace_back(MakeGroup(matcher));
    const auto join = [&](int index) { slots[index].groups.push_back(&group); };
    ComponentMask concerned = matcher.all;
    concerned |= matcher.any;
    concerned |= matcher.none;
    concerned.ForEach(join);
    // The same order in every world, however often its objects were used before.
    live.ForEach([&](EntityBase* entity) {
        if (matcher.Matches(entity->held)) group.entities.Add(entity);
    });
    return group;
}

int ContextBase::IndexOf(int component) const {
    const int index = slots[component].index;
    if (index < 0) {
        throw EcsError("The " + ToString() + " context has no index by " + info.components[component].name + "!",
                       "You should mark the component's key in the catalogue.");
    }
    return index;
}

EntitySetBase& ContextBase::GetIndexed(int index, int key) {
    auto& keySets = indices[index];
    for (const auto& keySet : keySets) {
        if (keySet.key == key) return *keySet.entities;
    }
    keySets.push_back({key, MakeSet()});
    return *keySets.back().entities;
}

void ContextBase::LeaveIndex(int index, int key, EntityBase& entity) {
    if (GetIndexed(index, key).Remove(&entity)) return;
    // The key was written in place since the entity joined.
    for (auto& keySet : indices[index]) {
        if (keySet.entities->Remove(&entity)) return;
    }
}

void ContextBase::NotifyAdded(EntityBase& entity, int component, const void* added) {
    const int index = slots[component].index;
    if (index >= 0) GetIndexed(index, info.indices[index].key(added)).Add(&entity);
    UpdateGroups(entity, component);
}

void ContextBase::NotifyRemoved(EntityBase& entity, int component, const void* removed) {
    const int index = slots[component].index;
    if (index >= 0) LeaveIndex(index, info.indices[index].key(removed), entity);
    UpdateGroups(entity, component);
}

void ContextBase::UpdateGroups(EntityBase& entity, int component) {
    const std::vector<GroupBase*>& concerned = slots[component].groups;
    if (concerned.empty()) return;
    const ComponentMask now = entity.held;
    ComponentMask before = now;
    before.Flip(component);

    // All sets are right before anybody hears of the change.
    bool heard = false;
    for (GroupBase* group : concerned) {
        const bool was = group->matcher.Matches(before);
        const bool is = group->matcher.Matches(now);
        if (is == was) continue;
        if (is) {
            group->entities.Add(&entity);
        } else {
            group->entities.Remove(&entity);
        }
        heard |= !group->watchers.empty();
    }
    if (!heard) return;
    for (GroupBase* group : concerned) {
        const bool is = group->matcher.Matches(now);
        if (!group->watchers.empty() && is != group->matcher.Matches(before)) {
            group->Notify(entity, is ? GroupEvent::Added : GroupEvent::Removed);
        }
    }
}

void ContextBase::NotifyReplaced(EntityBase& entity, int component, const void* before, const void* after) {
    const Slot& slot = slots[component];
    if (slot.index >= 0) {
        const auto key = info.indices[slot.index].key;
        if (key(before) != key(after) || !GetIndexed(slot.index, key(after)).Contains(&entity)) {
            LeaveIndex(slot.index, key(before), entity);
            GetIndexed(slot.index, key(after)).Add(&entity);
        }
    }
    for (GroupBase* group : slot.groups) {
        if (!group->watchers.empty() && group->matcher.Matches(entity.held)) {
            group->Notify(entity, GroupEvent::AddedOrRemoved);
        }
    }
}

}  // namespace Ecs
