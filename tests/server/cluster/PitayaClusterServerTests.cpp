#include "server/cluster/PitayaClusterServer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <future>

#include "cluster/InProcessCluster.h"
#include "platform/data/DataError.h"
#include "platform/loop/Engine.h"
#include "server/cluster/MatchRemote.h"
#include "server/config/ServerConfigClient.h"
#include "server/tennis-protos/create_match.pb.h"
#include "server/tennis-protos/create_match_response.pb.h"
#include "server/tennis-protos/match_cancelled.pb.h"
#include "server/tennis-protos/match_ended.pb.h"
#include "server/tennis-protos/metagame.pb.h"
#include "server/tennis-protos/simple_response.pb.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/core/TestSettings.h"
#include "tests/core/logging/LogListener.h"

namespace Server {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Runs a match server in a cluster that exists only in this process. Each test adds the back-end servers that it needs.
class ClusterServerTest : public testing::Test {
protected:
    std::unique_ptr<Cluster::ICluster> AddMetagame(
        const std::string& id, const std::map<std::string, std::string>& metadata,
        std::shared_ptr<Cluster::Remotes> remotes = Cluster::Remotes::Create()) {
        return join({{.id = id, .type = "metagame", .metadata = metadata}, std::move(remotes), {"game"}});
    }
    void Frame() { engine.RunFrame(); }

    std::vector<std::string> logged;
    const LogListener listener{logged};
    Platform::Engine engine{std::make_unique<Platform::ManualClock>()};
    Marrowvale::ServerDefines settings = [] {
        Marrowvale::ServerDefines defaults;
        defaults.serverId = "g";
        return defaults;
    }();
    const std::shared_ptr<Cluster::InProcessCluster> inProcess =
        Cluster::InProcessCluster::Create(std::chrono::minutes(1));
    const Cluster::JoinCluster join = [this](Cluster::Newcomer newcomer) {
        return Cluster::InProcessCluster::Join(inProcess, std::move(newcomer));
    };
    int ready = 0;
    PitayaClusterServer server{settings, join, Marrowvale::MainThreadDispatcher::Of(engine), [this] { ++ready; }};
};

TEST_F(ClusterServerTest, CallsOnlyBackEndsOfItsStack) {
    std::set<std::string> called;
    const auto remotesOf = [&](const std::string& id) {
        auto remotes = Cluster::Remotes::Create();
        remotes->Add<protos::MatchCancelledArg>("metagame.x.y",
                                                [&called, id](const auto&, const Cluster::Answer& answer) {
                                                    called.insert(id);
                                                    answer.Give(protos::SimpleResponse());
                                                });
        return remotes;
    };
    const auto call = [&] {
        bool succeeds = false;
        for (int i = 0; i < 50; ++i) {
            server.RPC<protos::SimpleResponse>(
                "metagame.x.y", protos::MatchCancelledArg(), [&](const auto&) { succeeds = true; },
                [&](const std::exception&) { succeeds = false; });
        }
        return succeeds;
    };
    const auto other = AddMetagame("other", {{"stack", "other"}}, remotesOf("other"));
    ASSERT_TRUE(server.Initialize());
    Frame();
    EXPECT_EQ(ready, 0);
    EXPECT_FALSE(call());

    const auto first = AddMetagame("first", {}, remotesOf("first"));
    auto second = AddMetagame("second", {{"stack", "default"}}, remotesOf("second"));
    EXPECT_EQ(ready, 0) << "the callback runs only on the main thread";
    Frame();
    Frame();
    EXPECT_EQ(ready, 2) << "one call for each back-end of this stack";
    EXPECT_TRUE(call());
    EXPECT_THAT(called, ElementsAre("first", "second"));
    second.reset();
    called.clear();
    EXPECT_TRUE(call());
    EXPECT_THAT(called, ElementsAre("first"));
}

TEST_F(ClusterServerTest, CreatesMatchesOnTheMainThread) {
    const auto metagame = AddMetagame("m", {});
    ASSERT_TRUE(server.Initialize());
    std::vector<std::string> created;
    std::optional<MatchRemote> remote;
    remote.emplace(
        server, Marrowvale::MainThreadDispatcher::Of(engine),
        [](const protos::CreateMatchArg& request) {
            if (request.teama().empty()) throw Platform::DataError("nobody plays");
            Metagame::ServerMatchmakingData match;
            match.MatchId = request.matchid();
            return match;
        },
        "1.2.3");
    const auto answer = [&](const std::string& what) {
        if (what.starts_with("2:")) throw std::runtime_error("it does not work");
        created.push_back(what);
        protos::CreateMatchResponse response;
        response.set_code("TEN-200");
        return response;
    };
    remote->CreateMatchAction = [&](MatchKind kind, const auto& match) {
        return answer(std::to_string(static_cast<int>(kind)) + ":" + match.MatchId);
    };
    remote->CreateBullseyeMatchAction = [&](const auto& match) {
        return answer("bullseye:" + match.PlayerID + match.AccessToken + match.PlayerDeck.at(1));
    };
    ASSERT_TRUE(remote->StartListening());
    EXPECT_FALSE(remote->StartListening());

    protos::CreateMatchArg request;
    request.set_matchid("m");
    protos::TeamPlayer& player = *request.add_teama();
    player.set_privateid("private");
    player.set_accesstoken("token");
    for (const char* item : {"a", "b"}) player.add_items()->set_id(item);
    const auto call = [&](const std::string& method) {
        auto reply = std::async(std::launch::async, [&] {
            return metagame->Call<protos::CreateMatchResponse>("g", "game.gameRemote." + method, request).code();
        });
        while (reply.wait_for(std::chrono::milliseconds(1)) != std::future_status::ready) Frame();
        return reply.get();
    };
    for (const char* method : {"createMatch", "createBotMatch", "createTournamentMatch", "createTournamentBotMatch",
                               "createBullseyeMatch"}) {
        EXPECT_EQ(call(method), "TEN-200") << method;
    }
    EXPECT_THAT(created, ElementsAre("0:m", "0:m", "1:m", "1:m", "bullseye:privatetokenb"));
    EXPECT_EQ(call("createFriendMatch"), "TEN-500");
    request.clear_teama();
    EXPECT_EQ(call("createMatch"), "TEN-400");
    EXPECT_EQ(call("createBullseyeMatch"), "TEN-400");
    remote.reset();
    EXPECT_THROW(call("createMatch"), Cluster::ClusterError);
}

TEST_F(ClusterServerTest, ReportsTheResultOfAMatch) {
    const auto remotes = Cluster::Remotes::Create();
    protos::MatchEndedArg received;
    for (const char* route : {"metagame.matchmakingRemote.matchEnded", "metagame.eventsRemote.tournamentMatchEnded"}) {
        remotes->Add<protos::MatchEndedArg>(route, [&](const auto& argument, const Cluster::Answer& answer) {
            received = argument;
            answer.Give(protos::MatchEndedResponse());
        });
    }
    const auto metagame = AddMetagame("m", {}, remotes);
    ASSERT_TRUE(server.Initialize());
    MatchRemote remote(server, Marrowvale::MainThreadDispatcher::Of(engine), nullptr, "1.2.3",
                       std::chrono::milliseconds(0));

    auto winner = std::make_shared<Gameplay::PlayerServerMatchmakingProfile>();
    winner->PlayerId = "public";
    winner->PlayerPrivateId = "private";
    winner->EquippedItems = {{"racket", 4}};
    winner->AbGroups = {"x"};
    const MatchEndReport report{.MatchId = "m-1",
                                .Winner = {{1, winner}, 7, {.backhandWinner = 2, .forehandWinner = 3}},
                                .Loser = {{2, std::make_shared<Gameplay::PlayerServerMatchmakingProfile>()}, 4, {}},
                                .ForfeiterIds = {"public"},
                                .ReplayUrl = "there",
                                .RematchCount = 1};
    std::string outcome;
    const auto send = [&](MatchKind kind, MatchResultCallback success) {
        outcome.clear();
        remote.MatchEnded(kind, report, std::move(success),
                          [&](const std::exception& error) { outcome += error.what(); });
        EXPECT_EQ(outcome, "") << "MatchEnded must not wait for the response";
        while (outcome.empty()) Frame();
        return outcome;
    };
    const auto take = [&](const protos::MatchEndedResponse&) { outcome += "taken"; };
    EXPECT_EQ(send(MatchKind::Tour, take), "taken");
    EXPECT_EQ(received.gameplayversion(), "1.2.3");
    EXPECT_EQ(received.winnerteam(0).privateid(), "private");
    EXPECT_EQ(received.winnerteam(0).items(0).level(), 4);
    EXPECT_EQ(received.winnerteam(0).stats().backhandwinner(), 2);
    EXPECT_EQ(received.winnerpoints() * 10 + received.loserpoints(), 74);
    EXPECT_EQ(received.forfeiterpublicids(0), "public");
    EXPECT_EQ(send(MatchKind::Tournament, take), "taken");
    EXPECT_THAT(send(MatchKind::Friend, take), HasSubstr("no route"));
    EXPECT_EQ(send(MatchKind::Tour, [](const auto&) { throw std::runtime_error("no such player"); }), "no such player");
    EXPECT_THAT(logged, testing::Contains("Failed to RPC route: {route}, error: "));
}

TEST_F(ClusterServerTest, RepeatsAReportUntilTheBackEndAcceptsIt) {
    const auto remotes = Cluster::Remotes::Create();
    std::atomic<int> calls = 0;
    remotes->Add<protos::MatchEndedArg>("metagame.matchmakingRemote.matchEnded",
                                        [&](const auto&, const Cluster::Answer& answer) {
                                            protos::MatchEndedResponse response;
                                            response.set_code(++calls == 2 ? "TEN-500" : "TEN-200");
                                            if (calls > 1) answer.Give(response);  // the first report gets no response
                                        });
    ASSERT_TRUE(server.Initialize());
    std::optional<MatchRemote> remote;
    remote.emplace(server, Marrowvale::MainThreadDispatcher::Of(engine), nullptr, "1.2.3", std::chrono::seconds(60));
    const auto nobody = std::make_shared<Gameplay::PlayerServerMatchmakingProfile>();
    const MatchEndReport report{.MatchId = "m-1", .Winner = {{1, nobody}, 7, {}}, .Loser = {{2, nobody}, 4, {}}};
    std::string outcome;
    const auto send = [&] {
        remote->MatchEnded(
            MatchKind::Tour, report, [&](const auto&) { outcome = "taken"; },
            [&](const std::exception& error) { outcome = error.what(); });
    };
    send();
    const auto metagame = AddMetagame("m", {}, remotes);
    while (outcome.empty()) Frame();
    EXPECT_EQ(outcome, "taken");
    EXPECT_EQ(calls, 3);

    outcome.clear();
    send();
    remote.reset();
    for (int i = 0; i < 10; ++i) Frame();
    EXPECT_EQ(outcome, "") << "a destroyed MatchRemote must not call back";
}

class ServerConfigTest : public ClusterServerTest {
protected:
    ServerConfigTest() {
        UseTestSettings();
        const auto remotes = Cluster::Remotes::Create();
        remotes->Add<protos::MetagameGetArg>(
            "metagame.metagameRemote.get", [this](const auto& asked, const auto& answer) {
                hashes = {asked.files().begin(), asked.files().end()};
                protos::MetagameGetResponse response;
                for (const auto& [name, hash] : asked.files()) {
                    if (name == missing) continue;
                    auto& file = (*response.mutable_payload()->mutable_files())[name];
                    const bool isCurrent = hash == "v1";
                    file.set_code(name == failing ? "TEN-418" : isCurrent ? "TEN-304" : "TEN-200");
                    if (isCurrent) continue;
                    file.set_hash("v1");
                    file.set_content(name == "tours"  ? R"({"tours": []})"
                                     : name == "bots" ? R"({"botsPerSkill": {"easy": {}}})"
                                                      : "{}");
                }
                answer.Give(response);
            });
        metagame = AddMetagame("m", {}, remotes);
        server.Initialize();
    }

    // Downloads the configuration. Returns "good", or the error code if the download fails.
    std::string Get() {
        std::string result = "nothing";
        Metagame::DownloadableConfigsAsset names;
        names.TourConfigs = {"tours"};
        names.ItemConfigs = {"characters", "strings"};
        names.BotsConfig = "bots";
        Metagame::ServerConfigClient(server, names, folder.path)
            .GetMetagameConfigs(
                [&](const Metagame::ConfigCollection& configs) {
                    result = configs.BotsConfig.GetBotSpec("easy").empty() ? "good" : "bad";
                    localHash = configs.LocalHash;
                },
                [&](const std::string& code) { result = code; });
        return result;
    }

    TemporaryFolder folder;
    std::unique_ptr<Cluster::ICluster> metagame;
    std::map<std::string, std::string> hashes;
    std::string failing, missing, localHash;
};

TEST_F(ServerConfigTest, DownloadsOnlyFilesThatItLacks) {
    EXPECT_EQ(Get(), "good");
    EXPECT_EQ(hashes["bots"], "");
    const std::string firstHash = localHash;
    EXPECT_EQ(Get(), "good");
    EXPECT_EQ(hashes["bots"], "v1");
    EXPECT_EQ(localHash, firstHash);

    // A file on the disk that can no longer be read must be downloaded again.
    for (const auto& file : std::filesystem::directory_iterator(folder.path)) {
        if (std::filesystem::file_size(file) > 60) std::filesystem::resize_file(file, 10);
    }
    EXPECT_EQ(Get(), "good");
    EXPECT_EQ(hashes["bots"], "");
}

TEST_F(ServerConfigTest, FailsWhenAFileIsMissing) {
    failing = "bots";
    EXPECT_EQ(Get(), "TEN-418");
    failing = "";
    missing = "strings";
    EXPECT_EQ(Get(), "TEN-404");
    missing = "";
    EXPECT_EQ(Get(), "good");
    EXPECT_EQ(hashes["characters"], "v1") << "files that have arrived are kept";
    metagame.reset();
    EXPECT_EQ(Get(), "TEN-500");
}

}  // namespace
}  // namespace Server
