#pragma once

#include "match/GameMatch.h"
#include "match/building/MatchPresentation.h"

namespace Gameplay {

class IGameplayClient;

// Adds an icon next to each player's name that warns of a bad connection, as reported by the match server. The match's
// screen must already exist.
void AddLagIcons(MatchPresentation& match);
// Shows or hides a match's lag icons when its server reports a player's latency. Reports that arrive after the match's
// world has been destroyed are ignored.
void FollowLatency(const Server::GameMatch& match, IGameplayClient& client);

// Hides a player's lag icon while the exclamation mark over the player is visible.
class ECSLagIconVisibilitySystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSLagIconVisibilitySystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& icons;
};

class ECSLagIconVisualSystems final : public Feature {
public:
    explicit ECSLagIconVisualSystems(GameContext& game) : Feature("Opponent Lag Icon Visual Systems") {
        Add<ECSLagIconVisibilitySystem>(game);
    }
};

}  // namespace Gameplay
