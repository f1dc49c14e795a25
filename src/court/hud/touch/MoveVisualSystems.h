#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/aim/IScreenProjection.h"

namespace Gameplay {

// Shows where the local player is running after a tap on the court, and where they will run next.
class ECSPlayerVisualInputPositionSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerVisualInputPositionSystem(const IScreenProjection& camera, GameContext& game, InputContext& input);
    void Execute() override;

private:
    void ManageMovementInputVisualSequence() const;
    void ManageTapFeedback() const;

    const IScreenProjection& camera;
    const Ecs::Group<GameEntity>&players, &visuals, &savedMoves;
    const Ecs::Group<InputEntity>&taps, &moves;
};

// Marks the places of simulated taps. Lessons simulate taps to show the player where to tap.
class ECSPlayerVisualFakePositionInputSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerVisualFakePositionInputSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<InputEntity>& fakeMoves;
    const Ecs::Group<GameEntity>& marks;
};

}  // namespace Gameplay
