#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// A player's stroke info describes the stroke that results from a swipe. It is computed again in every step: on the
// player's device during the swipe, and on the server from the swipe that the client sent.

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

// Creates stroke infos from the stroke inputs that clients sent. The strokes of bots, and those in replays, aren't
// computed again.
class ECSCreateStrokeInfoFromStrokeSystem final : public Ecs::IExecuteSystem {
public:
    ECSCreateStrokeInfoFromStrokeSystem(GameContext& game, InputContext& input, GameStateContext& gameState);
    void Execute() override;

private:
    InputContext& input;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>& liveGame;
};

// Copies the computed stroke to the player's aim, from which the visuals read it.
class ECSFillAimWithStrokeInfoSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSFillAimWithStrokeInfoSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
};

// Replaces the velocity and target that a client sent with those that the server computed from the swipe.
class ECSStrokeOverrideSystem final : public Ecs::IExecuteSystem {
public:
    ECSStrokeOverrideSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    InputContext& input;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
