#pragma once

#include "model/cards/ItemConfigCollection.h"
#include "model/matches/TourConfig.h"
#include "net/client/IGameplayClient.h"
#include "net/server/GameServer.h"
#include "server/matchend/ServerMatchEndHandlerManager.h"
#include "server/router/MatchRouter.h"
#include "server/tennis-protos/match_ended.pb.h"
#include "tests/core/logging/LogListener.h"

namespace Server {

// A fake back-end that records what the match server reports.
class FakeRemote final : public IMatchRemote {
public:
    struct End {
        MatchKind kind;
        MatchEndReport report;
    };
    std::vector<End> ends;
    std::vector<std::pair<std::string, int32_t>> bullseyeEnds;
    std::vector<std::string> cancelled, absent;
    bool isThere = true;
    bool isSlow = false;                         // whether MatchEnded responds only when the test calls `answers`
    std::vector<std::function<void()>> answers;  // pending responses of MatchEnded

    void MatchEnded(MatchKind kind, const MatchEndReport& report, MatchResultCallback success,
                    OnFailure failure) override;
    void BullseyeMatchEnded(const std::string& playerId, const std::string& matchId, int32_t score,
                            BullseyeResultCallback success, OnFailure failure) override;
    void MatchCancelled(const std::string& matchId, const std::vector<std::string>& absentIds, OnFailure) override {
        cancelled.push_back(matchId);
        absent = absentIds;
    }
};

class FakeUploader final : public IReplayUploader {
public:
    std::map<std::string, std::vector<uint8_t>> files;

    std::string Upload(const std::string& fileName, std::vector<uint8_t> payload) override {
        files[fileName] = std::move(payload);
        return "replays/" + fileName;
    }
};

// Runs a match server and its clients in one process. The test controls the clock.
class TestServer {
public:
    TestServer();

    void Frame(double seconds = 0.025);
    void Pass(double seconds);
    // Runs frames until the condition is true. Returns false if that takes longer than this many seconds.
    bool PassUntil(const std::function<bool()>& condition, double seconds);

    static std::shared_ptr<Gameplay::PlayerServerMatchmakingProfile> MakePlayer(const std::string& name,
                                                                                Gameplay::Team team);
    // Returns the data of a match between Ann, whose token is "ann-token", and Bob, whose token is "bob-token".
    static Metagame::ServerMatchmakingData MakeMatchmaking(const std::string& matchId = "match-1");

    std::vector<std::string> logged;
    const LogListener listener{LogLevel::Error, logged};
    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};

    const Gameplay::GameplayParametersManager parameters;
    const Utils::ReleaseRuntimeConfigurationUtil configuration;
    Metagame::ItemConfigCollection items;
    Metagame::TourConfig tours;
    const Gameplay::MatchServices services{engine, parameters, configuration, items, tours, "hash"};
    const Gameplay::GameRemoteConfig remoteConfig;
    Marrowvale::ServerDefines settings;

    GameServer server{engine, remoteConfig};
    FakeRemote remote;
    FakeUploader uploader;
    Gameplay::ServerMatchEndHandlerManager endHandlers{uploader};
};

}  // namespace Server
