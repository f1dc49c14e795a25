#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "GameServer/cluster/JoinBySettings.h"
#include "GameServer/host/ServerManager.h"
#include "backend/BackendServer.h"
#include "cluster/InProcessCluster.h"
#include "core/logging/Logger.h"
#include "platform/data/AssetsFolder.h"
#include "tests/cluster/ClusterServers.h"
#include "tests/core/TestSettings.h"

namespace Marrowvale {
namespace {

using Backend::MatchRecord;

// A whole match server in this process, whose time the test turns.
class TestHost {
public:
    TestHost(const ServerDefines& settings, const Cluster::JoinCluster& join, const std::filesystem::path& cache) {
        engine.application.temporaryCachePath = cache;
        manager = &engine.scenes.Create("Server").Add<ServerManager>(settings, join);
    }
    void Frame() {
        clock->Advance(0.05);
        engine.RunFrame();
    }

    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    ServerManager* manager;
};

class ServerHostTest : public testing::Test {
protected:
    ServerHostTest() {
        UseTestSettings();
        Logger::SetSink([this](const LogEvent& event) {
            const std::lock_guard lock(mutex);
            logged.push_back(event.messageTemplate + event.exception);
        });
    }
    ~ServerHostTest() override { Logger::SetSink(Logger::WriteToStandardOutput); }

    void StartBackend(const Cluster::JoinCluster& join) {
        backend.emplace(Backend::BackendSettings{.httpPort = 0,
                                                 .connectorPort = 0,
                                                 .matchServerPassword = "secret",
                                                 .assetsFolder = Platform::AssetsFolder(),
                                                 .dataFolder = folder.path},
                        join);
    }
    TestHost& StartServer(const std::string& id, const Cluster::JoinCluster& join) {
        const std::string address = "127.0.0.1:" + std::to_string(backend->HttpPort());
        settings.serverId = id;
        settings.listenPort = 0;
        settings.maestroUrl = "http://server:secret@" + address;
        settings.ReplayUrl = "http://" + address + "/replay";
        settings.ReplayAuthPassword = "secret";
        return *servers.emplace_back(std::make_unique<TestHost>(settings, join, folder / "cache"));
    }
    // Turns all servers until it comes true; false when it does not.
    bool PassUntil(const std::function<bool()>& condition, std::chrono::seconds patience = std::chrono::seconds(60)) {
        const auto end = std::chrono::steady_clock::now() + patience;
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            for (const auto& server : servers) server->Frame();
            std::this_thread::yield();
        }
        return true;
    }
    bool IsReady(const std::future<std::string>& answer) {
        return answer.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    }
    // Asks until a server has a place.
    std::vector<std::string> CreateMatches(int count) {
        std::vector<std::future<std::string>> answers;
        for (int i = 0; i < count; ++i) answers.push_back(backend->CreateBotMatch("easy", "hard"));
        std::vector<std::string> ids;
        for (auto& answer : answers) {
            EXPECT_TRUE(PassUntil([&] { return IsReady(answer); }));
            ids.push_back(answer.get());
        }
        return ids;
    }
    MatchRecord Record(const std::string& matchId) { return backend->FindMatch(matchId).value_or(MatchRecord()); }

    std::mutex mutex;
    std::vector<std::string> logged;
    TemporaryFolder folder;
    ServerDefines settings = ServerDefines::FromEnvironment([](const char*) -> const char* { return nullptr; });
    std::optional<Backend::BackendServer> backend;
    std::vector<std::unique_ptr<TestHost>> servers;
};

TEST_F(ServerHostTest, PlaysWhatTheBackEndAsksFor) {
    const auto cluster = Cluster::InProcessCluster::Create();
    const auto join = [&](Cluster::Newcomer newcomer) { return Cluster::InProcessCluster::Join(cluster, std::move(newcomer)); };
    StartBackend(join);
    StartServer("g", join);
    std::string matchId;
    ASSERT_TRUE(PassUntil([&] {
        matchId = CreateMatches(1).front();
        return !matchId.empty();
    }));
    ASSERT_TRUE(PassUntil([&] { return Record(matchId).state != MatchRecord::State::Running; }));
    const MatchRecord record = Record(matchId);
    EXPECT_EQ(record.state, MatchRecord::State::Ended);
    EXPECT_EQ(record.winnerPoints, 7);
    EXPECT_THAT(record.replayUrl, testing::EndsWith("/replay/" + matchId + ".dkr"));
    const auto replay = folder / ("replays/" + matchId + ".dkr");
    EXPECT_TRUE(PassUntil([&] { return std::filesystem::exists(replay); }));
    EXPECT_TRUE(PassUntil([&] { return servers[0]->manager->Host()->Router().GetMatchesCount() == 0; }));
    EXPECT_THAT(logged, testing::Each(testing::HasSubstr("takes matches")));
}

}  // namespace
}  // namespace Marrowvale
