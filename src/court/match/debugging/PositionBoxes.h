#pragma once

#include <vector>

#include "core/tasks/Singleton.h"
#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/math/Vector3.h"

namespace Gameplay {

// Draws a box as large as a person around every position that it was told since the picture before.
class MonoBehaviorDrawer final : public Marrowvale::AutoCreateManager<MonoBehaviorDrawer> {
public:
    void AddPosition(Platform::Vector3 position) { positions.push_back(position); }

private:
    void OnManagerCreated() override;

    std::vector<Platform::Vector3> positions;
};

// Tells it where everything in a match is. For whoever adds it to a world.
class VisualDebugSystem final : public Ecs::IExecuteSystem {
public:
    VisualDebugSystem(GameContext& game, Platform::Engine& engine);
    void Execute() override;

private:
    Platform::Engine& engine;
    const Ecs::Group<GameEntity>& placed;
};

}  // namespace Gameplay
