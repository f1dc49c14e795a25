#include <gmock/gmock.h>

#include "gameplay/sync/InputKinds.h"
#include "net/client/GameplayClient.h"
#include "net/client/NetworkGameClient.h"
#include "net/messages/InputMessage.h"
#include "server/cluster/JoinBySettings.h"
#include "server/host/ServerManager.h"
#include "tests/app/BackendProcess.h"
#include "tests/backend/BackendFixture.h"
#include "tests/cluster/ClusterServers.h"
#include "tests/core/PassUntil.h"
#include "tests/core/logging/LogListener.h"

namespace Marrowvale {
namespace {

using boost::json::object;
using Utils::Get;

// A player who joins a match and then does nothing.
class IdlePlayer {
public:
    IdlePlayer(Platform::Engine& engine, const object& match, int index)
        : connection(engine, Get<std::string>(match, "matchId"), "127.0.0.1", Get<uint16_t>(match, "port"),
                     std::make_unique<Gameplay::NetworkGameClient>(engine), false),
          token(match.at("tokens").at(index).as_string()),
          id(match.at("ids").at(index).as_string()) {
        connection.OnMatchStarted([this](const auto&) { hasStarted = true; });
        connection.OnMatchCancelled([this](const auto&) { wasCancelled = true; });
        connection.OnMatchEnded([this](const auto&) { ++results; });
        connection.Connect(token, {}, [this](const auto&) { connection.SendReadyForMatch(); }, [](const auto&) {});
    }

    Gameplay::GameplayClient connection;
    const std::string token, id;
    bool hasStarted = false, wasCancelled = false;
    int results = 0;
};

// Attacks the servers while a match is ending, for example by freezing the back-end or by filling its disk. The match
// server's clock runs 25 times faster than real time, but network timeouts are measured in real time.
class AttackTest : public testing::Test {
protected:
    AttackTest() {
        settings.etcdAddr = servers.Discovery().endpoints;
        settings.natsAddr = servers.Nats().endpoint;
        const auto join = Server::JoinBySettings(settings);
        backend.emplace(Backend::BackendSettings{.httpPort = 0,
                                                 .connectorPort = 0,
                                                 .matchServerPassword = "secret",
                                                 .linkedAccountsKey = "links",
                                                 .assetsFolder = Platform::AssetsFolder(),
                                                 .dataFolder = folder / "backend"},
                        join);
        settings.serverId = "g";
        settings.maxNumberOfMatches = 20;
        settings.UseBackend(backend->HttpPort(), "secret");
        engine.application.temporaryCachePath = folder / "cache";
        engine.scenes.Create("Server").Add<ServerManager>(settings, join);
        backend->meanwhile = [this] { Frame(); };
    }

    void Frame() {
        clock->Advance(secondsOfFrame);
        const auto begin = std::chrono::steady_clock::now();
        engine.RunFrame();
        longestFrame = std::max<std::chrono::duration<double>>(longestFrame, std::chrono::steady_clock::now() - begin);
        std::this_thread::sleep_until(begin + std::chrono::milliseconds(2));
    }
    bool PassUntil(const std::function<bool()>& condition, double seconds = 60.0) {
        return PassFramesUntil([this] { Frame(); }, condition, std::chrono::duration<double>(seconds));
    }
    void Pass(double seconds) {
        PassUntil([] { return false; }, seconds);
    }

    object CreateMatch(bool ofBots) {
        object match;
        EXPECT_TRUE(PassUntil([&] {
            // Players must join within ten seconds. So stop the match server's clock until they know about their match.
            const double usual = std::exchange(secondsOfFrame, 0.0);
            match = backend->CreateMatch(ofBots);
            secondsOfFrame = usual;
            return Get<std::string>(match, "code") == Server::PitayaCodes::OK;
        }));
        return match;
    }
    bool HasEnded(const object& match) {
        return Get<bool>(backend->FindMatch(Get<std::string>(match, "matchId")), "hasEnded");
    }

    // BearIt() starts an attack after one of two players has left their match, and ends the attack some seconds later.
    // Other matches must go on, and the winner must get the result exactly once. HasToWait means that the result can't
    // arrive before the attack is over.
    enum class Result { ComesAtOnce, HasToWait };
    void BearIt(const std::function<void()>& attack, const std::function<void()>& end, Result result) {
        const object others[] = {CreateMatch(true), CreateMatch(true)};
        const object match = CreateMatch(false);
        IdlePlayer winner(engine, match, 0);
        std::optional<IdlePlayer> loser(std::in_place, engine, match, 1);
        EXPECT_TRUE(PassUntil([&] { return winner.hasStarted && loser->hasStarted; }));
        loser.reset();
        longestFrame = {};
        logged = 0;
        attack();
        Pass(7.0);  // longer than the timeout of a request
        EXPECT_LT(longestFrame.count(), 2.0) << "a frame of the match server took too long";
        EXPECT_LT(logged, 200);
        if (result == Result::HasToWait) {
            EXPECT_EQ(winner.results, 0) << "the result arrived during the attack, so the attack had no effect";
        } else {
            EXPECT_TRUE(PassUntil([&] { return winner.results > 0; }));
        }
        end();
        EXPECT_TRUE(PassUntil([&] { return winner.results > 0 || winner.wasCancelled; }));
        EXPECT_EQ(winner.results, 1);
        for (const object& other : others) EXPECT_TRUE(PassUntil([&] { return HasEnded(other); }));
        EXPECT_TRUE(HasEnded(match));

        Backend::Client client(backend->ConnectorPort());
        client.LogIn(winner.token);
        const object account = client.Ask("metagame.playerHandler.getPlayer");
        // 0 and 20 trophies are both correct, because the winner gets none if the loser left before the first point.
        const int trophies = Get<int>(Get<object>(account, "player"), "trophies");
        EXPECT_TRUE(trophies == 0 || trophies == 20) << trophies;
    }

    TemporaryFolder folder;
    ClusterServers servers;
    ServerDefines settings = ServerDefines::FromEnvironment([](const char*) -> const char* { return nullptr; });
    std::optional<BackendProcess> backend;
    double secondsOfFrame = 0.05;
    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    std::chrono::duration<double> longestFrame{};
    std::atomic<int> logged = 0;
    const LogListener listener{LogLevel::Warning, [this](const LogEvent&) { ++logged; }};
};

TEST_F(AttackTest, MatchesSurviveAFrozenBackEnd) {
    BearIt([&] { backend->Freeze(); }, [&] { backend->Thaw(); }, Result::HasToWait);
}

TEST_F(AttackTest, MatchesSurviveALostNatsServer) {
    BearIt([&] { servers.KillNats(); }, [&] { servers.StartNats(); }, Result::HasToWait);
}

TEST_F(AttackTest, MatchesSurviveAFullDisk) {
    BearIt([&] { backend->FillDisk(); }, [&] { backend->FreeDisk(); }, Result::HasToWait);
}

TEST_F(AttackTest, MatchesSurviveManySilentConnections) {
    using boost::asio::ip::tcp;
    const rlimit files{4096, 4096};
    if (setrlimit(RLIMIT_NOFILE, &files) != 0) GTEST_SKIP() << "This user may not open 4096 files";
    boost::asio::io_context io;
    std::vector<tcp::socket> silent;
    const auto connect = [&] {
        for (int i = 0; i < 1100; ++i) {
            tcp::socket& socket = silent.emplace_back(io, tcp::v4());
            socket.bind({boost::asio::ip::make_address("127.0.0.2"), 0});
            socket.connect({boost::asio::ip::address_v4::loopback(), backend->ConnectorPort()});
        }
    };
    const auto letOneIn = [&] {
        Backend::Client newcomer(backend->ConnectorPort());
        EXPECT_NE(newcomer.Create(), "");
    };
    BearIt(connect, letOneIn, Result::ComesAtOnce);
}

TEST_F(AttackTest, MatchesSurviveAFloodOfInvalidInputs) {
    const object match = CreateMatch(false);
    IdlePlayer victim(engine, match, 0), attacker(engine, match, 1);
    ASSERT_TRUE(PassUntil([&] { return victim.hasStarted && attacker.hasStarted; }));
    Gameplay::InputMessage nonsense;
    nonsense.Inputs.assign(256, Gameplay::InputMessage::Serialize(Gameplay::MoveKind::message, 1,
                                                                  Gameplay::ECSMoveInputComponent{-1, 1, {}}));
    Platform::Subscription flood;
    const auto begin = [&] {
        flood = engine.onFrame.Add([&] {
            for (int i = 0; i < 20; ++i) attacker.connection.SendInputs(nonsense);
        });
    };
    const auto end = [&] { flood = {}; };
    BearIt(begin, end, Result::ComesAtOnce);
}

}  // namespace
}  // namespace Marrowvale
