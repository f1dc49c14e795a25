#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Keeps the scores on the screen, and those on the arena's own scoreboard, in step with the match.
class ECSGameplayScoresSystem final : public Ecs::IExecuteSystem {
public:
    ECSGameplayScoresSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    // As whoever watches sees them.
    struct Scores {
        int32_t home, opponent;
        std::string Home() const { return std::to_string(home); }
        std::string Opponent() const { return std::to_string(opponent); }
    };
    // Calls back with the scores of the match, and with the one who watches it.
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
