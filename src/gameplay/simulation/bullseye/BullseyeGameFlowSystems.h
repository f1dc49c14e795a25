#pragma once

#include <functional>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// These systems control the phases of a Bullseye match, in which the player hits targets on the court. A flag on the
// match's game state marks the current phase. Client and server run the same systems.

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

// When a round is over, continues with the next turn. Ends the match after the last turn.
class ECSBullseyeRoundEndingSystem final : public Ecs::IExecuteSystem {
public:
    // The server passes `sendGameEnd`, which receives the final score. The client passes `isBusy`, which delays the end
    // of the round while it returns true, for example during an animation.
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
