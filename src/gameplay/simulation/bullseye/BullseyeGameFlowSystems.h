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
    // On a server the final score goes to whoever is given; a client waits for what the player still sees of the round.
    using SendGameEnd = std::function<void(int32_t score)>;
    using IsBusy = std::function<bool()>;
    ECSBullseyeRoundEndingSystem(GameContext& game, GameStateContext& gameState, SendGameEnd sendGameEnd,
                                 IsBusy isBusy = {});
    void Execute() override;

private:
    GameContext& game;
    const SendGameEnd sendGameEnd;
    const IsBusy isBusy;
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& slowMotions;
};

struct ECSBullseyeEndMatchMessageComponent;

// Takes over the final score, and hands on all that is said of the end.
class ECSBullseyeGameEndingSystem final : public Ecs::IExecuteSystem {
public:
    using ShowEnd = std::function<void(const ECSBullseyeEndMatchMessageComponent&)>;
    ECSBullseyeGameEndingSystem(GameContext& game, GameStateContext& gameState, ShowEnd showEnd = {});
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& messages;
    const ShowEnd showEnd;
};

}  // namespace Gameplay
