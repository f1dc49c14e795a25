#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <atomic>

#include "app/LocalSettings.h"
#include "backend/BackendServer.h"
#include "cluster/InProcessCluster.h"
#include "core/util/SimpleJson.h"
#include "platform/data/AssetsFolder.h"
#include "server/cluster/JoinBySettings.h"
#include "server/host/ServerManager.h"
#include "tests/app/TennisProgram.h"
#include "tests/backend/Assets.h"
#include "tests/cluster/ClusterServers.h"
#include "tests/core/PassUntil.h"
#include "tests/core/logging/HeardReports.h"
#include "tests/core/logging/LogListener.h"

namespace Marrowvale {
namespace {

using Backend::MatchRecord;

// A complete match server that runs in the test's process. The test controls its clock.
class TestHost {
public:
    TestHost(const ServerDefines& settings, const Cluster::JoinCluster& join, const std::filesystem::path& cache,
             const std::filesystem::path& shipped) {
        engine.application.temporaryCachePath = cache;
        engine.application.shippedPath = shipped;
        manager = &engine.scenes.Create("Server").Add<ServerManager>(settings, join);
    }
    void Frame() {
        clock->Advance(secondsOfFrame);
        engine.RunFrame();
    }

    double secondsOfFrame = 0.05;
    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    ServerManager* manager;
};

class ServerHostTest : public testing::Test {
protected:
    static Cluster::JoinCluster JoinInProcess() {
        return [cluster = Cluster::InProcessCluster::Create()](Cluster::Newcomer newcomer) {
            return Cluster::InProcessCluster::Join(cluster, std::move(newcomer));
        };
    }
    Cluster::JoinCluster StartCluster() {
        clusterServers.emplace();
        settings.etcdAddr = clusterServers->Discovery().endpoints;
        settings.natsAddr = clusterServers->Nats().endpoint;
        return Server::JoinBySettings(settings);
    }
    void StartBackend(const Cluster::JoinCluster& join,
                      const std::filesystem::path& assets = Platform::AssetsFolder()) {
        backend.emplace(
            Backend::BackendSettings{
                .httpPort = httpPort,
                .connectorPort = 0,
                .matchServerPassword = "secret",
                .linkedAccountsKey = "links",
                .assetsFolder = assets,
                .dataFolder = folder.path,
                .clock = [this] { return DeviceUtcNow() + lead.load(); },
                .clockOfMatchServers = [this] { return std::chrono::steady_clock::now() + skipped.load(); }},
            join);
    }
    TestHost& StartServer(const std::string& id, const Cluster::JoinCluster& join) {
        settings.serverId = id;
        settings.UseBackend(backend->HttpPort(), "secret");
        return *servers.emplace_back(std::make_unique<TestHost>(settings, join, folder / "cache", shipped));
    }
    // Runs all servers until the condition is true. Returns false if that takes too long.
    bool PassUntil(const std::function<bool()>& condition) {
        const auto frame = [this] {
            for (const auto& server : servers) server->Frame();
            std::this_thread::yield();
        };
        return PassFramesUntil(frame, condition);
    }
    // Creates `count` matches between bots simultaneously, and returns their ids. If a match couldn't be created, its
    // id is empty.
    std::vector<std::string> CreateMatches(int count) {
        using Backend::Contestant;
        std::vector<std::future<boost::json::object>> answers;
        for (int i = 0; i < count; ++i) {
            answers.push_back(
                backend->CreateMatch(Contestant::Bot("a", "Ann", "easy"), Contestant::Bot("b", "Bob", "hard")));
        }
        std::vector<std::string> ids;
        for (auto& answer : answers) {
            const auto isThere = [&] { return answer.wait_for(std::chrono::seconds(0)) == std::future_status::ready; };
            EXPECT_TRUE(PassUntil(isThere));
            ids.push_back(Utils::GetWithDefault(answer.get(), "matchId", ""));
        }
        return ids;
    }
    MatchRecord Record(const std::string& matchId) { return backend->FindMatch(matchId).value_or(MatchRecord()); }

    std::mutex mutex;
    std::vector<std::string> logged;
    const LogListener listener{LogLevel::Error, [this](const LogEvent& event) {
                                   const std::lock_guard lock(mutex);
                                   logged.push_back(event.messageTemplate + event.exception);
                               }};
    uint16_t httpPort = 0;
    std::atomic<TimeSpan> lead{};     // how far the back-end's clock is ahead of real time
    std::atomic<TimeSpan> skipped{};  // the same for the clock by which the back-end judges match servers
    TemporaryFolder folder;
    std::filesystem::path shipped = Platform::Application().shippedPath;
    ServerDefines settings = ServerDefines::FromEnvironment([](const char*) -> const char* { return nullptr; });
    std::optional<ClusterServers> clusterServers;
    std::optional<Backend::BackendServer> backend;
    std::vector<std::unique_ptr<TestHost>> servers;
};

TEST_F(ServerHostTest, ServerPlaysARequestedMatch) {
    const auto join = JoinInProcess();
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
    EXPECT_THAT(logged, testing::IsEmpty());
}

// After a power cut, the match server might start long before the back-end. For some time, the cluster then still lists
// the back-end from before the power cut, which doesn't reply.
TEST_F(ServerHostTest, ServerWaitsForABackEndThatReplies) {
    const OwnPort port;
    httpPort = port.number;
    settings.UseBackend(httpPort, "secret");
    const auto join = JoinInProcess();
    auto killed = join({{.id = "killed", .type = "metagame"}, Cluster::Remotes::Create(), {}});
    TestHost& server = *servers.emplace_back(std::make_unique<TestHost>(settings, join, folder / "cache", shipped));
    ASSERT_TRUE(PassUntil([&] { return !logged.empty(); }));
    killed.reset();
    const double end = server.engine.time.unscaledTime + 600.0;
    ASSERT_TRUE(PassUntil([&] { return server.engine.time.unscaledTime > end; }));
    EXPECT_FALSE(server.engine.IsQuitting());
    StartBackend(join);
    EXPECT_TRUE(PassUntil([&] { return server.manager->Host() != nullptr; }));
    EXPECT_THAT(logged, testing::Each(testing::HasSubstr("Failed to RPC")));
}

TEST_F(ServerHostTest, ServerFinishesOrCancelsItsMatchesBeforeExiting) {
    const auto join = JoinInProcess();
    StartBackend(join);
    const auto startWithMatch = [&] {
        servers.clear();
        // Stop the match server's clock. Otherwise, the match could end before the back-end has returned its id.
        StartServer("g", join).secondsOfFrame = 0.0;
        std::string matchId;
        EXPECT_TRUE(PassUntil([&] {
            matchId = CreateMatches(1).front();
            return !matchId.empty();
        }));
        return matchId;
    };
    const std::string finished = startWithMatch();
    servers[0]->manager->Finish();
    EXPECT_TRUE(PassUntil([&] { return CreateMatches(1).front().empty(); }))
        << "a server that is about to exit must take no new matches";
    EXPECT_EQ(Record(finished).state, MatchRecord::State::Running);
    servers[0]->secondsOfFrame = 0.05;
    EXPECT_TRUE(PassUntil([&] { return servers[0]->engine.IsQuitting(); }));
    EXPECT_EQ(Record(finished).state, MatchRecord::State::Ended);

    const std::string calledOff = startWithMatch();
    servers[0]->manager->OnQuit();
    EXPECT_TRUE(PassUntil([&] { return Record(calledOff).state == MatchRecord::State::Cancelled; }));
}

// The match log offers a replay as soon as the match's result has arrived. So the replay must arrive, too, even if the
// back-end accepts none when the match ends.
TEST_F(ServerHostTest, ServerExitsOnlyOnceTheLastReplayHasArrived) {
    const OwnPort usual;
    httpPort = usual.number;
    const auto join = JoinInProcess();
    const auto restartBackend = [&](uint16_t port) {
        backend.reset();
        httpPort = port;
        StartBackend(join);
    };
    StartBackend(join);
    TestHost& server = StartServer("g", join);
    server.secondsOfFrame = 0.0;
    std::string matchId;
    ASSERT_TRUE(PassUntil([&] { return !(matchId = CreateMatches(1).front()).empty(); }));
    restartBackend(0);
    server.manager->Finish();
    Server::MatchRouter& router = server.manager->Host()->Router();
    server.secondsOfFrame = 0.05;
    ASSERT_TRUE(PassUntil([&] { return router.GetMatchesCount() == 0 || router.FindMatch(matchId)->Ended(); }));
    server.secondsOfFrame = 0.001;  // otherwise, the server might give up before the back-end's thread has replied
    ASSERT_TRUE(PassUntil([&] { return router.GetMatchesCount() == 0; }));
    EXPECT_EQ(Record(matchId).state, MatchRecord::State::Ended);
    server.Frame();
    EXPECT_FALSE(server.engine.IsQuitting());

    restartBackend(usual.number);
    EXPECT_TRUE(PassUntil([&] { return server.engine.IsQuitting(); }));
    EXPECT_TRUE(std::filesystem::exists(folder / ("replays/" + matchId + ".dkr")));
}

TEST_F(ServerHostTest, ServerLoadsNewCardsAfterABackEndRestart) {
    const auto join = JoinInProcess();
    StartBackend(join);
    StartServer("g", join);
    ASSERT_TRUE(PassUntil([&] { return servers[0]->manager->Host() != nullptr; }));

    const std::filesystem::path assets = folder / "assets", items = assets / "metagame/Items.json";
    std::filesystem::create_directory(assets);
    std::filesystem::copy(Platform::AssetsFolder() / "metagame", assets / "metagame");
    boost::json::value cards = Platform::Json::ParseDataFile(Platform::ReadFile(items));
    boost::json::object& content = cards.at("content").as_object();
    content["racket-new"] = boost::json::value(content.at("racket-club"));
    Platform::WriteFile(items, Platform::Json::Write(cards));
    backend.reset();
    StartBackend(join, assets);
    EXPECT_TRUE(
        PassUntil([&] { return servers[0]->manager->Host()->Configs().ItemsConfig.Items().contains("racket-new"); }));
}

// The match server usually checks for new configuration files once a minute. That would be too late for this match, so
// the server must load them at once.
TEST_F(ServerHostTest, ServerLoadsANewCardWhenAMatchNeedsIt) {
    const Backend::Assets assets;
    const auto join = JoinInProcess();
    StartBackend(join, assets.folder.path);
    TestHost& server = StartServer("g", join);
    ASSERT_TRUE(PassUntil([&] { return CreateMatches(1).front() != ""; }));
    assets.Edit("Items", "\"racket-club\": {", R"("racket-new": {
        "metagame": {"tour": "Tour1", "rarity": 0, "type": 1, "baseLevel": 1, "category": 11},
        "physics": [{"servePower": 0.05}, {"servePower": 0.1}]}, "racket-club": {)");
    lead = std::chrono::days(1);
    server.secondsOfFrame = 0.0;
    EXPECT_NE(CreateMatches(1).front(), "") << "the server must load the new racket that the bots use";
}

TEST_F(ServerHostTest, ServerExitsIfABundleIsMissingOrDamaged) {
    using Gameplay::AssetBundleCollection;
    const auto pathOf = [this](const char* name) {
        Platform::Application application;
        application.shippedPath = folder / "shipped";
        return AssetBundleCollection::GetAssetBundleStreamingPath(application, name);
    };
    const auto truncate = [](const std::filesystem::path& file) { std::filesystem::resize_file(file, 1000); };
    const auto takeAway = [](const std::filesystem::path& file) { std::filesystem::remove(file); };
    const struct {
        const char* bundle;
        std::function<void(const std::filesystem::path&)> spoil;
        const char* line;
    } cases[] = {
        {"gameplayparametersassetbundle", truncate, "The essential bundle {Bundle} is missing or damaged"},
        {"tenniscourtsassetbundle", takeAway, "The essential bundle {Bundle} is missing or damaged"},
        // replaced by an undamaged copy of another bundle
        {"gameplayparametersassetbundle",
         [&](const auto& file) { Platform::WriteFile(file, Platform::ReadFile(pathOf("emojiassetbundle"))); },
         "Crash:: {error}\n{stackTrace}"},
    };
    const auto join = JoinInProcess();
    StartBackend(join);
    shipped = folder / "shipped";
    for (const auto& [bundle, spoil, line] : cases) {
        std::filesystem::remove_all(shipped);
        std::filesystem::copy(Platform::Application().shippedPath, shipped, std::filesystem::copy_options::recursive);
        spoil(pathOf(bundle));
        logged.clear();
        TestHost& server = StartServer("g", join);
        ASSERT_TRUE(PassUntil([&] { return server.engine.IsQuitting(); })) << line;
        EXPECT_EQ(server.manager->ExitCode(), 1);
        EXPECT_EQ(server.manager->Host(), nullptr);
        EXPECT_THAT(logged, testing::Contains(line));
        servers.clear();
    }
}

TEST_F(ServerHostTest, ServerExitsAfterAnExceptionOnlyIfConfigured) {
    const auto join = JoinInProcess();
    StartBackend(join);
    for (const bool ends : {true, false}) {
        settings.endsOnException = ends;
        TestHost& server = StartServer("g", join);
        ASSERT_TRUE(PassUntil([&] { return server.manager->Host() != nullptr; }));
        const HeardReports reports;
        server.engine.Guard([] { throw std::runtime_error("broken"); });
        EXPECT_THAT(reports.texts, testing::ElementsAre("Crash"));
        EXPECT_EQ(server.engine.IsQuitting(), ends);
        servers.clear();
    }
}

TEST(ServerName, UnusableHostNamesAreReplaced) {
    for (const auto& [machine, name] :
         {std::pair{"annas-pc.local", "annas-pc.local"}, {"backend", "match-server"}, {"(none)", "match-server"}}) {
        EXPECT_EQ(App::NameOfServerOn(machine), name);
    }
}

class ServersOfAClusterTest : public ServerHostTest, public testing::WithParamInterface<bool> {};

TEST_P(ServersOfAClusterTest, MatchesAreDistributedAcrossServers) {
    settings.useGRPC = GetParam();
    settings.grpcHost = "127.0.0.1";
    settings.grpcPort = "0";
    const auto join = StartCluster();
    StartBackend(join);
    for (const char* id : {"a", "b"}) StartServer(id, join);
    // The back-end assigns each match to the server with the fewest matches. If one server starts later than the other,
    // it might miss the first matches. So create three matches at a time until each server has run one of them.
    std::set<std::string> usedServers;
    EXPECT_TRUE(PassUntil([&] {
        usedServers.clear();
        for (const std::string& matchId : CreateMatches(3)) {
            if (matchId.empty()) continue;
            EXPECT_TRUE(PassUntil([&] { return Record(matchId).state != MatchRecord::State::Running; }));
            EXPECT_EQ(Record(matchId).state, MatchRecord::State::Ended);
            EXPECT_EQ(Record(matchId).winnerPoints, 7);
            usedServers.insert(Record(matchId).serverId);
        }
        // If a server has failed to create a match, the back-end prefers the other one for a minute. Skip this minute
        // in small steps, because a server without a report for ten seconds gets no matches.
        skipped = skipped.load() + std::chrono::seconds(5);
        return usedServers.size() == servers.size();
    })) << "all matches went to "
        << testing::PrintToString(usedServers);
}

INSTANTIATE_TEST_SUITE_P(OverNatsAndGrpc, ServersOfAClusterTest, testing::Bool());

TEST_F(ServerHostTest, KilledServerCanRejoinTheCluster) {
    StartBackend(StartCluster());
    const std::string address = "127.0.0.1:" + std::to_string(backend->HttpPort());
    for (int life = 0; life < 2; ++life) {
        const ChildProcess server({"env", "TENNIS_PITAYA_CLUSTER_SD_ETCD_ENDPOINTS=" + settings.etcdAddr,
                                   "TENNIS_PITAYA_CLUSTER_RPC_SERVER_NATS_CONNECT=" + settings.natsAddr,
                                   "MAESTRO_URL=http://server:secret@" + address, "TENNIS_SERVER_PORT=0",
                                   App::TennisProgram(), "--server"});
        EXPECT_TRUE(PassUntil([&] { return CreateMatches(1).front() != ""; })) << "start number " << life;
    }
    EXPECT_EQ(CreateMatches(1).front(), "") << "no match server is running any more";
}

}  // namespace
}  // namespace Marrowvale
