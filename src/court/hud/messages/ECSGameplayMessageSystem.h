#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Asks for the screen's banners: deuce and match point, when a rally begins, and the second serve.
class ECSGameplayMessageSystem final : public Ecs::IExecuteSystem {
public:
    ECSGameplayMessageSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    struct Viewer {
        Team team = Team::None;       // from whose side the match is seen
        Team localTeam = Team::None;  // of who plays here; nobody does in a replay
    };
    Viewer FindViewer() const;
    void AnnounceScore(const GameEntity& screen, Team viewer) const;
    void AnnounceSecondServe(const GameEntity& screen, Team localTeam) const;

    const Ecs::Group<GameEntity>&screens, &players, &serving;
    const Ecs::Group<GameStateEntity>&matches, &rallyStarts, &retries;
    bool wasStarting = false;  // a rally, which lasts until the server's next word comes
};

}  // namespace Gameplay
