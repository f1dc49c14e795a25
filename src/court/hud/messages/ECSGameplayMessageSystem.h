#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Shows a banner at deuce or match point when a rally starts, and a banner before a second serve.
class ECSGameplayMessageSystem final : public Ecs::IExecuteSystem {
public:
    ECSGameplayMessageSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    struct Viewer {
        Team team = Team::None;       // the team from whose side the match is shown
        Team localTeam = Team::None;  // the local player's team, or None in a replay
    };
    Viewer FindViewer() const;
    void AnnounceScore(const GameEntity& screen, Team viewer) const;
    void AnnounceSecondServe(const GameEntity& screen, Team localTeam) const;

    const Ecs::Group<GameEntity>&screens, &players, &serving;
    const Ecs::Group<GameStateEntity>&matches, &rallyStarts, &retries;
    bool wasStarting = false;  // whether a rally was starting in the previous step
};

}  // namespace Gameplay
