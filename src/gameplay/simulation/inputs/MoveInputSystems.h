#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/aim/IScreenProjection.h"

namespace Gameplay {

// Makes the local player run to the point on the court that they tapped. While the player can't move, stores the latest
// tap for later.
class ECSPlayerMoveInputCreatorSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerMoveInputCreatorSystem(const IScreenProjection& camera, Contexts& contexts);
    void Execute() override;

private:
    void Tap(Platform::Vector3 target);
    void ReleaseSavedMoves();

    const IScreenProjection& camera;
    GameContext& game;
    InputContext& input;
    const Ecs::Group<InputEntity>& taps;
    const Ecs::Group<GameEntity>& localPlayers;
    const Ecs::Group<GameEntity>& savedMoves;
    const Ecs::Group<GameEntity>& hints;
    const Ecs::Group<TimeoutEntity>& blocks;
    const Ecs::Group<GameStateEntity>& rallyEnds;
    const Ecs::Group<GameStateEntity>& gameEnds;
};

// Moves the target of every move input into the area where the player is allowed to walk. While the local player has
// ECSLockedMoveInput, for example in a tutorial, deletes all move inputs instead.
class ECSPlayerMoveInputSanitizerSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerMoveInputSanitizerSystem(GameContext& game, GameStateContext& gameState, InputContext& input);
    void Execute() override;

private:
    Platform::Vector3 Sanitize(int32_t ownerId, Platform::Vector3 position) const;

    GameContext& game;
    GameStateContext& gameState;
    const Ecs::Group<InputEntity>& moves;
    const Ecs::Group<GameEntity>& savedMoves;
    const Ecs::Group<GameEntity>& lockedPlayers;
};

}  // namespace Gameplay
