#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// The systems in this file manage a player's stroke info, which describes the stroke that results from a swipe. The
// stroke info is created again in every step: on the player's device during the swipe, and on the server from the swipe
// that the client sent.

namespace Gameplay {

class ECSStrokeInfoCleanUpSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSStrokeInfoCleanUpSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
};

class ECSCreateStrokeInfoFromAimSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSCreateStrokeInfoFromAimSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
};

// Creates the stroke info from the swipe in a client's stroke input. Skips bots and replays, because their strokes keep
// the velocity and target from the input.
class ECSCreateStrokeInfoFromStrokeSystem final : public Ecs::IExecuteSystem {
public:
    ECSCreateStrokeInfoFromStrokeSystem(GameContext& game, InputContext& input, GameStateContext& gameState);
    void Execute() override;

private:
    InputContext& input;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>& liveGame;
};

// Copies the calculated stroke to the player's ECSAim component, from which the client draws the aim.
class ECSFillAimWithStrokeInfoSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSFillAimWithStrokeInfoSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
};

// Replaces the velocity and target in a client's stroke input with the values that the server has calculated from the
// swipe.
class ECSStrokeOverrideSystem final : public Ecs::IExecuteSystem {
public:
    ECSStrokeOverrideSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    InputContext& input;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
