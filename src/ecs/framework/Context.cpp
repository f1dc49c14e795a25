#include "ecs/framework/Context.h"

#include <algorithm>

#include "ecs/framework/EcsError.h"

namespace Ecs {

namespace {

constexpr uint8_t UsualComponents = 8;

}  // namespace

ContextBase::ContextBase(const ContextInfo& info, EntitySetBase& live, WorldMemory& memory)
    : memory(memory), info(info), live(live), slots(info.components.size()), indices(info.indices.size()) {}

ContextBase::~ContextBase() {
    for (EntityBase* entity : entities) {
        entity->held.ForEach([&](int index) { GiveBack(index, entity->GetComponent(index)); });
        std::destroy_at(entity);
    }
    for (size_t i = 0; i < slots.size(); ++i) {
        if (!slots[i]) continue;
        for (void* component : slots[i]->pool) info.components[i].destroy(component);
        std::destroy_at(slots[i]);
    }
    for (GroupBase* group : groups) std::destroy_at(group);
    for (const auto& keySets : indices) {
        for (const KeySet& keySet : keySets) std::destroy_at(keySet.entities);
    }
}

ContextBase::Slot& ContextBase::MakeSlot(int component) {
    Slot& slot = *memory.Make<Slot>();
    const auto index = std::ranges::find(info.indices, component, &IndexType::component);
    if (index != info.indices.end()) slot.index = static_cast<int>(index - info.indices.begin());
    return *(slots[component] = &slot);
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
    entity->creationIndex = nextCreationIndex++;
    live.Add(entity);
    return entity;
}

void ContextBase::ReserveEntities(size_t count) {
    // Taken from the back, so that the oldest objects come first.
    while (reusable.size() < count) {
        EntityBase* entity = entities.emplace_back(MakeEntity());
        entity->capacity = UsualComponents;
        entity->components = GrowComponents(nullptr, 0, UsualComponents);
        reusable.insert(reusable.begin(), entity);
    }
}

void ContextBase::ReserveComponents(int component, size_t count) {
    const ComponentType& type = info.components[component];
    if (type.flag) return;
    auto& pool = GetSlot(component).pool;
    while (pool.Size() < count) pool.Add(type.make(memory));
}

void ContextBase::Destroy(EntityBase& entity) {
    entity.RemoveAllComponents();
    entity.alive = false;
    live.Remove(&entity);
    destroyed.push_back(&entity);
}

void ContextBase::Recycle() {
    std::erase_if(destroyed, [&](EntityBase* entity) {
        if (entity->IsRetained()) return false;
        entity->ForgetPlaces();
        reusable.push_back(entity);
        return true;
    });
}

void ContextBase::Reset() {
    for (EntityBase* entity : entities) {
        entity->held.ForEach([&](int index) { GiveBack(index, entity->GetComponent(index)); });
        entity->ForgetPlaces();
        entity->held = {};
        entity->alive = false;
    }
    live.Clear();
    for (GroupBase* group : groups) group->Clear();
    for (auto& keySets : indices) {
        for (auto& keySet : keySets) keySet.entities->Clear();
    }
    nextCreationIndex = 0;

    // Taken from the back, so that the same objects come in the same order after every reset.
    reusable.clear();
    destroyed.clear();
    for (auto entity = entities.rbegin(); entity != entities.rend(); ++entity) {
        ((*entity)->IsRetained() ? destroyed : reusable).push_back(*entity);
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

void* ContextBase::TakeComponent(int component) {
    // A flag has a pool that stays empty.
    auto& pool = GetSlot(component).pool;
    if (!pool.Empty()) return pool.TakeLast();
    const ComponentType& type = info.components[component];
    return type.flag ? type.flag : type.make(memory);
}

void ContextBase::GiveBack(int component, void* object) {
    if (object != info.components[component].flag) GetSlot(component).pool.Add(object);
}

void** ContextBase::GrowComponents(void** components, size_t used, size_t capacity) {
    auto** larger = static_cast<void**>(memory.Allocate(capacity * sizeof(void*), alignof(void*)));
    std::copy_n(components, used, larger);
    std::fill(larger + used, larger + capacity, nullptr);
    return larger;
}

GroupBase& ContextBase::GetGroupBase(int component) {
    GroupBase*& single = GetSlot(component).single;
    if (!single) {
        MatcherBase matcher;
        matcher.all.Set(component);
        single = &GetGroupBase(matcher);
    }
    return *single;
}

GroupBase& ContextBase::GetGroupBase(const MatcherBase& matcher) {
    // Groups of a matcher hang on each of its components: the shortest of the lists is searched.
    const std::vector<Concerned>* known = nullptr;
    ComponentMask concerned = matcher.all;
    concerned |= matcher.any;
    concerned |= matcher.none;
    concerned.ForEach([&](int component) {
        const Slot& slot = GetSlot(component);
        if (!known || slot.groups.size() < known->size()) known = &slot.groups;
    });
    if (!known) throw EcsError("A matcher without components matches nothing!", "You should name at least one.");
    for (const Concerned& one : *known) {
        if (one.group->matcher == matcher) return *one.group;
    }

    GroupBase& group = *groups.emplace_back(MakeGroup(matcher));
    concerned.ForEach([&](int component) { GetSlot(component).groups.emplace_back(group, component); });
    // The same order in every world, however often its objects were used before.
    live.ForEach([&](EntityBase* entity) {
        if (matcher.Matches(entity->held)) group.Join(*entity);
    });
    return group;
}

int ContextBase::IndexOf(int component) {
    const int index = GetSlot(component).index;
    if (index < 0) {
        throw EcsError("The " + ToString() + " context has no index by " + info.components[component].name + "!",
                       "You should mark the component's key in the catalogue.");
    }
    return index;
}

ContextBase::Concerned::Concerned(GroupBase& group, int component) : group(&group) {
    const MatcherBase& matcher = group.matcher;
    const bool isRequired = matcher.all.Has(component);
    role = isRequired ? Required : Forbidden;
    const auto add = [&](int other, uint16_t absent) {
        if (other == component) return;
        if (count == MostOthers) {
            role = OneOfSeveral;
        } else {
            others[count++] = static_cast<uint16_t>(other | absent);
        }
    };
    matcher.all.ForEach([&](int other) { add(other, 0); });
    matcher.none.ForEach([&](int other) { add(other, Absent); });
    if (matcher.hasAny || isRequired == matcher.none.Has(component)) role = OneOfSeveral;
}

EntitySetBase& ContextBase::GetIndexed(int index, int key) {
    auto& keySets = indices[index];
    for (const auto& keySet : keySets) {
        if (keySet.key == key) return *keySet.entities;
    }
    EntitySetBase& entities = *MakeSet();
    keySets.Add({key, &entities});
    return entities;
}

void ContextBase::LeaveIndex(int index, int key, EntityBase& entity) {
    if (GetIndexed(index, key).Remove(&entity)) return;
    // The key was written in place since the entity joined.
    for (auto& keySet : indices[index]) {
        if (keySet.entities->Remove(&entity)) return;
    }
}

void ContextBase::NotifyAdded(EntityBase& entity, int component, const void* added) {
    const Slot& slot = GetSlot(component);
    if (slot.index >= 0) GetIndexed(slot.index, info.indices[slot.index].key(added)).Add(&entity);
    UpdateGroups(entity, component, slot);
}

void ContextBase::NotifyRemoved(EntityBase& entity, int component, const void* removed) {
    const Slot& slot = GetSlot(component);
    if (slot.index >= 0) LeaveIndex(slot.index, info.indices[slot.index].key(removed), entity);
    UpdateGroups(entity, component, slot);
}

ContextBase::Change ContextBase::WeighChange(const Concerned& concerned, const EntityBase& entity,
                                             int component) {
    const bool has = entity.held.Has(component);
    if (concerned.role != Concerned::OneOfSeveral) {
        if (!concerned.OthersAgree(entity.held)) return Change::None;
        return has == (concerned.role == Concerned::Required) ? Change::Joins : Change::Leaves;
    }
    ComponentMask before = entity.held;
    before.Flip(component);
    const bool is = concerned.group->matcher.Matches(entity.held);
    if (is == concerned.group->matcher.Matches(before)) return Change::None;
    return is ? Change::Joins : Change::Leaves;
}

void ContextBase::UpdateGroups(EntityBase& entity, int component, const Slot& slot) {
    // All sets are right before anybody hears of the change.
    bool heard = false;
    for (const Concerned& concerned : slot.groups) {
        const Change change = WeighChange(concerned, entity, component);
        if (change == Change::None) continue;
        if (change == Change::Joins) {
            concerned.group->Join(entity);
        } else {
            concerned.group->Leave(entity);
        }
        heard |= !concerned.group->watchers.empty();
    }
    if (!heard) return;
    for (const Concerned& concerned : slot.groups) {
        const Change change = WeighChange(concerned, entity, component);
        if (change == Change::None) continue;
        concerned.group->Notify(entity, change == Change::Joins ? GroupEvent::Added : GroupEvent::Removed);
    }
}

void ContextBase::NotifyReplaced(EntityBase& entity, int component, const void* before, const void* after) {
    const Slot& slot = GetSlot(component);
    if (slot.index >= 0) {
        const auto key = info.indices[slot.index].key;
        const int newKey = key(after);
        EntitySetBase& joined = GetIndexed(slot.index, newKey);
        if (key(before) != newKey || !joined.Contains(&entity)) {
            LeaveIndex(slot.index, key(before), entity);
            joined.Add(&entity);
        }
    }
    for (const Concerned& concerned : slot.groups) {
        const bool holdsEntity =
            concerned.role == Concerned::Required
                ? concerned.OthersAgree(entity.held)
                : concerned.role != Concerned::Forbidden && concerned.group->matcher.Matches(entity.held);
        if (holdsEntity) concerned.group->Notify(entity, GroupEvent::AddedOrRemoved);
    }
}

}  // namespace Ecs
