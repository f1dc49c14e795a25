/*
 * Keeps a blueprint's components in `slots`, which runs parallel to the context's component list:
 * a slot's position is the component's index, and a null slot means that the component is absent.
 * Save() and Parse() convert between the slots and named XML texts, and ApplyTo() copies the slots
 * to an entity.
 */
#include "ecs/blueprints/EntityBlueprintAsset.h"

#include <algorithm>
#include <stdexcept>

#include "ecs/blueprints/ComponentXml.h"
#include "platform/data/DataError.h"

namespace Gameplay {

size_t EntityBlueprintAsset::IndexOf(std::string_view name) const {
    const auto found = std::ranges::find(info->components, name,
                                         [](const Ecs::ComponentType& type) { return std::string_view(type.name); });
    if (found == info->components.end()) {
        throw std::out_of_range("the context " + std::string(info->name) + " has no component " + std::string(name));
    }
    return static_cast<size_t>(found - info->components.begin());
}

size_t EntityBlueprintAsset::IndexOfType(std::string type) const {
    type = type.substr(type.rfind(':') + 1);
    // "Gameplay::ECSBallComponent" has become "ECSBallComponent" by now, and cutting at
    // "Component" leaves "ECSBall".
    return IndexOf(std::string_view(type).substr(0, type.rfind("Component")));
}

void EntityBlueprintAsset::ApplyTo(Ecs::EntityBase& entity) const {
    for (size_t i = 0; i < slots.size(); ++i) {
        if (!slots[i]) continue;
        const int index = static_cast<int>(i);
        void* component = entity.MakeComponent(index);
        // Fills the entity's own component before attaching it, so the blueprint can be applied
        // repeatedly.
        if (const auto fill = info->components[i].copy) fill(component, slots[i].get());
        entity.ReplaceComponent(index, component);
    }
}

void EntityBlueprintAsset::Save() {
    savedComponents.clear();
    for (size_t i = 0; i < slots.size(); ++i) {
        const char* name = info->components[i].name;
        const ComponentXml* xml = FindComponentXml(name);
        if (slots[i] && xml) savedComponents.push_back({name, xml->write(slots[i].get())});
    }
}

void EntityBlueprintAsset::Parse() {
    for (const ComponentPair& pair : savedComponents) {
        const size_t index = IndexOf(pair.componentName);
        const ComponentXml* xml = FindComponentXml(pair.componentName);
        if (!xml) throw Platform::DataError("the component " + pair.componentName + " cannot be stored in a blueprint");
        // Assigned only after a successful read, so a failure keeps the old slot. If a name occurs
        // twice, the later entry wins.
        slots[index] = xml->read(pair.serializedComponent);
    }
}

}  // namespace Gameplay
