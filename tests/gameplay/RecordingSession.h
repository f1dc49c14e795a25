#pragma once

#include "net/session/IMatchServer.h"

namespace Gameplay {

// A session without connections that keeps what a world reports.
class RecordingSession final : public Server::IMatchServer {
public:
    struct MatchEnd {
        std::map<Team, int32_t> scores;
        std::map<int32_t, Server::IndividualMatchStats> stats;
        std::vector<int32_t> forfeiterIds;
        std::vector<ReplayInput> inputs;
        ECSTimeoutsHealth health;
        std::map<int32_t, std::string> items;
    };
    int starts = 0;
    std::vector<MatchEnd> ends;
    std::vector<std::map<Team, bool>> replayEnds;

    bool HasStatsOverride() const override { return false; }
    std::map<int32_t, std::string> GetStatsOverride() const override { return {}; }
    void SendStartGame() override { ++starts; }
    void SendLatencyLevel(const Server::LatencyLevelMessage&) override {}
    void SendMatchEnd(std::map<Team, int32_t> scores, const std::map<int32_t, Server::IndividualMatchStats>& stats,
                      const std::vector<int32_t>& forfeiterIds, std::vector<ReplayInput> inputs,
                      const ECSTimeoutsHealth& health, const std::map<int32_t, std::string>& items,
                      const std::map<int32_t, std::string>&) override {
        ends.push_back({std::move(scores), stats, forfeiterIds, std::move(inputs), health, items});
    }
    void SendReplayMatchEnd(const std::map<Team, int32_t>&, const std::map<Team, bool>& forfeited) override {
        replayEnds.push_back(forfeited);
    }
    void SendBallStateChange(const Server::StateChangeBallMessage&, Server::GameIds) override {}
    void SendPlayerStateChange(const Server::StateChangePlayerMessage&, Server::GameIds) override {}
    void SendGameStateChange(const ECSGameStateRemoteStateComponent&, Server::GameIds) override {}
    void SendEmoji(const ECSEmojiInputComponent&, Server::GameIds) override {}
};

}  // namespace Gameplay
