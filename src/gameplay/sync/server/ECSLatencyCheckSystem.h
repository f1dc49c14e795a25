#pragma once

#include <vector>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "net/session/IMatchServer.h"

namespace Gameplay {

// Tells everyone when a player lags, that is, when half of the time limit for reporting how they receive the ball has
// passed. After two reports in time, the player no longer counts as lagging.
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
