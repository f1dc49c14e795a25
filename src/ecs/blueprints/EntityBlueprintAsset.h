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

// One entity of a context as a data asset: which components it has and with which values. The asset keeps each
// component as XML. Only components that describe a state, not those of views, can be kept so.
class EntityBlueprintAsset {
public:
    struct ComponentPair {
        std::string componentName;  // "ECSBall"
        std::string serializedComponent;

        FIELDS(componentName, serializedComponent)
    };

    explicit EntityBlueprintAsset(const Ecs::ContextInfo& info) : info(&info), slots(info.components.size()) {}

    std::vector<ComponentPair> savedComponents;

    // By the component's index in the context; one that is too large is a std::out_of_range.
    bool HasComponent(int index) const { return slots.at(static_cast<size_t>(index)) != nullptr; }
    void RemoveComponent(int index) { slots.at(static_cast<size_t>(index)) = nullptr; }

    // By its type, which must be one of the context.
    template <class T>
    void AddComponent(T component) {
        slots[IndexOfType(Platform::TypeName(typeid(T)))] = std::make_shared<T>(std::move(component));
    }
    // Nothing when the entity has none.
    template <class T>
    T* Component() const {
        return static_cast<T*>(slots[IndexOfType(Platform::TypeName(typeid(T)))].get());
    }

    // Gives an entity of the context copies of the present components. Others that it has stay.
    void ApplyTo(Ecs::EntityBase& entity) const;

    // Makes the saved form of the present components, and the other way round. Parsing throws a std::out_of_range for a
    // name that the context does not have and a DataError for a text that cannot be read; what came before stays.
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
