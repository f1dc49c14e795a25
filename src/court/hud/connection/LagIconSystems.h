#pragma once

#include "match/GameMatch.h"
#include "match/building/MatchPresentation.h"

namespace Gameplay {

class IGameplayClient;

// A sign beside each player's name that tells of his bad connection, as the match server knows it. Comes after the
// screen.
void AddLagIcons(MatchPresentation& match);
// Lets the signs of a match follow what its server says, for as long as the match is there.
void FollowLatency(const Server::GameMatch& match, IGameplayClient& client);

// Lets a sign make room while its player's exclamation mark is to be seen.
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
