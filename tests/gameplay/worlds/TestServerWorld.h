#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "gameplay/simulation/tuning/GameRemoteConfig.h"
#include "gameplay/worlds/MatchCommentary.h"
#include "gameplay/worlds/ServerRoots.h"
#include "metagame/model/GameplayAttributes.h"
#include "platform/data/JsonRecord.h"

namespace Gameplay {

// A session without connections that keeps what the world reports.
class RecordingSession final : public Server::IMatchServer {
public:
    struct MatchEnd {
        std::map<Team, int32_t> scores;
        std::map<int32_t, Server::IndividualMatchStats> stats;
        std::vector<int32_t> forfeiterIds;
        std::vector<ReplayInput> inputs;
        ECSTimeoutsHealth health;
    };
    int starts = 0;
    std::vector<MatchEnd> ends;

    bool HasStatsOverride() const override { return false; }
    std::map<int32_t, std::string> GetStatsOverride() const override { return {}; }
    void SendStartGame() override { ++starts; }
    void SendLatencyLevel(const Server::LatencyLevelMessage&) override {}
    void SendMatchEnd(std::map<Team, int32_t> scores, const std::map<int32_t, Server::IndividualMatchStats>& stats,
                      const std::vector<int32_t>& forfeiterIds, std::vector<ReplayInput> inputs,
                      const ECSTimeoutsHealth& health, const std::map<int32_t, std::string>&,
                      const std::map<int32_t, std::string>&) override {
        ends.push_back({std::move(scores), stats, forfeiterIds, std::move(inputs), health});
    }
    void SendReplayMatchEnd(const std::map<Team, int32_t>&, const std::map<Team, bool>&) override {}
    void SendBallStateChange(const Server::StateChangeBallMessage&, Server::GameIds) override {}
    void SendPlayerStateChange(const Server::StateChangePlayerMessage&, Server::GameIds) override {}
    void SendGameStateChange(const ECSGameStateRemoteStateComponent&, Server::GameIds) override {}
    void SendEmoji(const ECSEmojiInputComponent&, Server::GameIds) override {}
};

// A server's world with two players and a ball, player 1 serving first, without anybody who plays.
class TestServerWorld {
public:
    explicit TestServerWorld(int32_t pointsToWin = 3, RowSystems handedIn = {});

    void Run(int ticks) {
        for (; ticks > 0; --ticks) {
            contexts.RecycleDestroyed();
            systems->Execute();
        }
    }
    const ECSTimeoutsHealthComponent& Health() { return contexts.timeout().GetGroup(TimeoutMatcher::ECSTimeoutsHealth).SingleEntity()->eCSTimeoutsHealth(); }

    std::vector<std::string> commentary;
    RecordingSession session;
    GameRemoteConfig remoteConfig;
    GameConfig config{.IntermissionParameters = StandardIntermissionParams(0.05f)};
    TennisCourtPropertiesAsset court;
    ECSTennisContexts contexts{1.0f, 1};
    GameStateEntity* gameState = nullptr;
    GameEntity* ball = nullptr;
    std::vector<GameEntity*> players;

private:
    void AddPlayer(int32_t id, Team team);

    Metagame::GameplayAttributes attributes{{}, {}};
    std::unique_ptr<ECSRules> rules;

public:
    std::unique_ptr<ECSServerFixedUpdateSystems> systems;
};

}  // namespace Gameplay
