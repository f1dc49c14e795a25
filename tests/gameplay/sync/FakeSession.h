#pragma once

#include "ecs/generated/components/input.h"
#include "ecs/generated/components/rules.h"
#include "net/messages/StateMessages.h"
#include "net/session/IMatchServer.h"

namespace Gameplay {

// A match session that remembers what a world sends.
class FakeSession : public Server::IMatchServer {
public:
    struct State {
        int32_t recipient;
        std::vector<uint8_t> data;
    };
    std::vector<State> balls, players;
    std::vector<std::pair<int32_t, ECSGameStateRemoteStateComponent>> gameStates;
    std::vector<Server::LatencyLevelMessage> latencies;
    std::map<int32_t, std::string> statsOverride;

    bool HasStatsOverride() const override { return !statsOverride.empty(); }
    std::map<int32_t, std::string> GetStatsOverride() const override { return statsOverride; }
    void SendStartGame() override {}
    void SendLatencyLevel(const Server::LatencyLevelMessage& message) override { latencies.push_back(message); }
    void SendMatchEnd(std::map<Team, int32_t>, const std::map<int32_t, Server::IndividualMatchStats>&,
                      const std::vector<int32_t>&, std::vector<ReplayInput>, const ECSTimeoutsHealth&,
                      const std::map<int32_t, std::string>&, const std::map<int32_t, std::string>&) override {}
    void SendReplayMatchEnd(const std::map<Team, int32_t>&, const std::map<Team, bool>&) override {}
    void SendBallStateChange(const Server::StateChangeBallMessage& message, Server::GameIds recipients) override {
        for (const int32_t recipient : recipients) balls.push_back({recipient, message.Data});
    }
    void SendPlayerStateChange(const Server::StateChangePlayerMessage& message, Server::GameIds recipients) override {
        for (const int32_t recipient : recipients) players.push_back({recipient, message.Data});
    }
    void SendGameStateChange(const ECSGameStateRemoteStateComponent& record, Server::GameIds recipients) override {
        for (const int32_t recipient : recipients) gameStates.emplace_back(recipient, record);
    }
    void SendEmoji(const ECSEmojiInputComponent&, Server::GameIds) override {}
};

}  // namespace Gameplay
