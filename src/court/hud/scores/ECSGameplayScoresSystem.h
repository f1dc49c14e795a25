#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Updates the scores on the screen and on the arena's own scoreboard.
class ECSGameplayScoresSystem final : public Ecs::IExecuteSystem {
public:
    ECSGameplayScoresSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    // The score from the viewer's side.
    struct Scores {
        int32_t home, opponent;
        std::string Home() const { return std::to_string(home); }
        std::string Opponent() const { return std::to_string(opponent); }
    };
    // Calls back with the match, its score, and the player who is viewing it.
    template <class Callback>
    void ForScores(Callback callback) const;

    void ShowUpdate();
    void ShowRallyStart();
    void ShowPoint();
    void ShowGameEnd();
    void RefreshArena();

    const Ecs::Group<GameEntity>&screens, &boards, &viewers;
    const Ecs::Group<GameStateEntity>&matches, &rallyStarts, &points, &gameEnds, &updates;
};

}  // namespace Gameplay
