#pragma once

#include <vector>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "net/session/IMatchServer.h"

namespace Gameplay {

// Tells all players when a player's connection lags. Each player has a limited time to report how they will receive the
// ball. A player lags if half of this time has passed without a report, and no longer lags after two reports that
// arrive on time.
class ECSLatencyCheckSystem final : public Ecs::IExecuteSystem {
public:
    ECSLatencyCheckSystem(Server::IMatchServer& session, GameContext& game, TimeoutContext& timeout,
                          InputContext& input, const GameConfig& config);
    void Execute() override;

private:
    struct LaggingPlayer {
        int32_t id;
        int32_t reportsLeft;
    };

    int32_t GetPlayerIdForTeam(Team team) const;
    void Flag(int32_t playerId);
    void CountReports();

    Server::IMatchServer& session;
    const GameConfig& config;
    const Ecs::Group<InputEntity>& reports;
    const Ecs::Group<TimeoutEntity>& waits;
    const Ecs::Group<GameEntity>& players;
    std::vector<LaggingPlayer> lagging;
};

}  // namespace Gameplay
