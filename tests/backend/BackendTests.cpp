#include <fcntl.h>
#include <sys/resource.h>

#include <set>

#include "server/tennis-protos/metagame.pb.h"
#include "tests/backend/BackendFixture.h"

using testing::HasSubstr;

namespace Backend {
namespace {

TEST_F(BackendTest, MatchesTwoPlayersAndPaysTheWinnerOnce) {
    PlayWithoutBots();
    ReportRoom(R"(, "0": "occupied", "1": "ready")");
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    const std::string annId = ann.Create();
    const std::string bobId = bob.Create();
    EXPECT_GT(Get<double>(Client::Payload(ann.Request("metagame.matchmakingHandler.findMatch")), "estimatedTime"), 0.0);
    bob.Request("metagame.matchmakingHandler.findMatch");
    for (Client* client : {&ann, &bob}) {
        const object push = client->Read();
        EXPECT_EQ(Get<std::string>(push, "route"), "metagame.matchmakingHandler.matchFound");
        const auto& match = Get<object>(push, "body");
        EXPECT_EQ(Get<std::string>(match, "code"), "TEN-200");
        EXPECT_EQ(Get<std::string>(match, "ip"), "127.0.0.1");
        EXPECT_EQ(Get<int>(match, "port"), 3000);
        EXPECT_EQ(Get<std::string>(match, "matchId"), asked.matchid());
        EXPECT_EQ(Get<std::string>(match.at("teamB").as_array()[0].as_object(), "publicId"), bobId);
    }
    EXPECT_EQ(asked.roomindex(), 1);
    EXPECT_EQ(asked.teama(0).publicid(), annId);
    EXPECT_EQ(asked.teama_size() + asked.teamb_size(), 2);
    EXPECT_EQ(asked.teama(0).items_size(), 8);

    const auto report = [&] {
        return game->Call<protos::MatchEndedResponse>("backend", "metagame.matchmakingRemote.matchEnded", Report(asked))
            .payload()
            .players();
    };
    const auto outcomes = report();
    EXPECT_EQ(outcomes.at(annId).trophies(), 20);
    EXPECT_EQ(outcomes.at(annId).trophiesdelta(), 20);
    EXPECT_EQ(outcomes.at(annId).softcurrencydelta(), 8);
    EXPECT_EQ(outcomes.at(bobId).trophies(), 0);
    EXPECT_EQ(outcomes.at(bobId).softcurrency(), 490);
    EXPECT_EQ(report().at(annId).trophies(), 20) << "a repeated report counts only once";

    const auto record = backend->FindMatch(asked.matchid());
    ASSERT_TRUE(record);
    EXPECT_EQ(record->state, MatchRecord::State::Ended);
    EXPECT_EQ(record->winnerId, annId);
    EXPECT_EQ(record->replayUrl, "there");
}

// The back-end doesn't know a match if its database was restored from a backup after the match had begun.
TEST_F(BackendTest, PlayersKeepTheirCoinsAfterAnUnknownMatch) {
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    for (Client* player : {&ann, &bob}) player->Create();
    FindEachOther(ann, bob);
    RunScript(folder.path, "DELETE FROM matches");
    const auto outcomes = EndMatch("metagame.matchmakingRemote.matchEnded").payload().players();
    for (Client* player : {&ann, &bob}) {
        const protos::MatchEndedPlayer& outcome = outcomes.at(player->publicId);
        EXPECT_EQ(outcome.softcurrency(), 490);
        EXPECT_EQ(outcome.softcurrencydelta(), 0);
        EXPECT_EQ(outcome.trophiesdelta(), 0);
        EXPECT_EQ(player->Coins(), 490);
    }
}

TEST_F(BackendTest, EntryFeeIsPaidWhenTheMatchIsCreated) {
    ReportRoom();
    Client ann(backend->ConnectorPort());
    const std::string id = ann.Create();
    const auto shownCoins = [&] {
        return Get<int64_t>(Get<object>(ann.Ask("metagame.playerHandler.getPlayer"), "player"), "softCurrency");
    };
    const auto find = [&] {
        ann.Ask("metagame.matchmakingHandler.findMatch");
        return Get<std::string>(Get<object>(ann.Read(), "body"), "code");
    };
    EXPECT_EQ(find(), "TEN-200");
    EXPECT_EQ(ann.Coins(), 490);
    EXPECT_EQ(shownCoins(), 500) << "the game subtracts the fee itself, together with the result";
    for (int i = 0; i < 2; ++i)
        ann.Ask("metagame.gemStoreHandler.buyPack", {{"itemID", "strings-rookie"}});  // each pack costs 200 coins
    EXPECT_EQ(EndMatch("metagame.matchmakingRemote.matchEnded").payload().players().at(id).softcurrency(), 90 + 18);

    code = Server::PitayaCodes::Internal;
    EXPECT_EQ(find(), "TEN-500");
    EXPECT_EQ(ann.Coins(), 108) << "no match was created";
    code = Server::PitayaCodes::OK;
    EXPECT_EQ(find(), "TEN-200");
    for (int i = 0; i < 2; ++i) CancelMatch();
    EXPECT_EQ(ann.Coins(), 108) << "a cancelled match returns the fee once";
    EXPECT_EQ(shownCoins(), 108);
    const auto late = EndMatch("metagame.matchmakingRemote.matchEnded").payload().players().at(id);
    EXPECT_EQ(late.softcurrency(), 116) << "the match was played after all";
    EXPECT_EQ(late.softcurrencydelta(), 8);
}

// The winner gets at least their own stake back, but never more than both players have paid together. Otherwise,
// friends could create coins by letting each other win.
TEST_F(BackendTest, PrizeIsAtMostWhatBothPlayersHavePaid) {
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    for (Client* player : {&ann, &bob}) player->Create();
    struct Case {
        int anns, bobs, prize;
    };
    for (const auto& [anns, bobs, prize] : {Case{0, 0, 0}, {6, 6, 10}, {10, 10, 18}, {10, 0, 10}}) {
        UpdatePlayers("softCurrency = iif(publicId = '" + ann.publicId + "', " + std::to_string(anns) + ", " +
                      std::to_string(bobs) + ")");
        FreeAllSlots();
        FindEachOther(ann, bob);
        const auto outcomes = EndMatch("metagame.matchmakingRemote.matchEnded").payload().players();
        EXPECT_EQ(outcomes.at(ann.publicId).softcurrency(), prize);
        EXPECT_EQ(outcomes.at(bob.publicId).softcurrency(), 0);
    }
}

// The players pay the entry fee when the match begins. If they have spent most of their coins during the search, they
// pay whatever is left.
TEST_F(BackendTest, EntryFeeIsAtMostTheCoinsThatThePlayerHasLeft) {
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    for (Client* player : {&ann, &bob}) player->Create();
    ann.Ask("metagame.matchmakingHandler.findMatch");
    UpdatePlayers("softCurrency = 4");
    bob.Ask("metagame.matchmakingHandler.findMatch");
    for (Client* player : {&ann, &bob}) player->Read();
    for (Client* player : {&ann, &bob}) EXPECT_EQ(player->Coins(), 0);
    CancelMatch();
    for (Client* player : {&ann, &bob}) EXPECT_EQ(player->Coins(), 4);
}

TEST_F(BackendTest, ForfeitBeforeTheFirstPointWinsNoPrize) {
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    ann.Create();
    bob.Create();
    FindEachOther(ann, bob);
    protos::MatchEndedArg report = Report(asked);
    report.set_winnerpoints(0);
    report.set_loserpoints(0);
    report.add_forfeiterpublicids(bob.publicId);
    const auto outcomes =
        game->Call<protos::MatchEndedResponse>("backend", "metagame.matchmakingRemote.matchEnded", report)
            .payload()
            .players();
    EXPECT_EQ(outcomes.at(ann.publicId).softcurrency(), 500);
    EXPECT_EQ(outcomes.at(ann.publicId).trophies(), 0);
    EXPECT_EQ(outcomes.at(bob.publicId).softcurrency(), 490);
    const object player = Get<object>(ann.Ask("metagame.playerHandler.getPlayer"), "player");
    EXPECT_EQ(Get<int32_t>(player, "numberOfWins"), 1) << "the game shows a victory, too";
}

// A manipulated game could claim that the player used a racket string that they don't own.
TEST_F(BackendTest, MatchWonWithAnUnownedRacketStringHasNoPrize) {
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    for (Client* player : {&ann, &bob}) player->Create();
    UpdatePlayers("trophies = 50");
    const auto play = [&](const char* string) {
        FreeAllSlots();
        FindEachOther(ann, bob);
        protos::MatchEndedArg report = Report(asked);
        for (auto& item : *report.mutable_winnerteam(0)->mutable_items()) {
            if (item.id() == Metagame::ItemConfigCollection::RookieStringId) item.set_id(string);
        }
        const auto players =
            game->Call<protos::MatchEndedResponse>("backend", "metagame.matchmakingRemote.matchEnded", report)
                .payload()
                .players();
        const auto describe = [&](const Client& player) {
            const auto& outcome = players.at(player.publicId);
            return std::pair(outcome.softcurrencydelta(), outcome.trophiesdelta());
        };
        return std::pair(describe(ann), describe(bob));
    };
    constexpr std::pair Nothing(0, 0);
    EXPECT_EQ(play("string-thunder"), std::pair(Nothing, Nothing)) << "the opponent doesn't lose anything, either";
    EXPECT_EQ(play(Metagame::ItemConfigCollection::RookieStringId), std::pair(std::pair(8, 20), std::pair(-10, -10)));
}

TEST_F(BackendTest, PlayerWithoutAnOpponentGetsABot) {
    ReportRoom();
    Client ann(backend->ConnectorPort());
    ann.Create();
    UpdatePlayers("trophies = 900");
    ann.Request("metagame.matchmakingHandler.findMatch");
    EXPECT_EQ(Get<std::string>(Get<object>(ann.Read(), "body"), "code"), "TEN-200");
    const protos::TeamPlayer& bot = asked.teamb(0);
    EXPECT_THAT(bot.botskill(), testing::AnyOf("easy", "medium"));
    EXPECT_EQ(bot.accesstoken(), bot.publicid());
    EXPECT_NEAR(bot.trophies(), 900, 64) << "close to the player's";

    EndMatch("metagame.matchmakingRemote.matchEnded");
    const object log = ann.Ask("metagame.matchHandler.matchHistory");
    const object seen = log.at("matchHistory").at(0).at("loserTeam").at(0).as_object();
    EXPECT_EQ(Get<std::string>(seen, "name"), bot.name());
    EXPECT_EQ(Get<std::string>(seen, "regionFlag"), bot.locale());
    EXPECT_NE(bot.locale(), "");
}

TEST_F(BackendTest, BotsGetBetterWithThePlayersTrophies) {
    patience = std::chrono::milliseconds(0);
    Restart();
    Client ann(backend->ConnectorPort());
    ann.Create();
    const auto meet = [&](int32_t trophies) -> const protos::TeamPlayer& {
        UpdatePlayers("trophies = " + std::to_string(trophies));
        FreeAllSlots();
        ann.Ask("metagame.matchmakingHandler.findMatch");
        ann.ReadUntil("metagame.matchmakingHandler.matchFound");
        CancelMatch();
        return asked.teamb(0);
    };
    for (const auto& [trophies, skill, cardLevel] : {std::tuple(0, "tutorial", 0),
                                                     {50, "tutorial", 0},
                                                     {250, "supereasy", 0},
                                                     {500, "easy", 0},
                                                     {1000, "medium", 0},
                                                     {2500, "hard", 0},
                                                     {6000, "hard", 7}}) {
        const protos::TeamPlayer& bot = meet(trophies);
        EXPECT_EQ(bot.botskill(), skill) << trophies;
        EXPECT_EQ(bot.items(0).level(), cardLevel) << trophies;
    }
    std::set<std::string> between;
    std::set<int32_t> trophies;
    for (int i = 0; i < 30; ++i) {
        const protos::TeamPlayer& bot = meet(750);
        between.insert(bot.botskill());
        trophies.insert(bot.trophies());
    }
    EXPECT_GT(trophies.size(), 5) << "human opponents don't all have as many as the player, either";
    EXPECT_THAT(between, testing::ElementsAre("easy", "medium"));
}

TEST_F(BackendTest, PlayersOnlyWaitForOthersWhoAreFree) {
    patience.reset();
    Restart();
    ReportRoom();
    const auto search = [](Client& player) {
        return Get<double>(Client::Payload(player.Request("metagame.matchmakingHandler.findMatch")), "estimatedTime");
    };
    Client ann(backend->ConnectorPort());
    ann.Create();
    EXPECT_EQ(search(ann), 0.0);
    ann.ReadUntil("metagame.matchmakingHandler.matchFound");
    Client bob(backend->ConnectorPort());
    bob.Create();
    EXPECT_EQ(search(bob), 0.0) << "Ann is in a match";
    bob.ReadUntil("metagame.matchmakingHandler.matchFound");
    EndMatch("metagame.matchmakingRemote.matchEnded");
    Client cid(backend->ConnectorPort());
    cid.Create();
    EXPECT_EQ(search(cid), 5.0) << "Bob's match has ended, so he may look for an opponent, too";
}

TEST_F(BackendTest, PlayersWithTooFewCoinsPlayForWhatTheyHave) {
    ReportRoom();
    Client ann(backend->ConnectorPort());
    const std::string id = ann.Create();
    Promote();
    UpdatePlayers("softCurrency = 7");
    ann.Ask("metagame.matchmakingHandler.findMatch", {{"tour", "Tour2"}});
    EXPECT_EQ(Get<std::string>(Get<object>(ann.Read(), "body"), "code"), "TEN-200");
    EXPECT_EQ(ann.Coins(), 0);
    EXPECT_EQ(EndMatch("metagame.matchmakingRemote.matchEnded").payload().players().at(id).softcurrency(), 18);
}

// Lets the player search for an opponent, and returns the id of their match.
std::string FindMatch(Client& player) {
    player.Request("metagame.matchmakingHandler.findMatch");
    return Get<std::string>(Get<object>(player.Read(), "body"), "matchId");
}

TEST_F(BackendTest, SearchingAgainReturnsToTheRunningMatch) {
    ReportRoom();
    Client ann(backend->ConnectorPort());
    ann.Create();
    const std::string first = FindMatch(ann);
    for (int again = 0; again < 3; ++again)
        EXPECT_EQ(FindMatch(ann), first) << "the match server still has a free place, but Ann has a match";
}

TEST_F(BackendTest, RematchIsAgainstTheSameBot) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    UpdatePlayers("trophies = 900");
    int32_t trophies = 0;  // what the bot has after a match
    const auto play = [&](const char* how) {
        FreeAllSlots();
        ann.Ask(how);
        ann.ReadUntil("metagame.matchmakingHandler.matchFound");
        const protos::TeamPlayer& bot = asked.teamb(0);
        trophies = EndMatch("metagame.matchmakingRemote.matchEnded").payload().players().at(bot.publicid()).trophies();
        return bot.name() + " from " + bot.locale() + " as " + bot.items(0).id();
    };
    const std::string first = play("metagame.matchmakingHandler.findMatch");
    for (int again = 0; again < 2; ++again) {
        const int32_t before = trophies;
        EXPECT_EQ(play("metagame.matchmakingHandler.rematch"), first);
        EXPECT_EQ(asked.teamb(0).trophies(), before) << "as at the end of the last match";
    }
}

// When a match server restarts, its matches are lost. Their players must be able to get a new match, even if the
// restarted server already uses the same slot for another match.
TEST_F(BackendTest, PlayersOfARestartedServerGetANewMatch) {
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), ben(backend->ConnectorPort()), cid(backend->ConnectorPort()),
        dan(backend->ConnectorPort());
    for (Client* player : {&ann, &ben, &cid, &dan}) player->Create();
    const auto play = [&](Client& one, Client& other) {
        FindEachOther(one, other);
        Pass(std::chrono::minutes(1));
        ReportFullRoom();
        return asked;
    };
    const auto lost = play(ann, ben);
    ReportRoom();
    const auto theirs = play(cid, dan);
    ASSERT_EQ(theirs.roomindex(), lost.roomindex());
    for (Client* player : {&ann, &ben}) EXPECT_EQ(player->Coins(), 500);
    ReportRoom(R"(, "0": "occupied")");
    EXPECT_EQ(play(ann, ben).teama(0).publicid(), ann.publicId) << "Ann and Ben get a new match";
    EXPECT_EQ(ann.Coins(), 490);

    Restart();
    cid.ComeBack();
    const auto matchOf = [](Client& player) {
        return Utils::GetWithDefault(Get<object>(player.Ask("metagame.playerHandler.getPlayer"), "match"), "matchId",
                                     "");
    };
    EXPECT_EQ(matchOf(cid), theirs.matchid()) << "the match of Cid and Dan is still running";
    ReportFullRoom();
    EXPECT_EQ(matchOf(cid), theirs.matchid());
}

// A machine without a battery-powered clock starts after a power cut with a time in the past.
TEST_F(BackendTest, PlayersOfALostMatchGetANewOneAlthoughTheClockWasSetBack) {
    ReportRoom();
    Client ann(backend->ConnectorPort());
    ann.Create();
    const std::string lost = FindMatch(ann);
    Pass(-std::chrono::minutes(30));
    FreeAllSlots();
    EXPECT_NE(FindMatch(ann), lost);
    EXPECT_EQ(ann.Coins(), 490) << "Ann gets the stake of the lost match back";
}

// When a phone changes its network, the new connection begins before the old one ends. The end of the old connection
// must not end the search for an opponent.
TEST_F(BackendTest, SearchContinuesWhenAnEarlierConnectionEnds) {
    ReportRoom();
    auto before = std::make_unique<Client>(backend->ConnectorPort());
    before->Create();
    Client ann(backend->ConnectorPort());
    ann.LogIn(before->accessToken);
    ann.Request("metagame.matchmakingHandler.findMatch");
    before.reset();
    EXPECT_EQ(Get<std::string>(Get<object>(ann.Read(), "body"), "code"), "TEN-200");
}

// If the back-end accepted the cancellation, the game wouldn't join the match that is already being created.
TEST_F(BackendTest, SearchCannotBeCancelledOnceItHasLedToAMatch) {
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), ben(backend->ConnectorPort());
    for (Client* player : {&ann, &ben}) player->Create();
    const auto cancel = [](Client& player, const char* what) {
        return player.CodeOf(std::string("metagame.matchmakingHandler.cancel") + what);
    };
    FindEachOther(ann, ben);
    EXPECT_EQ(cancel(ann, "Matchmaking"), "TEN-409");
    EndMatch("metagame.matchmakingRemote.matchEnded");
    EXPECT_EQ(cancel(ann, "Matchmaking"), "TEN-404");
    for (Client* player : {&ann, &ben}) player->Ask("metagame.matchmakingHandler.rematch");
    EXPECT_EQ(cancel(ann, "Rematch"), "TEN-409");
}

TEST_F(BackendTest, ReportsWhyThereIsNoMatch) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    const auto find = [&] {
        ann.Request("metagame.matchmakingHandler.findMatch");
        return Get<std::string>(Get<object>(ann.Read(), "body"), "code");
    };
    EXPECT_EQ(find(), "TEN-503") << "there is no match server";
    ReportRoom();
    code = Server::PitayaCodes::Internal;
    for (int attempt = 0; attempt < 3; ++attempt) EXPECT_EQ(find(), "TEN-500") << "a failed match must free its place";
    EXPECT_EQ(backend->FindMatch(asked.matchid())->state, MatchRecord::State::Cancelled);
    ReportFullRoom();
    EXPECT_EQ(find(), "TEN-503") << "the match server is full";
}

// The server that fails to create a match has no other matches. If the back-end kept choosing the server with the
// fewest matches, it would send every new match there.
TEST_F(BackendTest, PrefersOtherServersAfterOneFailsToCreateAMatch) {
    ReportRoom(R"(, "0": "occupied")");
    Http("PUT", "/rooms/broken", R"({"status": 0, "port": 3001, "metadata": {"max_matches": "2"}})");
    Client ann(backend->ConnectorPort());
    ann.Create();
    for (const char* expected : {"TEN-500", "TEN-200"}) {
        ann.Request("metagame.matchmakingHandler.findMatch");
        EXPECT_EQ(Get<std::string>(Get<object>(ann.Read(), "body"), "code"), expected);
    }
}

// Each call to a server that hangs blocks one of the back-end's threads until the call times out. As long as one thread
// is free, matches on other servers must start at once.
TEST_F(BackendTest, HangingServerDelaysNoMatchesOnOthers) {
    constexpr int Hanging = 4;  // enough to block a back-end with the usual number of threads
    const auto patientCluster = Cluster::InProcessCluster::Create(std::chrono::minutes(1));
    const auto enter = [&](Cluster::Newcomer newcomer) {
        return Cluster::InProcessCluster::Join(patientCluster, std::move(newcomer));
    };
    patience = std::chrono::milliseconds(0);
    BackendSettings settings = Settings();
    settings.matchCreationThreads = Hanging + 1;
    backend.reset();
    backend = std::make_unique<BackendServer>(settings, enter);

    std::mutex mutex;
    std::vector<Cluster::Answer> unanswered;
    const auto hangingRemotes = Cluster::Remotes::Create();
    hangingRemotes->Add<protos::CreateMatchArg>("game.gameRemote.createBotMatch",
                                                [&](const auto&, const Cluster::Answer& answer) {
                                                    const std::lock_guard lock(mutex);
                                                    unanswered.push_back(answer);
                                                });
    const auto hanging = enter({{.id = "hanging", .type = "game"}, hangingRemotes, {"metagame"}});
    const auto healthy = enter({{.id = "g", .type = "game"}, gameRemotes, {"metagame"}});

    Http("PUT", "/rooms/hanging", R"({"status": 0, "port": 3001, "metadata": {"max_matches": "8"}})");
    std::deque<Client> waiting;
    for (int i = 0; i < Hanging; ++i) {
        waiting.emplace_back(backend->ConnectorPort()).Create();
        waiting.back().Ask("metagame.matchmakingHandler.findMatch");
    }
    const auto hangingCalls = [&] {
        const std::lock_guard lock(mutex);
        return unanswered.size();
    };
    while (hangingCalls() < Hanging) std::this_thread::sleep_for(std::chrono::milliseconds(1));

    ReportRoom();
    Client ann(backend->ConnectorPort());
    ann.Create();
    ann.Ask("metagame.matchmakingHandler.findMatch");
    EXPECT_EQ(Get<std::string>(Get<object>(ann.Read(), "body"), "code"), "TEN-200");
}

TEST_F(BackendTest, RequiresALoginAndStoresNoTokens) {
    std::string token;
    const auto codeOf = [](Client& client, const std::string& route, const object& body = {}) {
        return Get<std::string>(client.Request(route, body), "code");
    };
    {
        Client ann(backend->ConnectorPort());
        EXPECT_EQ(codeOf(ann, "metagame.matchmakingHandler.findMatch"), "TEN-401");
        EXPECT_EQ(codeOf(ann, "metagame.playerHandler.authenticate", {{"accessToken", ""}}), "TEN-444");
        EXPECT_EQ(codeOf(ann, "connector.healthCheckHandler.healthCheck"), "TEN-200");
        token = Get<std::string>(Client::Payload(ann.Request("metagame.playerHandler.create")), "playerAccessToken");
    }
    Restart();
    EXPECT_EQ(Platform::ReadFile(folder / "backend.db").find(token), std::string::npos);
    Client again(backend->ConnectorPort());
    EXPECT_EQ(codeOf(again, "metagame.playerHandler.authenticate", {{"accessToken", token}}), "TEN-200");
    EXPECT_EQ(codeOf(again, "metagame.matchmakingHandler.findMatch"), "TEN-200");
}

// Only one back-end at a time can use a data folder. Two of them would overwrite each other's changes to the database.
TEST_F(BackendTest, OnlyOneBackEndCanUseADataFolder) {
    const std::filesystem::path data = folder.path;
    EXPECT_THROW(BackendServer(Settings(), join), DataFolder::IsTaken);
    EXPECT_EQ(DataFolder::PortsOfOwner(data)->connector, backend->ConnectorPort());
    backend.reset();
    auto moved = Settings();
    moved.connectorPort = moved.socialPort = 0;  // other processes might be using the old ports by now
    const BackendServer next(moved, join);
    EXPECT_EQ(DataFolder::PortsOfOwner(data)->connector, next.ConnectorPort());
}

TEST_F(BackendTest, OnlyMatchServersCanUploadReplays) {
    EXPECT_THAT(Http("PUT", "/replay/m-1.dkr", "bytes"), HasSubstr("201"));
    EXPECT_THAT(Http("GET", "/replay/m-1.dkr", "", "wrong"), HasSubstr("\r\n\r\nbytes"));
    const std::array<std::string, 3> refused[] = {{"PUT", "/replay/m-2.dkr", "401"}, {"PUT", "/rooms/g", "401"}};
    for (const auto& [method, target, status] : refused) {
        EXPECT_THAT(Http(method, target, "{}", "wrong"), HasSubstr(" " + status)) << target;
    }
    const std::array<std::string, 3> missing[] = {{"GET", "/replay/m-2.dkr", "404"},
                                                  {"GET", "/replay/../backend.db", "404"},
                                                  {"GET", "/replay/..%2Fbackend.db", "404"},
                                                  {"PUT", "/replay/.hidden", "404"},
                                                  {"GET", "/", "404"},
                                                  {"PUT", "/rooms/g", "400"}};
    for (const auto& [method, target, status] : missing) {
        EXPECT_THAT(Http(method, target, "[]"), HasSubstr(" " + status)) << target;
    }
}

// A client sends requests without ever reading the responses. The back-end must stop reading those requests, because
// the unread responses would fill its memory.
TEST_F(BackendTest, StopsReadingFromClientsThatDoNotRead) {
    boost::asio::io_context io;
    tcp::socket socket(io);
    socket.connect({boost::asio::ip::address_v4::loopback(), backend->ConnectorPort()});
    boost::asio::write(socket, boost::asio::buffer(Pitaya::WritePacket(Pitaya::PacketKind::Handshake, "{}") +
                                                   Pitaya::WritePacket(Pitaya::PacketKind::HandshakeAcknowledged)));
    socket.non_blocking(true);
    const std::string request =
        Pitaya::WriteMessage({.id = 1,
                              .route = "metagame.metagameHandler.get",
                              .body = R"({"files": {"characters": ""}})" + std::string(500, ' ')});
    std::string requests;
    for (int i = 0; i < 1000; ++i) requests += request;
    // The operating system buffers only some megabytes. If the client can send 64 MB, the back-end hasn't stopped
    // reading.
    constexpr size_t Most = 64 * 1024 * 1024;
    size_t taken = 0;
    boost::system::error_code error;
    for (pollfd writable{socket.native_handle(), POLLOUT, 0};
         !error && taken < Most && poll(&writable, 1, 1000) == 1;) {
        taken += socket.write_some(boost::asio::buffer(requests) + taken % requests.size(), error);
    }
    EXPECT_FALSE(error) << error.message();
    EXPECT_LT(taken, Most);
    socket.non_blocking(false);
    std::string answer;
    EXPECT_NO_THROW(boost::asio::read_until(socket, boost::asio::dynamic_buffer(answer), "character-alma"));
    Client other(backend->ConnectorPort());
    other.Create();
}

TEST_F(BackendTest, OneAddressCannotUseUpAllFileHandles) {
    constexpr int Few = 256, Many = 300;
    boost::asio::io_context io;
    std::deque<tcp::socket> callers;
    for (int i = 0; i < Many + 2; ++i) {
        // The test later limits this process, which includes the back-end, to file handles below `Few`. Move the test's
        // own sockets to higher handles, so that all handles below the limit are left for the back-end.
        tcp::socket socket(io, tcp::v4());
        callers.emplace_back(io, tcp::v4(), fcntl(socket.native_handle(), F_DUPFD_CLOEXEC, Few));
    }
    rlimit before{};
    getrlimit(RLIMIT_NOFILE, &before);
    const rlimit few{Few, before.rlim_max};
    setrlimit(RLIMIT_NOFILE, &few);
    for (int i = 0; i < Many + 2; ++i) {
        if (i >= Many) callers[i].bind({boost::asio::ip::make_address("127.0.0.2"), 0});
        const uint16_t port = i % 2 ? backend->ConnectorPort() : backend->HttpPort();
        callers[i].connect({boost::asio::ip::address_v4::loopback(), port});
    }
    for (int i = Many; i < Many + 2; ++i) {
        boost::asio::write(callers[i], boost::asio::buffer(std::string("nonsense\r\n\r\n")));
        pollfd answer{callers[i].native_handle(), POLLIN, 0};
        EXPECT_EQ(poll(&answer, 1, 10000), 1) << "a caller from another address gets no response";
    }
    setrlimit(RLIMIT_NOFILE, &before);
}

TEST_F(BackendTest, RefusesUnauthorizedUploadsBeforeReadingThem) {
    boost::asio::io_context io;
    tcp::socket socket(io);
    socket.connect({boost::asio::ip::address_v4::loopback(), backend->HttpPort()});
    boost::asio::write(
        socket,
        boost::asio::buffer(std::string("PUT /replay/x HTTP/1.1\r\nHost: x\r\nContent-Length: 15000000\r\n\r\n")));
    pollfd answer{socket.native_handle(), POLLIN, 0};
    ASSERT_EQ(poll(&answer, 1, 10000), 1);
    std::string reply;
    boost::asio::read_until(socket, boost::asio::dynamic_buffer(reply), "\r\n");
    EXPECT_THAT(reply, HasSubstr(" 401"));
}

TEST_F(BackendTest, ServesBundlesAndTheTime) {
    Platform::WriteFile(folder / "published/android/1.0/arena.bytes", "content");
    const std::string reply = Http("GET", "/bundles/android/1.0/arena.bytes", "", "");
    EXPECT_THAT(reply, HasSubstr("\r\n\r\ncontent"));
    EXPECT_THAT(reply, HasSubstr("\r\nDate: Tue, 22 Dec 2026 12:00:00 GMT\r\n"))
        << "the date must come from the back-end's clock";
    const std::string tooLong(7000, 'a');  // longer than the longest allowed file name
    for (const std::string& target :
         {std::string("/bundles/android"), std::string("/bundles/../backend.db"), std::string("/bundles//etc/passwd"),
          std::string("/bundles/"), "/bundles/" + tooLong, "/replay/" + tooLong}) {
        EXPECT_THAT(Http("GET", target, ""), HasSubstr(" 404")) << target;
    }
}

// The back-end must send a file in pieces. Otherwise, clients that request many files without reading them would fill
// its memory.
TEST_F(BackendTest, SendsLargeFilesInPieces) {
    const auto file = folder / "published/android/1.0/arena.bytes";
    Platform::WriteFile(file, "");
    std::filesystem::resize_file(file, uintmax_t(1) << 40);  // a sparse file of 1 TB, which takes up no disk space
    boost::asio::io_context io;
    tcp::socket socket = ConnectFrom("127.0.0.1", backend->HttpPort(), io);
    const std::string request = "GET /bundles/android/1.0/arena.bytes HTTP/1.1\r\nHost: x\r\n\r\n";
    boost::asio::write(socket, boost::asio::buffer(request));
    std::string head;
    boost::asio::read_until(socket, boost::asio::dynamic_buffer(head), "\r\n\r\n");
    EXPECT_THAT(head, HasSubstr(" 200 OK"));
    EXPECT_THAT(head, HasSubstr("Content-Length: 1099511627776\r\n"));
}

// The operator publishes a new version of a file while a client is still downloading the old one.
TEST_F(BackendTest, ReplacingAFileDoesNotAffectRunningDownloads) {
    constexpr size_t Size = 32 * 1024 * 1024;  // more than the operating system buffers
    const auto file = folder / "published/android/1.0/arena.bytes";
    Platform::WriteFile(file, std::string(Size, 'a'));
    boost::asio::io_context io;
    tcp::socket socket = ConnectFrom("127.0.0.1", backend->HttpPort(), io);
    const std::string request = "GET /bundles/android/1.0/arena.bytes HTTP/1.1\r\nHost: x\r\n\r\n";
    std::string received;
    const auto receive = [&](size_t size) {
        const size_t head = boost::asio::read_until(socket, boost::asio::dynamic_buffer(received), "\r\n\r\n");
        received.erase(0, head);
        if (size == Size) Platform::WriteFile(file, "new");
        boost::asio::read(socket, boost::asio::dynamic_buffer(received),
                          boost::asio::transfer_exactly(size - received.size()));
        return std::exchange(received, "");
    };
    boost::asio::write(socket, boost::asio::buffer(request));
    EXPECT_EQ(receive(Size).find_first_not_of('a'), std::string::npos);
    boost::asio::write(socket, boost::asio::buffer(request));
    EXPECT_EQ(receive(3), "new") << "the second request on the same connection";
}

TEST_F(BackendTest, SendsOnlyTheConfigurationsThatHaveChanged) {
    const auto get = [&](const std::map<std::string, std::string>& hashes) {
        protos::MetagameGetArg argument;
        argument.mutable_files()->insert(hashes.begin(), hashes.end());
        return game->Call<protos::MetagameGetResponse>("backend", "metagame.metagameRemote.get", argument)
            .payload()
            .files();
    };
    const auto first = get({{"bots", ""}, {"characters", ""}, {"nonsense", ""}});
    EXPECT_EQ(first.at("characters").code(), "TEN-200");
    EXPECT_THAT(first.at("characters").content(), HasSubstr("character-alma"));
    EXPECT_THAT(first.at("characters").content(), testing::Not(HasSubstr("racket-club")));
    EXPECT_EQ(first.at("nonsense").code(), "TEN-404");
    const auto second = get({{"bots", first.at("bots").hash()}, {"characters", "old"}});
    EXPECT_EQ(second.at("bots").code(), "TEN-304");
    EXPECT_EQ(second.at("characters").code(), "TEN-200");
}

}  // namespace
}  // namespace Backend
