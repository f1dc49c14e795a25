/*
 * Manages the entities of one context, along with their components, groups and indices. Changes of
 * components arrive through NotifyAdded, NotifyRemoved and NotifyReplaced, which first correct the
 * index and then tell the groups, whose collectors note the entity. When the first two are called,
 * `held` must already show the new state. Destroyed entities wait until Recycle finds that nothing
 * retains them, and Create then reuses them. Objects are placed in the WorldMemory, so the
 * destructor only calls their destructors and doesn't free anything.
 */
#include "ecs/framework/Context.h"

#include <algorithm>

#include "ecs/framework/EcsError.h"

namespace Ecs {

ContextBase::ContextBase(const ContextInfo& info, EntitySetBase& live, WorldMemory& memory)
    : memory(memory),
      info(info),
      table(GroupTable::Of(info)),
      live(live),
      pools(info.components.size()),
      indices(info.indices.size()) {}

ContextBase::~ContextBase() {
    for (EntityBase* entity : entities) {
        // Put the components in use back into the pools first, so that the next loop destroys used
        // and unused ones alike.
        entity->held.ForEach([&](int index) { GiveBack(index, entity->GetComponent(index)); });
        std::destroy_at(entity);
    }
    for (size_t i = 0; i < pools.size(); ++i) {
        while (void* component = pools[i]) {
            pools[i] = NextInPool(component);
            info.components[i].destroy(component);
        }
    }
    for (GroupBase* group : groups) {
        // The list is indexed by group number and has null entries for groups that nobody has
        // requested.
        if (group) std::destroy_at(group);
    }
    for (const auto& keySets : indices) {
        for (const KeySet& keySet : keySets) std::destroy_at(keySet.entities);
    }
}

EntityBase* ContextBase::Create() {
    EntityBase* entity;
    if (reusable.empty()) {
        entity = entities.emplace_back(MakeEntity());
    } else {
        entity = reusable.back();
        reusable.pop_back();
    }
    entity->alive = true;
    // A reused object gets a new index too, so the index shows the order of creation and not the
    // age of the object.
    entity->creationIndex = nextCreationIndex++;
    live.Add(entity);
    return entity;
}

void ContextBase::ReserveEntities(size_t count, uint8_t components) {
    // Create takes entities from the back of `reusable`, so insert new entities at its front. The oldest objects are
    // then used first.
    while (reusable.size() < count) {
        EntityBase* entity = entities.emplace_back(MakeEntity());
        entity->capacity = components;
        entity->components = GrowComponents(nullptr, 0, components);
        reusable.insert(reusable.begin(), entity);
    }
}

void ContextBase::ReserveComponents(int component, size_t count) {
    const ComponentType& type = info.components[component];
    if (type.flag) return;
    // Components that already wait in the pool count towards the total. With a count of 10 and 4
    // waiting, 6 are made.
    for (const void* waiting = pools[component]; waiting && count > 0; --count) {
        waiting = NextInPool(const_cast<void*>(waiting));
    }
    for (; count > 0; --count) GiveBack(component, type.make(memory));
}

void ContextBase::Destroy(EntityBase& entity) {
    entity.RemoveAllComponents();
    entity.alive = false;
    live.Remove(&entity);
    // The object can't be reused yet, because a collector may still retain it.
    destroyed.push_back(&entity);
    memory.NoteDestroyed();
}

void ContextBase::Recycle() {
    std::erase_if(destroyed, [&](EntityBase* entity) {
        if (entity->IsRetained()) return false;
        entity->ForgetPlaces();
        reusable.push_back(entity);
        return true;
    });
    // Contexts::RecycleDestroyed returns early unless a destroyed entity was noted. Note the
    // remaining ones again, so that a later call retries them.
    if (!destroyed.empty()) memory.NoteDestroyed();
}

void ContextBase::Reset() {
    // Components go back to the pools here without any notification, so the groups and indices
    // have to be cleared separately below.
    for (EntityBase* entity : entities) {
        entity->held.ForEach([&](int index) { GiveBack(index, entity->GetComponent(index)); });
        entity->ForgetPlaces();
        entity->held = {};
        entity->alive = false;
    }
    live.Clear();
    for (GroupBase* group : groups) {
        if (group) group->Clear();
    }
    for (auto& keySets : indices) {
        for (auto& keySet : keySets) keySet.entities->Clear();
    }
    nextCreationIndex = 0;

    // Create takes entities from the back of the list, so add them in reverse order. They are then reused in the same
    // order after every reset.
    reusable.clear();
    // The loop below sorts every entity into one of the two lists again, so both must start empty.
    destroyed.clear();
    for (auto entity = entities.rbegin(); entity != entities.rend(); ++entity) {
        ((*entity)->IsRetained() ? destroyed : reusable).push_back(*entity);
    }
    if (!destroyed.empty()) {
        memory.NoteDestroyed();
        // Throw only after both lists are complete. The retained entities are then in `destroyed`,
        // where Recycle can pick them up once they are released.
        throw EcsError("The " + ToString() + " context was reset while " + std::to_string(destroyed.size()) +
                           " of its entities are still retained!",
                       "You should clear the reactive systems of the world before you reset it.");
    }
}

void ContextBase::ThrowNoHolder(int component) const {
    throw EcsError("The " + ToString() + " context has no entity with " + info.components[component].name + "!",
                   "You should check if the context has one first.");
}

void* ContextBase::TakeComponent(int component) {
    // Reuse an unused component if there is one. Flags are never in this list, because all entities share one instance.
    if (void*& pool = pools[component]) return std::exchange(pool, NextInPool(pool));
    const ComponentType& type = info.components[component];
    return type.flag ? type.flag : type.make(memory);
}

void ContextBase::GiveBack(int component, void* object) {
    // The type's `flag` is null if the component has data, so only the shared instance of a flag
    // is kept out of the pool.
    if (object == info.components[component].flag) return;
    NextInPool(object) = pools[component];
    pools[component] = object;
}

// Copies the first `used` pointers and sets the other slots to null. `capacity` must not be less
// than `used`.
void** ContextBase::GrowComponents(void** components, size_t used, size_t capacity) {
    auto** larger = static_cast<void**>(memory.Allocate(capacity * sizeof(void*), alignof(void*)));
    std::copy_n(components, used, larger);
    std::fill(larger + used, larger + capacity, nullptr);
    return larger;
}

GroupBase& ContextBase::GetGroupBase(const GroupTable::Entry& description) {
    if (GroupBase* known = FindGroup(description.number)) return *known;
    // If group 7 is requested while the list has 3 entries, the list grows to 8, and entries 3 to
    // 6 stay null until their groups are requested.
    if (description.number >= groups.size()) groups.resize(description.number + size_t{1});
    GroupBase& group = *(groups[description.number] = MakeGroup(description));
    // Add the entities in the order of their creation. This order is the same in every match world, even if objects
    // were reused.
    live.ForEach([&](EntityBase* entity) {
        if (description.matcher.Matches(entity->held)) group.Join(*entity);
    });
    return group;
}

int ContextBase::IndexOf(int component) {
    const int index = table.IndexBy(component);
    if (index < 0) {
        throw EcsError("The " + ToString() + " context has no index for " + info.components[component].name + "!",
                       "You should mark the component's key in the catalogue.");
    }
    return index;
}

EntitySetBase& ContextBase::GetIndexed(int index, int key) {
    auto& keySets = indices[index];
    for (const auto& keySet : keySets) {
        if (keySet.key == key) return *keySet.entities;
    }
    // A key that is looked up for the first time gets an empty set, so callers always receive a
    // valid reference. The set remains until the context is destroyed.
    EntitySetBase& entities = *MakeSet();
    keySets.Add({key, &entities});
    return entities;
}

void ContextBase::LeaveIndex(int index, int key, EntityBase& entity) {
    if (GetIndexed(index, key).Remove(&entity)) return;
    // The entity isn't listed under this key, because the key was changed directly in the component. Search all keys.
    for (auto& keySet : indices[index]) {
        // An entity is listed under one key at most, so the search can stop here.
        if (keySet.entities->Remove(&entity)) return;
    }
}

void ContextBase::NotifyAdded(EntityBase& entity, int component, const void* added) {
    const int index = table.IndexBy(component);
    if (index >= 0) GetIndexed(index, info.indices[index].key(added)).Add(&entity);
    UpdateGroups(entity, component);
}

void ContextBase::NotifyRemoved(EntityBase& entity, int component, const void* removed) {
    const int index = table.IndexBy(component);
    // The key is read from the removed component, so its values must still be intact at this
    // point.
    if (index >= 0) LeaveIndex(index, info.indices[index].key(removed), entity);
    UpdateGroups(entity, component);
}

ContextBase::Change ContextBase::MatchAgain(const GroupTable::Concerned& concerned, const EntityBase& entity,
                                            int component) const {
    const GroupBase* group = FindGroup(concerned.group);
    if (!group) return Change::None;
    // `held` already includes the change, so flipping the component's bit restores the earlier
    // state. If a group requires components 3 and 5 and an entity with 3 gains 5, `held` is {3, 5}
    // and `before` is {3}, so the entity joins.
    ComponentMask before = entity.held;
    before.Flip(component);
    const bool is = group->GetMatcher().Matches(entity.held);
    if (is == group->GetMatcher().Matches(before)) return Change::None;
    return is ? Change::Joins : Change::Leaves;
}

void ContextBase::UpdateGroups(EntityBase& entity, int component) {
    // Update all groups before notifying any collector.
    bool heard = false;
    for (const GroupTable::Concerned& concerned : table.ConcernedBy(component)) {
        const Change change = WeighChange(concerned, entity, component);
        GroupBase* group = change == Change::None ? nullptr : FindGroup(concerned.group);
        if (!group) continue;
        if (change == Change::Joins) {
            group->Join(entity);
        } else {
            group->Leave(entity);
        }
        heard |= table.IsWatched(concerned.group);
    }
    // Skip the second pass if no group with a change is watched.
    if (!heard) return;
    for (const GroupTable::Concerned& concerned : table.ConcernedBy(component)) {
        if (!table.IsWatched(concerned.group)) continue;
        // The change is worked out again instead of being stored. This relies on collectors
        // leaving `entity.held` alone, as Collect does.
        const Change change = WeighChange(concerned, entity, component);
        GroupBase* group = change == Change::None ? nullptr : FindGroup(concerned.group);
        if (group) group->Notify(entity, change == Change::Joins ? GroupEvent::Added : GroupEvent::Removed);
    }
}

void ContextBase::NotifyReplaced(EntityBase& entity, int component, const void* before, const void* after) {
    if (const int index = table.IndexBy(component); index >= 0) {
        const auto key = info.indices[index].key;
        const int newKey = key(after);
        // LeaveIndex can add another key set while this reference is in use. The reference stays
        // valid, because the list contains only pointers to the sets.
        EntitySetBase& joined = GetIndexed(index, newKey);
        // The second test finds keys that were changed directly in the component. If 4 became 7
        // that way, `before` and `after` can both say 7, but the entity is still listed under 4.
        // LeaveIndex then finds it there.
        if (key(before) != newKey || !joined.Contains(&entity)) {
            LeaveIndex(index, key(before), entity);
            joined.Add(&entity);
        }
    }
    // Membership depends on which components an entity has, not on their values. A replacement
    // therefore never makes it join or leave a group, and only watched groups matter.
    for (const GroupTable::Concerned& concerned : table.ConcernedBy(component)) {
        if (!table.IsWatched(concerned.group)) continue;
        if (concerned.role != GroupTable::Concerned::OneOfSeveral && !concerned.OthersAgree(entity.held)) continue;
        GroupBase* group = FindGroup(concerned.group);
        if (group && group->GetMatcher().Matches(entity.held)) group->Notify(entity, GroupEvent::AddedOrRemoved);
    }
}

}  // namespace Ecs
