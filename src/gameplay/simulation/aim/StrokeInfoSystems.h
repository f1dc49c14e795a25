#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// A player's stroke info is what his swipe makes of the ball. It is computed anew in every step: on his
// device while he swipes, and on the server from the swipe that he sent.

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

// From the strokes that people sent. Those of bots and replays stay as they are.
class ECSCreateStrokeInfoFromStrokeSystem final : public Ecs::IExecuteSystem {
public:
    ECSCreateStrokeInfoFromStrokeSystem(GameContext& game, InputContext& input, GameStateContext& gameState);
    void Execute() override;

private:
    InputContext& input;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>& liveGame;
};

// The player sees what becomes of his aim.
class ECSFillAimWithStrokeInfoSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSFillAimWithStrokeInfoSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
};

// What the server computed counts, whatever the client made of the swipe.
class ECSStrokeOverrideSystem final : public Ecs::IExecuteSystem {
public:
    ECSStrokeOverrideSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    InputContext& input;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
