#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/aim/IScreenProjection.h"

namespace Gameplay {

// The local player runs to where he tapped. A tap that comes while he cannot waits until he can; the latest
// one counts.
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

// Nobody runs out of the area that is his.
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
