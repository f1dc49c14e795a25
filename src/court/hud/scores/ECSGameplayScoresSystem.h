#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Updates the match's score in the HUD and on the scoreboard in the arena.
class ECSGameplayScoresSystem final : public Ecs::IExecuteSystem {
public:
    ECSGameplayScoresSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    // The match's score. `home` is the score of the player from whose side the match is shown.
    struct Scores {
        int32_t home, opponent;
        std::string Home() const { return std::to_string(home); }
        std::string Opponent() const { return std::to_string(opponent); }
    };
    // Calls `callback` with the current scores, the player from whose side the match is shown, and the match's entity.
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
