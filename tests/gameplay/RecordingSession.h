/*
 * Stands in for the match server's session and stores what the match world sends, so that tests
 * can read it afterwards. State changes are stored once per recipient, while start, latency and
 * end messages are stored once per call. Tests steer it through two public fields: keepsStates
 * switches off the recording of state changes, and statsOverride supplies what the match world
 * reads back.
 */
#pragma once

#include "ecs/generated/components/input.h"
#include "ecs/generated/components/rules.h"
#include "net/messages/StateMessages.h"
#include "net/session/IMatchServer.h"

namespace Gameplay {

// A fake match server session without connections. It records everything that the server's match world sends.
class RecordingSession final : public Server::IMatchServer {
public:
    // Holds its own copy of the message's bytes for one recipient. A message to three recipients
    // adds three entries, and one without recipients adds none.
    struct State {
        int32_t recipient;
        std::vector<uint8_t> data;
    };
    // Setting this to false stops balls, players and gameStates from growing, for instance in long
    // matches. Starts, latencies and match ends are still recorded.
    bool keepsStates = true;
    std::vector<State> balls, players;
    std::vector<std::pair<int32_t, ECSGameStateRemoteStateComponent>> gameStates;
    std::vector<Server::LatencyLevelMessage> latencies;
    // An empty map means that there is no override.
    std::map<int32_t, std::string> statsOverride;

    // SendMatchEnd fills this by position, so the order of the fields must match the order of the
    // values there.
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

    bool HasStatsOverride() const override { return !statsOverride.empty(); }
    std::map<int32_t, std::string> GetStatsOverride() const override { return statsOverride; }
    void SendStartGame() override { ++starts; }
    void SendLatencyLevel(const Server::LatencyLevelMessage& message) override { latencies.push_back(message); }
    void SendMatchEnd(std::map<Team, int32_t> scores, const std::map<int32_t, Server::IndividualMatchStats>& stats,
                      const std::vector<int32_t>& forfeiterIds, std::vector<ReplayInput> inputs,
                      const ECSTimeoutsHealth& health, const std::map<int32_t, std::string>& items,
                      const std::map<int32_t, std::string>&) override {
        // The scores and inputs arrive by value and can be moved; the rest is copied. The last,
        // unnamed map isn't recorded.
        ends.push_back({std::move(scores), stats, forfeiterIds, std::move(inputs), health, items});
    }
    void SendReplayMatchEnd(const std::map<Team, int32_t>&, const std::map<Team, bool>& forfeited) override {
        // The scores of a replay are dropped, so tests can check only who forfeited.
        replayEnds.push_back(forfeited);
    }
    void SendBallStateChange(const Server::StateChangeBallMessage& message, Server::GameIds recipients) override {
        if (!keepsStates) return;
        for (const int32_t recipient : recipients) balls.push_back({recipient, message.Data});
    }
    void SendPlayerStateChange(const Server::StateChangePlayerMessage& message, Server::GameIds recipients) override {
        if (!keepsStates) return;
        for (const int32_t recipient : recipients) players.push_back({recipient, message.Data});
    }
    void SendGameStateChange(const ECSGameStateRemoteStateComponent& record, Server::GameIds recipients) override {
        if (!keepsStates) return;
        for (const int32_t recipient : recipients) gameStates.emplace_back(recipient, record);
    }
    void SendEmoji(const ECSEmojiInputComponent&, Server::GameIds) override {}
};

}  // namespace Gameplay
