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

// The back-end as a match server knows it.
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
    bool isSlow = false;                         // to answer how matches of two have ended
    std::vector<std::function<void()>> answers;  // that are still to come then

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

// A match server with its clients in one process, in time that the test turns.
class TestServer {
public:
    TestServer();

    void Frame(double seconds = 0.025);
    void Pass(double seconds);
    // False when it does not come true within so many seconds.
    bool PassUntil(const std::function<bool()>& condition, double seconds);

    static std::shared_ptr<Gameplay::PlayerServerMatchmakingProfile> MakePlayer(const std::string& name,
                                                                                Gameplay::Team team);
    // Ann with the token "ann-token" against Bob, who has "bob-token".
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
