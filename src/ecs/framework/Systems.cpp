#include "ecs/framework/Systems.h"

void Feature::Add(std::unique_ptr<Ecs::ISystem> system) {
    if (auto* executes = dynamic_cast<Ecs::IExecuteSystem*>(system.get())) executeSystems.push_back(executes);
    if (auto* cleans = dynamic_cast<Ecs::ICleanupSystem*>(system.get())) cleanupSystems.push_back(cleans);
    systems.push_back(std::move(system));
}

void Feature::Execute() {
    for (Ecs::IExecuteSystem* system : executeSystems) system->Execute();
}

void Feature::Cleanup() {
    for (Ecs::ICleanupSystem* system : cleanupSystems) system->Cleanup();
}

void Feature::ClearReactiveSystems() {
    for (Ecs::IExecuteSystem* system : executeSystems) {
        if (auto* reactive = dynamic_cast<Ecs::IReactiveSystem*>(system)) reactive->Clear();
        if (auto* group = dynamic_cast<Feature*>(system)) group->ClearReactiveSystems();
    }
}
