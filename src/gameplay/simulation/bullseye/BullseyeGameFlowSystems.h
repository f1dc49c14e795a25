#pragma once

#include <functional>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// These systems control the phases of a Bullseye match. The match has several rounds, in which the player must hit
// targets on the court. The match's setup describes the balls and targets of each round, and calls a round a turn. A
// flag on the match's game state marks the current phase. Client and server run the same systems.

namespace Gameplay {

// Prepares a round: copies the turn, the score and the number of remaining balls from the server's message, and sets up
// the targets.
class ECSBullseyeRoundPrepareSystem final : public Ecs::IExecuteSystem {
public:
    ECSBullseyeRoundPrepareSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& targets;
    const Ecs::Group<GameEntity>& setups;
};

// When a round is over, starts the next one. After the last round, ends the match.
class ECSBullseyeRoundEndingSystem final : public Ecs::IExecuteSystem {
public:
    // Only the server passes `sendGameEnd`, which receives the final score. Only the client passes `isBusy`: the round
    // doesn't end while `isBusy` returns true, for example during an animation.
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

// Ends the match when the server's end-of-match message has arrived: copies the final score, and passes the message to
// `showEnd`.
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
