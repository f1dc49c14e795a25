#include "server/router/MatchRouter.h"

#include <gmock/gmock.h>

#include "core/net/PitayaCodes.h"
#include "gameplay/rules/loop/ServerGameLoopController.h"
#include "model/bots/BotManager.h"
#include "net/messages/InputMessage.h"
#include "tests/server/RecordingRouter.h"
#include "tests/server/ServerFixture.h"

using namespace Server;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A fake game server without a network. The test sends and receives the messages of all its clients.
class FakeGameServer final : public IGameServer {
public:
    RecordingRouter out;
    std::vector<int32_t> statuses;

    template <class Message>
    int32_t Receive(ConnectionId sender, const Message& message) {
        EXPECT_TRUE(handlers.Call(sender, message));
        return statuses.back();
    }

    const Gameplay::GameRemoteConfig& GameplayRemoteConfig() const override { return config; }
    ConnectionId CreateBotConnection() override { return --lastBot; }
    void Disconnect(ConnectionId connection) override { disconnected.push_back(connection); }
    void DisconnectAllClients() override {}
    size_t ConnectionsCount() const override { return 0; }
    using IMatchRouter::SendMessage;
    void SendMessage(const Net::AnyMessage& message, std::span<const ConnectionId> connections) override {
        out.SendMessage(message, connections);
    }

    bool SetStanding(ConnectionId connection, Net::Standing standing) override {
        if (!hasPlaces && standing == Net::Standing::Visitor) return false;
        standings[connection] = standing;
        return true;
    }

    std::map<ConnectionId, Net::Standing> standings;
    std::vector<ConnectionId> disconnected;
    bool hasPlaces = true;  // whether spectators can still join

private:
    Net::MessageHandlers<ConnectionId>& Handlers() override { return handlers; }
    void OnHandled(const HandlerResult& result) override { statuses.push_back(result.status); }

    Net::MessageHandlers<ConnectionId> handlers;
    const Gameplay::GameRemoteConfig config;
    ConnectionId lastBot = NoConnection;
};

struct Boom final : Ecs::IExecuteSystem {
    void Execute() override { throw std::runtime_error("boom"); }
};

class MatchRouterTest : public ServerFixture {
protected:
    MatchRouterTest() {
        created = router.OnMatchCreated.Add([this](int32_t room, const std::string& id) { Note("+", room, id); });
        freed = router.OnMatchDestroyed.Add([this](int32_t room, const std::string& id) { Note("-", room, id); });
    }
    ~MatchRouterTest() override { Frame(); }

    void Note(const char* what, int32_t room, const std::string& matchId) {
        rooms.push_back(what + std::to_string(room) + " " + matchId);
    }
    std::string Create(const std::string& matchId = "match-1", MatchKind kind = MatchKind::Tour) {
        return router.ReceivedCreateMatch(kind, MakeMatchmaking(matchId)).code();
    }
    int32_t Join(ConnectionId connection, const std::string& matchId, const std::string& token) {
        return clients.Receive(connection, JoinMatchMessage{matchId, token, false});
    }
    static GameplayFeaturesCheatMessage CancelRequest(const std::string& token) {
        GameplayFeaturesCheatMessage message;
        message.MatchId = "match-1";
        message.AccessToken = token;
        message.CancelMatch = true;
        return message;
    }
    MatchServer& Session(const std::string& matchId = "match-1") {
        return dynamic_cast<MatchServer&>(*router.FindMatch(matchId));
    }

    FakeGameServer clients;
    Platform::Scene& scene = engine.scenes.Add("ServerScene");
    MatchRouter router{{services, settings, clients, remote, endHandlers, scene}};
    std::vector<std::string> rooms;
    Platform::Subscription created, freed;
};

TEST_F(MatchRouterTest, RefusesToCreateTheSameMatchTwice) {
    const auto response = router.ReceivedCreateMatch(MatchKind::Tour, MakeMatchmaking());
    EXPECT_EQ(response.code(), PitayaCodes::OK);
    EXPECT_EQ(response.maxttl(), 2.25f);
    EXPECT_EQ(response.fixeddeltatime(), 0.05f);
    EXPECT_EQ(response.pingtimeout(), 0u);
    EXPECT_EQ(scene.Roots().size(), 1u);
    EXPECT_EQ(Create("match-1", MatchKind::Tournament), PitayaCodes::Conflict);
    EXPECT_EQ(router.ReceivedCreateMatch(MatchKind::Friend, MakeMatchmaking("match-2")).pingtimeout(), 500u);
    EXPECT_THAT(rooms, ElementsAre("+3 match-1", "+3 match-2"));
}

TEST_F(MatchRouterTest, CleansUpIfAMatchCannotBeCreated) {
    Metagame::ServerMatchmakingData matchmaking = MakeMatchmaking();
    // Creating the match fails, because this bot isn't one of its players.
    matchmaking.BotProfiles.push_back(std::make_shared<Metagame::BotProfile>(
        Gameplay::BotManager().CreateBot("stranger", Gameplay::BotSkillLevel::Easy)));
    EXPECT_EQ(router.ReceivedCreateMatch(MatchKind::Tour, matchmaking).code(), PitayaCodes::Internal);
    EXPECT_EQ(router.GetMatchesCount(), 0u);
    EXPECT_THAT(scene.Roots(), IsEmpty());
    EXPECT_THAT(rooms, IsEmpty());
    Pass(30);
    EXPECT_THAT(remote.cancelled, IsEmpty());
    EXPECT_EQ(Create(), PitayaCodes::OK);
}

TEST_F(MatchRouterTest, RefusesStrangers) {
    Create();
    EXPECT_EQ(Join(1, "match-7", "ann-token"), 404);
    EXPECT_EQ(clients.out.Last<GameplayErrorMessage>()->Message, "Match not found.");
    EXPECT_EQ(Join(1, "match-1", "bob-id"), 403);
    EXPECT_EQ(clients.out.Last<GameplayErrorMessage>()->Message, "You're not allowed to join the match.");
    EXPECT_EQ(clients.Receive(1, JoinSpectatorMessage{"match-7"}), 404);
    EXPECT_EQ(clients.Receive(1, PreparingMatchMessage()), 500);
    EXPECT_EQ(clients.Receive(1, ReadyForMatchMessage()), 404);
    EXPECT_EQ(clients.Receive(1, Gameplay::InputMessage()), 404);
    EXPECT_EQ(clients.Receive(1, EquippingMessage{"match-1", "no token", 1, "", ""}), 404);
    EXPECT_EQ(clients.Receive(1, CancelRequest("no token")), 403);
    EXPECT_EQ(logged.size(), 7u) << "one message for each refusal except PreparingMatch";
    for (int i = 0; i < 1000; ++i) Join(1, "match-7", "ann-token");
    EXPECT_EQ(logged.size(), 20u) << "the number of log messages is limited";
    clients.out.Take();
    EXPECT_EQ(clients.Receive(1, HealthCheckMessage()), 200);
    EXPECT_THAT(clients.out.Take(), ElementsAre("1 Server.HealthCheckMessage"));
}

TEST_F(MatchRouterTest, RefusesSpectatorsWhenThereIsNoPlace) {
    Create();
    clients.hasPlaces = false;
    EXPECT_EQ(clients.Receive(1, JoinSpectatorMessage{"match-1"}), 503);
    EXPECT_THAT(clients.out.Take(), ElementsAre("1 Server.GameplayErrorMessage"));
    EXPECT_EQ(Join(1, "match-1", "ann-token"), 200);
    EXPECT_EQ(clients.Receive(1, JoinSpectatorMessage{"match-1"}), 200) << "a player of the match stays a player";
    EXPECT_TRUE(Session().IsPlayers(1));
}

TEST_F(MatchRouterTest, LimitsLogMessagesPerPlayer) {
    Create();
    Join(1, "match-1", "ann-token");
    Join(2, "match-1", "bob-token");
    Logger::SetLogLevel(LogLevel::Warning);
    for (int i = 0; i < 1000; ++i) clients.Receive(1, ReadyForMatchMessage());
    Logger::SetLogLevel(LogLevel::Error);
    EXPECT_LT(logged.size(), 30u);
}

TEST_F(MatchRouterTest, OnlyDevelopersCanCancelMatches) {
    Create();
    const GameplayFeaturesCheatMessage cancel = CancelRequest("ann-token");
    EXPECT_EQ(clients.Receive(1, cancel), 200);
    EXPECT_EQ(router.GetMatchesCount(), 1u);
    settings.developerFeatures = true;
    EXPECT_EQ(clients.Receive(1, cancel), 200);
    EXPECT_EQ(router.GetMatchesCount(), 0u);
    EXPECT_THAT(remote.cancelled, ElementsAre("match-1"));
}

TEST_F(MatchRouterTest, JoiningAnotherMatchLeavesTheFirstOne) {
    Create("match-1");
    Create("match-2");
    EXPECT_EQ(Join(1, "match-1", "ann-token"), 200);
    EXPECT_FALSE(Session("match-1").CanBeDestroyed());
    EXPECT_EQ(Join(2, "match-1", "bob-token"), 200);
    EXPECT_EQ(Join(1, "match-2", "ann-token"), 200);
    EXPECT_EQ(clients.standings[2], Net::Standing::Player) << "Bob is still in the first match";
    clients.OnDisconnectedHandler(2, true);
    EXPECT_TRUE(Session("match-1").CanBeDestroyed());
    EXPECT_FALSE(Session("match-2").CanBeDestroyed());
    clients.OnDisconnectedHandler(1, true);
    EXPECT_TRUE(Session("match-2").CanBeDestroyed());
}

TEST_F(MatchRouterTest, CancelsAMatchIfAPlayerDoesNotJoin) {
    Create();
    Join(1, "match-1", "ann-token");
    clients.out.Take();
    Pass(10.1);
    EXPECT_THAT(clients.out.Take(), ElementsAre("1 Server.CancelMatchMessage"));
    EXPECT_THAT(remote.cancelled, ElementsAre("match-1"));
    EXPECT_THAT(remote.absent, ElementsAre("bob-id"));
    EXPECT_THAT(rooms, ElementsAre("+3 match-1", "-3 match-1"));
    EXPECT_THAT(logged, ElementsAre("Match cancelled on timeout: {matchId}"));
    EXPECT_THAT(scene.Roots(), IsEmpty());
    EXPECT_EQ(Create(), PitayaCodes::OK);
}

// The server must keep the result no matter how the player's connection ended, and even if nobody else is connected.
TEST_F(MatchRouterTest, KeepsTheResultForPlayersWhoMissedIt) {
    using Gameplay::Team;
    struct Case {
        const char* how;
        bool isThereAtTheEnd, heardAll;
    };
    for (const auto& [how, isThereAtTheEnd, heardAll] :
         {Case{"away", false, true}, Case{"silent when the result was sent", true, false}}) {
        SCOPED_TRACE(how);
        Create();
        Join(1, "match-1", "ann-token");
        Join(2, "match-1", "bob-token");
        for (const ConnectionId player : {1, 2}) clients.Receive(player, ReadyForMatchMessage());
        if (!isThereAtTheEnd) clients.OnDisconnectedHandler(1, heardAll);
        Session().SendMatchEnd({{Team::A, 3}, {Team::B, 0}}, {}, {}, {}, {}, {}, {});
        clients.OnDisconnectedHandler(2, true);
        if (isThereAtTheEnd) clients.OnDisconnectedHandler(1, heardAll);
        Pass(110);
        ASSERT_EQ(Join(3, "match-1", "ann-token"), 200);
        clients.out.Take();
        clients.Receive(3, PreparingMatchMessage());
        EXPECT_THAT(clients.out.Take(), ElementsAre("3 Server.MatchEndedMessage"));
        clients.OnDisconnectedHandler(3, true);
        EXPECT_EQ(router.GetMatchesCount(), 0u) << "both players have the result";
    }
    EXPECT_THAT(remote.cancelled, IsEmpty());
}

// Players can't see the result before their court has loaded, so the server must keep the result until then.
TEST_F(MatchRouterTest, KeepsTheResultForPlayersWhoAreStillLoading) {
    Create();
    Join(1, "match-1", "ann-token");
    Join(2, "match-1", "bob-token");
    clients.Receive(2, ReadyForMatchMessage());
    Pass(10.1);
    Session().SendMatchEnd({{Gameplay::Team::A, 0}, {Gameplay::Team::B, 0}}, {}, {2}, {}, {}, {}, {});
    clients.OnDisconnectedHandler(2, true);
    for (const ConnectionId lost : {1, 3}) {
        clients.OnDisconnectedHandler(lost, true);
        ASSERT_EQ(Join(lost + 2, "match-1", "ann-token"), 200);
        clients.Receive(lost + 2, PreparingMatchMessage());
    }
    clients.out.Take();
    clients.Receive(5, ReadyForMatchMessage());
    EXPECT_THAT(clients.out.Take(), testing::Contains("5 Server.MatchEndedMessage"));
    clients.OnDisconnectedHandler(5, true);
    EXPECT_EQ(router.GetMatchesCount(), 0u);
}

// Players may look at the result for a long time, or never come back for it. Meanwhile, a new match must be able to use
// the slot of the ended match.
TEST_F(MatchRouterTest, EndedMatchFreesItsPlace) {
    remote.isSlow = true;
    Create("match-1");
    Join(1, "match-1", "ann-token");
    Join(2, "match-1", "bob-token");
    for (const ConnectionId player : {1, 2}) clients.Receive(player, ReadyForMatchMessage());
    Session().SendMatchEnd({{Gameplay::Team::A, 0}, {Gameplay::Team::B, 0}}, {}, {1}, {}, {}, {}, {});
    clients.OnDisconnectedHandler(1, false);
    EXPECT_THAT(rooms, ElementsAre("+3 match-1")) << "the back-end would consider the match lost";
    remote.answers.at(0)();
    EXPECT_THAT(rooms, ElementsAre("+3 match-1", "-3 match-1"));
    EXPECT_EQ(router.GetRunningCount(), 0u);

    Create("match-2");
    ASSERT_EQ(Join(3, "match-1", "ann-token"), 200);
    clients.out.Take();
    clients.Receive(3, ReadyForMatchMessage());
    EXPECT_THAT(clients.out.Take(), testing::Contains("3 Server.MatchEndedMessage"));
    for (const ConnectionId player : {2, 3}) clients.OnDisconnectedHandler(player, true);
    EXPECT_EQ(router.FindMatch("match-1"), nullptr);
    EXPECT_THAT(rooms, ElementsAre("+3 match-1", "-3 match-1", "+3 match-2"))
        << "the place belongs to the second match now";
    EXPECT_EQ(router.GetRunningCount(), 1u);
}

TEST_F(MatchRouterTest, EndedMatchIsRemovedAfterTenMinutes) {
    Create();
    Join(1, "match-1", "ann-token");
    Join(2, "match-1", "bob-token");
    for (const ConnectionId player : {1, 2}) clients.Receive(player, ReadyForMatchMessage());
    Session().SendMatchEnd({{Gameplay::Team::A, 3}, {Gameplay::Team::B, 0}}, {}, {}, {}, {}, {}, {});
    Pass(590);
    EXPECT_NE(router.FindMatch("match-1"), nullptr) << "the players may still send each other emojis";
    Pass(11);
    EXPECT_EQ(router.FindMatch("match-1"), nullptr);
    EXPECT_THAT(rooms, ElementsAre("+3 match-1", "-3 match-1"));
    EXPECT_THAT(remote.cancelled, IsEmpty());
}

// Before a server shuts down, it waits for the matches that are still being played. It must not wait for players who
// are only looking at their result.
TEST_F(MatchRouterTest, ShutdownDoesNotWaitForPlayersWhoLookAtTheirResult) {
    const auto begin = [&](const std::string& matchId, ConnectionId ann, ConnectionId bob) {
        Create(matchId);
        Join(ann, matchId, "ann-token");
        Join(bob, matchId, "bob-token");
        for (const ConnectionId player : {ann, bob}) clients.Receive(player, ReadyForMatchMessage());
    };
    const auto end = [&](const std::string& matchId) {
        Session(matchId).SendMatchEnd({{Gameplay::Team::A, 3}, {Gameplay::Team::B, 0}}, {}, {}, {}, {}, {}, {});
    };
    begin("match-1", 1, 2);
    begin("match-2", 3, 4);
    end("match-1");
    router.Finish();
    Pass(31);
    EXPECT_EQ(router.FindMatch("match-1"), nullptr);
    ASSERT_NE(router.FindMatch("match-2"), nullptr) << "the match is still being played";
    clients.OnDisconnectedHandler(3, false);
    end("match-2");
    Pass(100);
    ASSERT_NE(router.FindMatch("match-2"), nullptr) << "Ann doesn't know the result yet";
    Join(5, "match-2", "ann-token");
    clients.Receive(5, ReadyForMatchMessage());
    Pass(31);
    EXPECT_EQ(router.GetMatchesCount(), 0u);
    EXPECT_THAT(remote.cancelled, IsEmpty());
}

TEST_F(MatchRouterTest, ExceptionEndsOnlyItsOwnMatch) {
    Create("match-1");
    Create("match-2");
    for (const char* match : {"match-1", "match-2"}) {
        Join(1, match, "ann-token");
        Session(match).ForceStart();
    }
    Session("match-1").World.GameLoop()->FixedSystems().Add<Boom>();
    Pass(0.1);
    EXPECT_EQ(router.FindMatch("match-1"), nullptr);
    EXPECT_NE(router.FindMatch("match-2"), nullptr);
    EXPECT_THAT(remote.cancelled, ElementsAre("match-1"));
    EXPECT_EQ(uploader.files.count("match-1_crashed.dkr"), 1u);
}

// If the server can't report a result to the back-end, it cancels the match. Here, this happens while the match world
// is still executing a step.
TEST_F(MatchRouterTest, CancelsAMatchWhoseResultCannotBeReported) {
    struct End final : Ecs::IExecuteSystem {
        explicit End(MatchServer& session) : session(session) {}
        void Execute() override {
            session.SendMatchEnd({{Gameplay::Team::A, 7}, {Gameplay::Team::B, 0}}, {}, {}, {}, {}, {}, {});
        }
        MatchServer& session;
    };
    remote.isThere = false;
    Create();
    Join(1, "match-1", "ann-token");
    Session().ForceStart();
    clients.out.Take();
    Session().World.GameLoop()->FixedSystems().Add<End>(Session());
    Pass(0.1);
    EXPECT_THAT(clients.out.Take(), testing::Contains("1 Server.CancelMatchMessage"));
    EXPECT_EQ(remote.ends.size(), 1u);
    EXPECT_THAT(remote.cancelled, ElementsAre("match-1"));
    EXPECT_EQ(router.GetMatchesCount(), 0u);
}

}  // namespace
