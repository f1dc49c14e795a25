#pragma once

#include <functional>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// A Bullseye match goes from state to state, of which its game state carries the flag. These steps client and server
// take alike.

namespace Gameplay {

// Takes over turn, score and balls left, which are the server's, and lays out the targets.
class ECSBullseyeRoundPrepareSystem final : public Ecs::IExecuteSystem {
public:
    ECSBullseyeRoundPrepareSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& targets;
    const Ecs::Group<GameEntity>& setups;
};

// Goes on to the next turn, or to the end of the match.
class ECSBullseyeRoundEndingSystem final : public Ecs::IExecuteSystem {
public:
    // On a server the final score goes to whoever is given.
    using SendGameEnd = std::function<void(int32_t score)>;
    ECSBullseyeRoundEndingSystem(GameContext& game, GameStateContext& gameState, SendGameEnd sendGameEnd = {});
    void Execute() override;

private:
    GameContext& game;
    const SendGameEnd sendGameEnd;
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& slowMotions;
};

// Takes over the final score.
class ECSBullseyeGameEndingSystem final : public Ecs::IExecuteSystem {
public:
    ECSBullseyeGameEndingSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& messages;
};

}  // namespace Gameplay
