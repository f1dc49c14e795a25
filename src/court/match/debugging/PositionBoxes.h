#pragma once

#include <vector>

#include "core/tasks/Singleton.h"
#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/math/Vector3.h"

namespace Gameplay {

// Draws a box the size of a person around each position that was added since the last frame.
class MonoBehaviorDrawer final : public Marrowvale::AutoCreateManager<MonoBehaviorDrawer> {
public:
    void AddPosition(Platform::Vector3 position) { positions.push_back(position); }

private:
    void OnManagerCreated() override;

    std::vector<Platform::Vector3> positions;
};

// Draws a box around every entity of a match that has a position. No world uses this system; add it while debugging.
class VisualDebugSystem final : public Ecs::IExecuteSystem {
public:
    VisualDebugSystem(GameContext& game, Platform::Engine& engine);
    void Execute() override;

private:
    Platform::Engine& engine;
    const Ecs::Group<GameEntity>& placed;
};

}  // namespace Gameplay
