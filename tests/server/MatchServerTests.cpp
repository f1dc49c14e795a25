#include "server/session/MatchServer.h"

#include <gmock/gmock.h>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "model/account/MatchToken.h"
#include "tests/server/RecordingRouter.h"
#include "tests/server/ServerFixture.h"

using namespace Server;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

namespace {

class MatchServerTest : public ServerFixture {
protected:
    MatchServerTest() {
        session.World = Gameplay::MatchManager(services).CreateServerMatch(remoteConfig, match, {}, session);
        session.OnMatchEndedHandler = [this](const MatchEndReport& report, const MatchResultCallback& result) {
            reports.push_back(report);
            answer = result;
        };
        session.MatchResultParser = endHandlers.CreateOnlineEndMatchHandler(match);
        session.TriggerMatchTimeout([this] { events.push_back("gave up"); });
        resyncs = session.OnResyncHandler.Add([this](int32_t id) { events.push_back("resync " + std::to_string(id)); });
        left =
            session.OnSpectatorLeftHandler.Add([this](int32_t id) { events.push_back("left " + std::to_string(id)); });
    }
    ~MatchServerTest() override {
        session.Cleanup();
        Frame();
    }

    void JoinBoth(bool willSeeOffer = false) {
        session.AddConnection("ann-token", 1, willSeeOffer);
        session.AddConnection("bob-token", 2, false);
        router.Take();
    }
    void StartPlay() {
        JoinBoth();
        session.ReceivedReadyForMatch(1);
        session.ReceivedReadyForMatch(2);
        router.Take();
    }
    std::vector<std::string> TakeEvents() { return std::exchange(events, {}); }

    RecordingRouter router;
    const Metagame::ServerMatchData match = [] {
        const Metagame::ServerMatchmakingData matchmaking = MakeMatchmaking();
        return Metagame::CreateServerMatchData(matchmaking, Metagame::NumberPlayers(matchmaking), 7, 0, "eu");
    }();
    MatchServer session{{services, settings, router}, match, 3, remoteConfig};
    std::vector<MatchEndReport> reports;
    MatchResultCallback answer;
    std::vector<std::string> events;
    Platform::Subscription resyncs, left;
};

TEST_F(MatchServerTest, PreparesBothPlayersTogetherAndAgainAfterReconnecting) {
    session.AddConnection("ann-token", 1, false);
    session.RemoveConnection(1, true);
    session.AddConnection("bob-token", 2, false);
    EXPECT_THAT(router.Take(), IsEmpty());
    session.AddConnection("ann-token", 3, false);
    EXPECT_THAT(router.Take(), ElementsAre("3 Server.PrepareMatchMessage", "2 Server.PrepareMatchMessage"));
    EXPECT_EQ(router.Last<PrepareMatchMessage>()->Seed, 7);
    EXPECT_THAT(router.Last<PrepareMatchMessage>()->GameIds, ElementsAre(Pair("ann-id", 1), Pair("bob-id", 2)));

    // Bob reconnects before his old connection has ended. This time, he uses a token for this match instead of his
    // access token.
    const std::string bobs = Metagame::MatchToken("bob-token", match.MatchId);
    EXPECT_TRUE(session.CanConnect(bobs) && session.CanConnect("bob-token"));
    session.AddConnection(bobs, 4, false);
    session.RemoveConnection(2, true);
    EXPECT_THAT(router.Take(), ElementsAre("4 Server.PrepareMatchMessage"));
    Pass(30);
    EXPECT_THAT(TakeEvents(), IsEmpty());
}

TEST_F(MatchServerTest, GivesUpIfAPlayerDoesNotJoin) {
    session.AddConnection("ann-token", 1, false);
    Pass(9.9);
    EXPECT_THAT(TakeEvents(), IsEmpty());
    Pass(0.2);
    EXPECT_THAT(TakeEvents(), ElementsAre("gave up"));
}

TEST_F(MatchServerTest, GivesUpIfNobodyGetsReady) {
    JoinBoth();
    Pass(59.9);
    EXPECT_THAT(TakeEvents(), IsEmpty());
    Pass(0.2);
    EXPECT_THAT(TakeEvents(), ElementsAre("gave up"));
}

// Loading a match can take nearly a minute on a slow device. Once one player is ready, the server must no longer cancel
// the match.
TEST_F(MatchServerTest, StartsEvenIfTheFirstPlayerIsReadyLate) {
    JoinBoth();
    Pass(55);
    session.ReceivedReadyForMatch(1);
    Pass(10.1);
    EXPECT_THAT(TakeEvents(), IsEmpty());
    EXPECT_TRUE(session.World.GameLoop()->Object().IsActive());
}

TEST_F(MatchServerTest, AdmitsOnlyItsHumanPlayers) {
    Metagame::ServerMatchmakingData matchmaking = MakeMatchmaking();
    auto bot = MakePlayer("bot", Gameplay::Team::B);
    bot->BotSkill = "easy";
    bot->AccessToken = "handed out";
    matchmaking.P2 = bot;
    const MatchServer botMatch(
        {services, settings, router},
        Metagame::CreateServerMatchData(matchmaking, Metagame::NumberPlayers(matchmaking), 7, 0, "eu"), 0,
        remoteConfig);
    EXPECT_TRUE(botMatch.CanConnect("ann-token"));
    for (const char* token : {"", "ann-id", "bot-id", "handed out", "bob-token"}) {
        EXPECT_FALSE(botMatch.CanConnect(token)) << token;
    }
}

TEST_F(MatchServerTest, StartsWhenBothAreReadyOrAfterATimeout) {
    struct Case {
        bool willSeeOffer;
        double seconds;
    };
    for (const auto& [willSeeOffer, seconds] : {Case{false, 10}, Case{true, 16}}) {
        MatchServer waiting({services, settings, router}, match, 0, remoteConfig);
        waiting.World = Gameplay::MatchManager(services).CreateServerMatch(remoteConfig, match, {}, waiting);
        waiting.AddConnection("ann-token", 1, willSeeOffer);
        waiting.AddConnection("bob-token", 2, false);
        EXPECT_EQ(router.Last<PrepareMatchMessage>()->StartDelay, willSeeOffer ? 4 : 0);
        logged.clear();
        Logger::SetLogLevel(LogLevel::Warning);
        waiting.ReceivedReadyForMatch(2);
        Pass(seconds - 0.1);
        EXPECT_THAT(logged, testing::Not(testing::Contains("GameplayMatchServer: Start Gameplay Loop!")));
        Pass(0.2);
        EXPECT_THAT(logged, testing::Contains("GameplayMatchServer: Start Gameplay Loop!"));
        Logger::SetLogLevel(LogLevel::Error);
        waiting.Cleanup();
        Frame();
    }
    JoinBoth();
    session.ReceivedReadyForMatch(1);
    EXPECT_FALSE(session.World.GameLoop()->Object().IsActive());
    session.ReceivedReadyForMatch(2);
    EXPECT_TRUE(session.World.GameLoop()->Object().IsActive());
}

// A client ignores the state of a match until it has built the match world. Therefore, the server sends the current
// state once the client is ready.
TEST_F(MatchServerTest, SendsTheCurrentStateToLatecomers) {
    JoinBoth();
    session.ReceivedReadyForMatch(1);
    session.ForceStart();
    router.Take();
    session.ReceivedReadyForMatch(2);
    const char* state = "2 Server.StateChangePlayerMessage";
    EXPECT_THAT(router.Take(), ElementsAre("2 Server.StartMatchMessage", state, state));
    session.ReceivedReadyForMatch(2);
    EXPECT_THAT(router.Take(), ElementsAre("2 Server.StartMatchMessage"));

    session.RemoveConnection(1, true);
    EXPECT_THAT(router.Take(), ElementsAre("2 Server.LeftMatchMessage"));
    session.AddConnection("ann-token", 5, false);
    state = "5 Server.StateChangePlayerMessage";
    EXPECT_THAT(router.Take(), ElementsAre("2 Server.JoinMatchMessage", "5 Server.PrepareMatchMessage", state, state));
    session.ReceivedReadyForMatch(5);
    EXPECT_THAT(router.Take(), ElementsAre("5 Server.StartMatchMessage", state, state));
}

TEST_F(MatchServerTest, SpectatorsCanWatch) {
    JoinBoth();
    session.AddSpectatorConnection(8);
    session.AddSpectatorConnection(8);
    session.AddSpectatorConnection(1);
    EXPECT_THAT(router.Take(), ElementsAre("8 Server.PrepareMatchMessage"));
    session.ForceStart();
    session.AddSpectatorConnection(9);
    router.Take();
    EXPECT_THAT(TakeEvents(), ElementsAre("resync 4"));
    session.SendStartGame();
    EXPECT_EQ(router.Take().size(), 4u);
    session.SendEmoji({}, std::array{2, 3, 17});
    EXPECT_THAT(router.Take(), ElementsAre("2 Gameplay.ECSEmojiInputComponent", "8 Gameplay.ECSEmojiInputComponent"));
    session.RemoveConnection(8, true);
    EXPECT_THAT(TakeEvents(), ElementsAre("left 3"));
    session.RemoveConnection(1, true);
    session.RemoveConnection(2, true);
    EXPECT_TRUE(session.CanBeDestroyed()) << "spectators don't keep a match alive";
}

TEST_F(MatchServerTest, ConnectionHasOnlyOneRoleInAMatch) {
    session.AddSpectatorConnection(1);
    session.AddConnection("ann-token", 1, false);
    EXPECT_THAT(TakeEvents(), ElementsAre("left 3"));
    session.AddConnection("bob-token", 2, false);
    session.AddConnection("bob-token", 1, false);
    router.Take();
    session.SendStartGame();
    EXPECT_THAT(router.Take(), ElementsAre("1 Server.StartMatchMessage"));
}

TEST_F(MatchServerTest, EquipsTheStringsThatPlayersChose) {
    const auto playerEntity = [&](int32_t id) {
        for (GameEntity* entity : session.World.Contexts().game().GetGroup(GameMatcher::ECSPlayer)) {
            if (entity->eCSPlayer().Id == id) return entity;
        }
        return static_cast<GameEntity*>(nullptr);
    };
    JoinBoth(true);
    session.ReceivedEquipped(1, {"match-1", "ann-token", 1, "string-mirror", "pack"});
    session.ReceivedEquipped(2, {"match-1", "bob-token", 1, "string-mirror", "stolen"});  // Bob pretends to be Ann
    Pass(1.5);
    session.ReceivedEquipped(2, {"match-1", "bob-token", 2, "racket-club", ""});  // not a racket string
    EXPECT_THAT(router.Take(), IsEmpty());
    Pass(0.6);
    EXPECT_THAT(router.Take(), ElementsAre("1 Server.EquippedMessage", "2 Server.EquippedMessage"));
    EXPECT_THAT(router.Last<EquippedMessage>()->PlayerItemIds,
                ElementsAre(Pair(1, "string-mirror"), Pair(2, "string-spring")));
    EXPECT_THAT(router.Last<EquippedMessage>()->PlayerPackIds, ElementsAre(Pair(1, "pack"), Pair(2, "")));
    EXPECT_EQ(playerEntity(1)->eCSConsumable().ItemId, "string-mirror");
    EXPECT_EQ(playerEntity(1)->eCSConsumable().PackId, "pack");
    EXPECT_EQ(playerEntity(2)->eCSConsumable().ItemId, "string-spring");
    const auto deck = session.MakeReplay({}).matchData.profiles[0].equippedItems;
    EXPECT_THAT(deck, ElementsAre(match.P1->EquippedItems[0], match.P1->EquippedItems[1],
                                  Metagame::ServerItem{"string-mirror", 0}));

    // Bob was disconnected for a moment, and tries to choose a racket string again.
    session.ReceivedEquipped(2, {"match-1", "bob-token", 2, "string-mirror", ""});
    EXPECT_THAT(router.Take(), ElementsAre("2 Server.EquippedMessage"))
        << "Bob's game waits for this message before it shows the court";
    EXPECT_EQ(router.Last<EquippedMessage>()->PlayerItemIds.at(2), "string-spring") << "Bob has chosen too late";
    Pass(3);
    EXPECT_THAT(router.Take(), IsEmpty());
}

// A player who reconnects can no longer choose a racket string, and builds the match world immediately. This world must
// contain the opponent's racket string, so the server first waits for the opponent's choice.
TEST_F(MatchServerTest, ReconnectedPlayerWaitsForTheOpponentsString) {
    JoinBoth(true);
    session.RemoveConnection(1, true);
    session.AddConnection("ann-token", 3, false);
    EXPECT_THAT(router.Take(), ElementsAre("2 Server.LeftMatchMessage"));
    session.ReceivedEquipped(2, {"match-1", "bob-token", 2, "string-mirror", ""});
    EXPECT_THAT(router.Take(), testing::Contains("3 Server.PrepareMatchMessage"));
    EXPECT_EQ(*router.Last<PrepareMatchMessage>()->ConsumableIds.Find(2), "string-mirror");
}

// After a crash, a player may reconnect before the server notices that the old connection is dead.
TEST_F(MatchServerTest, ReconnectedPlayerCanNoLongerChooseAString) {
    JoinBoth(true);
    session.AddConnection("bob-token", 3, false);  // has to wait until Ann has chosen a racket string
    EXPECT_THAT(router.Take(), IsEmpty());
    session.AddConnection("ann-token", 4, false);
    EXPECT_THAT(router.Take(), testing::IsSupersetOf({"3 Server.PrepareMatchMessage", "4 Server.PrepareMatchMessage"}));
}

TEST_F(MatchServerTest, NobodyWaitsForTheStringOfAnAbsentPlayer) {
    JoinBoth(true);
    session.RemoveConnection(1, true);
    session.AddConnection("ann-token", 3, false);
    router.Take();
    session.RemoveConnection(2, true);
    EXPECT_THAT(router.Take(), testing::Contains("3 Server.PrepareMatchMessage"));
}

// The game reports the chosen racket string before it reports that its player is ready. If a client leaves out the
// first report, a reconnected opponent must not wait for it forever.
TEST_F(MatchServerTest, NobodyWaitsForTheStringOfAReadyPlayer) {
    JoinBoth(true);
    session.RemoveConnection(1, true);
    session.AddConnection("ann-token", 3, false);
    session.ReceivedReadyForMatch(2);
    router.Take();
    Pass(16.1);
    EXPECT_THAT(router.Take(), testing::Contains("3 Server.PrepareMatchMessage"));
}

// A player who reconnects reports twice that they are ready. The server must not start the match after the second
// report, because the opponent may still be choosing a racket string.
TEST_F(MatchServerTest, WaitsForBothPlayersAfterOneReconnects) {
    JoinBoth(true);
    session.ReceivedReadyForMatch(1);
    session.RemoveConnection(1, true);
    session.AddConnection("ann-token", 3, false);
    session.ReceivedReadyForMatch(3);
    EXPECT_FALSE(session.World.GameLoop()->Object().IsActive());
    session.ReceivedReadyForMatch(2);
    EXPECT_TRUE(session.World.GameLoop()->Object().IsActive());
}

// A new racket string would restore the player's stamina, so players must not change it during a match.
TEST_F(MatchServerTest, StringsCannotBeChangedDuringPlay) {
    const auto strings = [&] {
        std::vector<std::string> ids;
        for (const GameEntity* player : session.World.Contexts().game().GetGroup(GameMatcher::ECSPlayer)) {
            ids.push_back(player->eCSConsumable().ItemId);
        }
        return ids;
    };
    JoinBoth(true);
    session.ReceivedEquipped(1, {"match-1", "ann-token", 1, "string-mirror", ""});
    session.ReceivedReadyForMatch(1);
    session.ReceivedReadyForMatch(2);
    EXPECT_THAT(strings(), ElementsAre("string-mirror", "string-spring")) << "Ann has chosen just in time";
    router.Take();
    session.ReceivedEquipped(2, {"match-1", "bob-token", 2, "string-mirror", ""});
    EXPECT_THAT(router.Take(), ElementsAre("2 Server.EquippedMessage"))
        << "Bob's game waits for this message before it shows the court";
    EXPECT_THAT(router.Last<EquippedMessage>()->PlayerItemIds,
                ElementsAre(Pair(1, "string-mirror"), Pair(2, "string-spring")));
    Pass(3);
    EXPECT_THAT(strings(), ElementsAre("string-mirror", "string-spring"));
}

TEST_F(MatchServerTest, ReportsTheResultOnceAndSendsItToLatecomers) {
    using Gameplay::Team;
    StartPlay();
    session.PreparingMatch(1);
    session.SendMatchEnd({{Team::A, 4}, {Team::B, 1}}, {{1, {.serverWinner = 2}}}, {}, {}, {}, {{1, "string-spring"}},
                         {});
    session.SendMatchEnd({{Team::A, 0}, {Team::B, 3}}, {}, {}, {}, {}, {}, {});
    session.PreparingMatch(1);
    EXPECT_THAT(router.Take(), IsEmpty()) << "the back-end hasn't responded yet";
    ASSERT_EQ(reports.size(), 1u);
    const MatchEndReport& report = reports[0];
    EXPECT_EQ(report.Winner.Player->PlayerId, "ann-id");
    EXPECT_EQ(report.Winner.Points, 3);
    EXPECT_EQ(report.Winner.Stats.serverWinner, 2);
    EXPECT_EQ(report.Loser.Points, 1);
    EXPECT_EQ(report.ReplayUrl, "replays/match-1.dkr");
    EXPECT_EQ(report.RematchCount, 1);

    protos::MatchEndedResponse response;
    (*response.mutable_payload()->mutable_players())["ann-id"].set_trophiesdelta(5);
    (*response.mutable_payload()->mutable_players())["bob-id"].set_trophiesdelta(-5);
    answer(response);
    EXPECT_THAT(router.Take(), ElementsAre("1 Server.MatchEndedMessage", "2 Server.MatchEndedMessage"));
    session.RemoveConnection(2, true);
    session.AddConnection("bob-token", 4, false);
    router.Take();
    session.PreparingMatch(4);
    EXPECT_THAT(router.Take(), ElementsAre("4 Server.MatchEndedMessage"));
    EXPECT_EQ(router.Last<MatchEndedMessage>()->Result.at("bob-id").TrophiesDelta, -5);
}

TEST_F(MatchServerTest, ForfeitingPlayerLoses) {
    using Gameplay::Team;
    struct Case {
        int32_t scoreA, scoreB;
        std::vector<int32_t> forfeiters;
        const char* winner;
    };
    for (const Case& test : {Case{2, 6, {2}, "ann-id"}, Case{6, 2, {1}, "bob-id"}, Case{6, 2, {2, 1}, "bob-id"},
                             Case{3, 3, {}, "bob-id"}, Case{7, 3, {}, "ann-id"}}) {
        const std::map<Team, int32_t> scores{{Team::A, test.scoreA}, {Team::B, test.scoreB}};
        const MatchEndReport report = MakeMatchEndReport(match, {scores, {}, test.forfeiters, {}, {}}, items);
        EXPECT_EQ(report.Winner.Player->PlayerId, test.winner);
        EXPECT_EQ(report.ForfeiterIds.size(), test.forfeiters.size());
        EXPECT_EQ(report.Winner.Points, report.Winner.Player->Team == Team::A ? test.scoreA : test.scoreB);
    }
}

}  // namespace
