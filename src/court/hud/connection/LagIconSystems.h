#pragma once

#include "match/GameMatch.h"
#include "match/building/MatchPresentation.h"

namespace Gameplay {

class IGameplayClient;

// Adds an icon next to each player's name. The icon appears when the match server reports that the player has a bad
// connection. Call this after the match's screen has been created.
void AddLagIcons(MatchPresentation& match);
// Shows or hides the lag icons of a match whenever the match server reports a player's latency. Reports that arrive
// after the match world has been destroyed are ignored.
void FollowLatency(const Server::GameMatch& match, IGameplayClient& client);

// Hides a player's lag icon while there is an exclamation mark over the player.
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
