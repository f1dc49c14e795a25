#include "ecs/framework/Entity.h"

#include <algorithm>

#include "ecs/framework/Context.h"
#include "ecs/framework/EcsError.h"

namespace Ecs {

std::string EntityBase::NameOf(int index) const { return context.Info().components[index].name; }

std::string EntityBase::ToString() const {
    std::string text = context.ToString() + " entity " + std::to_string(creationIndex) + "(";
    bool first = true;
    held.ForEach([&](int index) {
        if (!std::exchange(first, false)) text += ", ";
        text += NameOf(index);
    });
    return text + ")";
}

void EntityBase::CheckAlive(const char* verb, int index) const {
    if (alive) return;
    throw EcsError(std::string("Cannot ") + verb + " " + NameOf(index) + ": the " + ToString() + " is destroyed!",
                   "You should not use an entity after its destruction.");
}

void* EntityBase::GetFlag(int index) const {
    if (held.Has(index)) return context.Info().components[index].flag;
    throw EcsError("Cannot get " + NameOf(index) + " from the " + ToString() + "!",
                   "You should check if the entity has the component first.");
}

void** EntityBase::FindPlace(int index) {
    if (places[index] == NoPlace) {
        if (context.Info().components[index].flag) return nullptr;
        if (used == capacity) {
            if (used == NoPlace)
                throw EcsError("The " + ToString() + " has too many components!", "You should use a second entity.");
            capacity = static_cast<uint8_t>(std::min(capacity == 0 ? 8 : capacity * 2, int{NoPlace}));
            components = context.GrowComponents(components, used, capacity);
        }
        places[index] = used++;
    }
    return &components[places[index]];
}

void EntityBase::ForgetPlaces() {
    if (used == 0) return;
    std::fill_n(places, context.Info().components.size(), NoPlace);
    std::fill_n(components, used, nullptr);
    used = 0;
}

void* EntityBase::MakeComponent(int index) { return context.TakeComponent(index); }

void EntityBase::AddComponent(int index, void* component) {
    if (!alive || held.Has(index)) {
        context.GiveBack(index, component);
        CheckAlive("add", index);
        throw EcsError("Cannot add " + NameOf(index) + " to the " + ToString() + "!",
                       "You should check if the entity already has the component, or replace it.");
    }
    if (void** place = FindPlace(index)) *place = component;
    held.Set(index);
    context.NotifyAdded(*this, index, component);
}

void EntityBase::ReplaceComponent(int index, void* component) {
    if (!held.Has(index)) return AddComponent(index, component);
    void* before = component;
    if (places[index] != NoPlace) std::swap(before, components[places[index]]);
    context.NotifyReplaced(*this, index, before, component);
    if (before != component) context.GiveBack(index, before);
}

void EntityBase::RemoveComponent(int index) {
    CheckAlive("remove", index);
    void* before = GetComponent(index);
    if (places[index] != NoPlace) components[places[index]] = nullptr;
    held.Clear(index);
    context.NotifyRemoved(*this, index, before);
    context.GiveBack(index, before);
}

void EntityBase::RemoveAllComponents() {
    const ComponentMask all = held;
    all.ForEach([this](int index) { RemoveComponent(index); });
}

void EntityBase::SwitchFlag(int index, bool value) {
    if (value) {
        AddComponent(index, MakeComponent(index));
    } else {
        RemoveComponent(index);
    }
}

void EntityBase::CopyTo(EntityBase& target, bool replaceExisting) const {
    held.ForEach([&](int index) {
        void* copy = target.MakeComponent(index);
        if (const auto fill = context.Info().components[index].copy) fill(copy, GetComponent(index));
        if (replaceExisting) {
            target.ReplaceComponent(index, copy);
        } else {
            target.AddComponent(index, copy);
        }
    });
}

void EntityBase::Retain(const void* owner) {
    if (IsRetainedBy(owner)) {
        throw EcsError("Cannot retain the " + ToString() + ": it is already retained by this owner!",
                       "You should release it first.");
    }
    owners.Add(owner);
}

void EntityBase::Release(const void* owner) {
    if (!owners.Remove(owner)) {
        throw EcsError("Cannot release the " + ToString() + ": it is not retained by this owner!",
                       "An owner can release only what it has retained.");
    }
}

void EntityBase::Destroy() {
    if (!alive) {
        throw EcsError("Cannot destroy the " + ToString() + " twice!",
                       "You should not use an entity after its destruction.");
    }
    context.Destroy(*this);
}

}  // namespace Ecs
