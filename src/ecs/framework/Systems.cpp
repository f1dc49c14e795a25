#include "ecs/framework/Systems.h"

void Feature::Add(std::unique_ptr<Ecs::ISystem> system) {
    if (auto* executes = dynamic_cast<Ecs::IExecuteSystem*>(system.get())) executeSystems.push_back(executes);
    if (auto* cleans = dynamic_cast<Ecs::ICleanupSystem*>(system.get())) cleanupSystems.push_back(cleans);
    if (auto* reactive = dynamic_cast<Ecs::IReactiveSystem*>(system.get())) reactiveSystems.push_back(reactive);
    if (auto* group = dynamic_cast<Feature*>(system.get())) groups.push_back(group);
    systems.push_back(std::move(system));
}

void Feature::Execute() {
    for (Ecs::IExecuteSystem* system : executeSystems) system->Execute();
}

void Feature::Cleanup() {
    for (Ecs::ICleanupSystem* system : cleanupSystems) system->Cleanup();
}

void Feature::ClearReactiveSystems() {
    for (Ecs::IReactiveSystem* system : reactiveSystems) system->Clear();
    for (Feature* group : groups) group->ClearReactiveSystems();
}
