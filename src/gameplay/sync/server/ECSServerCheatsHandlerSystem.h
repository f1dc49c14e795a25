#pragma once

#include <functional>
#include <string>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "net/session/IMatchServer.h"

namespace Gameplay {

// Applies the cheats that developers send during a match. Sessions without developer tools never receive any.
class ECSServerCheatsHandlerSystem final : public Ecs::IExecuteSystem {
public:
    // Replaces the player's attributes. `stats` is a JSON object.
    using OverrideStats = std::function<void(GameEntity& player, const std::string& stats)>;

    ECSServerCheatsHandlerSystem(GameContext& game, GameStateContext& gameState, Server::IMatchServer& session,
                                 OverrideStats overrideStats);
    void Execute() override;

private:
    void OnHandicapReach(int32_t playerId);
    void OnCustomSlowdownFactor(float factor);

    GameContext& game;
    Server::IMatchServer& session;
    OverrideStats overrideStats;
    const Ecs::Group<GameStateEntity>& startingGame;
    Platform::Subscription handicaps;
    Platform::Subscription slowdowns;
};

}  // namespace Gameplay
