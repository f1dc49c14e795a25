#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "ecs/framework/Component.h"
#include "ecs/framework/Entity.h"
#include "ecs/generated/GameContext.h"
#include "ecs/generated/GameStateContext.h"
#include "ecs/generated/InputContext.h"
#include "ecs/generated/TimeoutContext.h"
#include "platform/data/Fields.h"
#include "platform/data/TypeName.h"

namespace Gameplay {

// A data file that describes one entity: a list of its components, with the values of each one stored as XML. Only
// components that are marked as "saved" in the component catalogue can be stored.
class EntityBlueprintAsset {
public:
    struct ComponentPair {
        std::string componentName;  // such as "ECSBall"
        std::string serializedComponent;

        FIELDS(componentName, serializedComponent)
    };

    explicit EntityBlueprintAsset(const Ecs::ContextInfo& info) : info(&info), slots(info.components.size()) {}

    std::vector<ComponentPair> savedComponents;

    // The next two functions take the component's index in the context. They throw a std::out_of_range if there is no
    // component with this index.
    bool HasComponent(int index) const { return slots.at(static_cast<size_t>(index)) != nullptr; }
    void RemoveComponent(int index) { slots.at(static_cast<size_t>(index)) = nullptr; }

    // Adds or replaces a component. Throws a std::out_of_range if the context has no component of this type.
    template <class T>
    void AddComponent(T component) {
        slots[IndexOfType(Platform::TypeName(typeid(T)))] = std::make_shared<T>(std::move(component));
    }
    // Returns null if the blueprint doesn't have the component.
    template <class T>
    T* Component() const {
        return static_cast<T*>(slots[IndexOfType(Platform::TypeName(typeid(T)))].get());
    }

    // Copies the blueprint's components to an entity. Replaces components that the entity already has, and keeps its
    // other components.
    void ApplyTo(Ecs::EntityBase& entity) const;

    // Save writes the components to `savedComponents`, and Parse reads them back. Parse throws a std::out_of_range if
    // the context has no component with a stored name, and a DataError if the stored values are invalid. The components
    // that it read before the error are kept.
    void Save();
    void Parse();
    void OnLoaded() { Parse(); }

    FIELDS(savedComponents)

private:
    size_t IndexOfType(std::string type) const;
    size_t IndexOf(std::string_view name) const;

    const Ecs::ContextInfo* info;
    std::vector<std::shared_ptr<void>> slots;
};

struct GameEntityBlueprintAsset : EntityBlueprintAsset {
    GameEntityBlueprintAsset() : EntityBlueprintAsset(GameEntity::Info()) {}
};
struct GameStateEntityBlueprintAsset : EntityBlueprintAsset {
    GameStateEntityBlueprintAsset() : EntityBlueprintAsset(GameStateEntity::Info()) {}
};
struct InputEntityBlueprintAsset : EntityBlueprintAsset {
    InputEntityBlueprintAsset() : EntityBlueprintAsset(InputEntity::Info()) {}
};
struct TimeoutEntityBlueprintAsset : EntityBlueprintAsset {
    TimeoutEntityBlueprintAsset() : EntityBlueprintAsset(TimeoutEntity::Info()) {}
};

}  // namespace Gameplay
