#include "backend/players/Prizes.h"
#include "server/tennis-protos/bullseye_match_ended.pb.h"
#include "server/tennis-protos/bullseye_match_ended_result.pb.h"
#include "tests/backend/Assets.h"
#include "tests/backend/Device.h"

using Metagame::PlayerTournamentState;

namespace Backend {
namespace {

constexpr std::chrono::hours Hour{1};

class TournamentTest : public BackendTest {
protected:
    // The time starts on a Thursday morning, when the first round ends.
    TournamentTest() { Pass(44 * Hour); }

    static constexpr const char* Id = "weekly-cup-2026-12-23";

    PlayerTournamentState StateOf(Client& client) {
        return Device(client, Now()).Caches().TournamentCache.SignedTournament()->State();
    }
    void SignUp(Client& client) {
        client.Ask("metagame.eventsHandler.tournamentSignUp", {{"league", "beginner"}, {"forceGems", false}});
    }
    void FindMatch(std::vector<Client*> clients) {
        FreeAllSlots();
        for (Client* client : clients)
            client->Ask("metagame.eventsHandler.findTournamentMatch", {{"burnWorstMatch", false}});
        for (Client* client : clients) {
            while (Get<std::string>(client->Read(), "route") != "metagame.eventsHandler.tournamentMatchFound") {
            }
        }
    }
    // Plays a match that the first player wins 7:3.
    auto Play(std::vector<Client*> clients) {
        FindMatch(std::move(clients));
        return EndMatch("metagame.eventsRemote.tournamentMatchEnded").payload().players();
    }
    object Claim(Client& client) {
        return client.Request("metagame.eventsHandler.claimTournamentReward", {{"tournamentId", Id}});
    }
};

TEST_F(TournamentTest, PlayerCanSignUpPlayAndClaimThePrize) {
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    ann.Create();
    bob.Create();
    const object league = {{"league", "beginner"}, {"forceGems", false}};
    const char* signUp = "metagame.eventsHandler.tournamentSignUp";
    Pass(1 * Hour);  // now the first round is over and the second one hasn't begun
    EXPECT_EQ(Device(ann, Now()).Caches().TournamentCache.NextTournament()->State(), Metagame::TournamentState::Teaser);
    Pass(24 * Hour);  // now it's Friday
    EXPECT_EQ(ann.CodeOf(signUp, league), "TEN-409") << "the player hasn't unlocked tournaments yet";
    Promote();
    EXPECT_EQ(ann.CodeOf(signUp, {{"league", "master"}}), "TEN-409");
    for (Client* client : {&ann, &bob}) SignUp(*client);
    EXPECT_EQ(ann.CodeOf(signUp, league), "TEN-409") << "already signed up";
    EXPECT_EQ(StateOf(ann), PlayerTournamentState::Qualify);

    FindMatch({&ann, &bob});
    EXPECT_EQ(askedMethod, "createTournamentMatch");
    // Report the result after a restart of the back-end, and then once more, like a match server that got no response.
    // The match must count only once.
    const protos::MatchEndedArg report = Report(asked);
    patience = std::chrono::milliseconds(50);  // Ann's other matches are against bots
    for (int i = 0; i < 2; ++i) {
        Restart();
        const auto answer =
            game->Call<protos::MatchEndedResponse>("backend", "metagame.eventsRemote.tournamentMatchEnded", report);
        EXPECT_EQ(answer.payload().players().at(ann.publicId).softcurrencydelta(), 40);
        EXPECT_EQ(answer.payload().players().at(ann.publicId).trophiesdelta(), 0);
    }
    for (Client* client : {&ann, &bob}) client->ComeBack();
    {
        Device phone(ann, Now());
        const auto& bracket = *phone.Caches().TournamentCache.SignedTournament()->LastBracket();
        EXPECT_EQ(bracket.Size(), 50);
        EXPECT_EQ(bracket.PlayerEntry().Score, 7);
        EXPECT_EQ(bracket.PlayerEntry().TotalMatches, 1);
        EXPECT_EQ(bracket.ScoreCard.OpponentTotalScore, 3);
        EXPECT_EQ(bracket.GetPlayer(bob.publicId).Score, 3);
        EXPECT_EQ(phone.Caches().PlayerCache.TotalEarned(), 40u) << "the same earnings as on Ann's device";
    }
    Play({&ann});
    EXPECT_EQ(askedMethod, "createTournamentBotMatch");
    EXPECT_EQ(asked.teamb(0).botskill(), "tutorial") << "a bot that Ann can beat";
    for (const auto& card : asked.teamb(0).items()) EXPECT_EQ(card.level(), 0) << card.id();
    for (int i = 0; i < 3; ++i) Play({&ann});
    EXPECT_NE(asked.teamb(0).botskill(), "tutorial") << "the bots get better with each win";
    EXPECT_EQ(ann.CodeOf("metagame.eventsHandler.findTournamentMatch"), "TEN-409") << "no matches left in this round";
    EXPECT_EQ(ann.CodeOf("metagame.eventsHandler.findTournamentMatch", {{"burnWorstMatch", true}}), "TEN-409")
        << "Ann can't pay for an extra match";

    Pass(72 * Hour);  // now it's Monday, and the final is still running
    EXPECT_EQ(StateOf(bob), PlayerTournamentState::Disqualified);
    EXPECT_EQ(StateOf(ann), PlayerTournamentState::Final);
    for (int i = 0; i < 7; ++i) Play({&ann});
    EXPECT_EQ(Get<std::string>(Claim(ann), "code"), "TEN-409") << "the final is still running";
    Pass(29 * Hour);
    EXPECT_EQ(StateOf(ann), PlayerTournamentState::Claim);
    Pass(7 * 24 * Hour);  // Ann comes back a week later and can still claim her prize
    {
        Device phone(ann, Now());
        const auto& cache = phone.Caches().TournamentCache;
        const auto& own = *cache.SignedTournament();
        EXPECT_EQ(own.State(), PlayerTournamentState::Claim);
        EXPECT_NE(cache.NextTournament()->Id, own.Id());
        const int32_t prize = own.League->GetReward(own.LastBracket()->PlayerEntry().Rank).SoftCurrency;
        EXPECT_GT(prize, 0);
        EXPECT_EQ(Get<int32_t>(Get<object>(Client::Payload(Claim(ann)), "reward"), "softCurrency"), prize);
    }
    EXPECT_EQ(Get<std::string>(Claim(ann), "code"), "TEN-404") << "a prize can be claimed only once";
    EXPECT_EQ(Get<std::string>(Claim(bob), "code"), "TEN-404");
    EXPECT_FALSE(Device(ann, Now()).Caches().TournamentCache.HasSignedTournament());
}

// Players who only come back in the week after the final must see that they had qualified for it.
TEST_F(TournamentTest, FinalistSeesTheResultOfAMissedFinal) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    Promote();
    Pass(25 * Hour);  // now it's Friday
    SignUp(ann);
    for (int i = 0; i < 5; ++i) Play({&ann});
    Pass(7 * 24 * Hour);
    ASSERT_TRUE(Device(ann, Now()).Caches().TournamentCache.HasSignedTournament());
    EXPECT_EQ(StateOf(ann), PlayerTournamentState::Claim);
    EXPECT_EQ(Get<int32_t>(Get<object>(Client::Payload(Claim(ann)), "reward"), "softCurrency"), 0);
    Pass(1 * Hour);
    SignUp(ann);  // for the next tournament
    EXPECT_EQ(StateOf(ann), PlayerTournamentState::Qualify);
}

// In a tournament, the bots get better with each win, and easier with each defeat. The first round doesn't count in the
// second one, because some players only sign up then.
TEST_F(TournamentTest, BotsDependOnTheResultsOfThePlayer) {
    Pass(-19 * Hour);  // now it's Wednesday, and the first round is running
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    for (Client* player : {&ann, &bob}) player->Create();
    Promote();
    UpdatePlayers("trophies = 200");
    for (Client* player : {&ann, &bob}) SignUp(*player);
    Play({&ann, &bob});
    patience = std::chrono::milliseconds(50);  // all other matches are against bots
    Restart();
    for (Client* player : {&ann, &bob}) player->ComeBack();
    FindMatch({&bob});
    EXPECT_GT(asked.teamb(0).trophies(), 150) << "as many as the arena requires, or a few less";
    for (int i = 0; i < 3; ++i) Play({&ann});
    UpdatePlayers("trophies = 600");
    Play({&ann});
    EXPECT_EQ(asked.teamb(0).botskill(), "medium") << "as for a player with 1,000 trophies";
    UpdatePlayers("trophies = 200");
    Pass(24 * Hour);
    EXPECT_EQ(StateOf(ann), PlayerTournamentState::Qualify);
    Play({&ann});
    EXPECT_EQ(asked.teamb(0).botskill(), "tutorial");
    for (int i = 0; i < 4; ++i) Play({&ann});
    Pass(72 * Hour);
    EXPECT_EQ(StateOf(ann), PlayerTournamentState::Final);
    Play({&ann});
    EXPECT_NE(asked.teamb(0).botskill(), "tutorial") << "the second round counts in the final";
    EXPECT_EQ(asked.teamb(0).items(0).level(), 0);
    UpdatePlayers("trophies = 2500");
    Play({&ann});
    EXPECT_EQ(asked.teamb(0).items(0).level(), 1) << "six wins are worth 600 trophies";
}

// In a tournament, the matchmaker must not let the same two players meet twice in a round. Otherwise, a player could
// win every match against a friend who loses on purpose.
TEST_F(TournamentTest, SamePlayersMeetOnlyOncePerRound) {
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort()), cid(backend->ConnectorPort());
    for (Client* player : {&ann, &bob, &cid}) player->Create();
    Promote();
    Pass(24 * Hour);
    for (Client* player : {&ann, &bob, &cid}) SignUp(*player);
    Play({&ann, &bob});
    for (Client* player : {&ann, &bob}) player->Ask("metagame.eventsHandler.findTournamentMatch");
    FindMatch({&cid});
    EXPECT_EQ(asked.teama(0).publicid(), ann.publicId);
    EXPECT_EQ(bob.CodeOf("metagame.matchmakingHandler.cancelMatchmaking"), "TEN-200")
        << "Bob is still waiting for an opponent";
}

TEST_F(TournamentTest, MatchWonWithAnUnownedRacketStringDoesNotCount) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    Promote();
    Pass(24 * Hour);
    SignUp(ann);
    const int64_t before = ann.Coins();
    FindMatch({&ann});
    protos::MatchEndedArg report = Report(asked);
    report.mutable_winnerteam(0)->add_items()->set_id("string-thunder");
    game->Call<protos::MatchEndedResponse>("backend", "metagame.eventsRemote.tournamentMatchEnded", report);
    EXPECT_EQ(ann.Coins(), before);
    EXPECT_EQ(Device(ann, Now()).Caches().TournamentCache.SignedTournament()->LastBracket()->PlayerEntry().TotalMatches,
              0);
}

// Players can open the profile of everyone in the ranking. Some of these opponents are bots, which need profiles, too.
TEST_F(TournamentTest, BotsHaveProfilesAndScoreCards) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    Promote();
    Pass(24 * Hour);
    SignUp(ann);
    Pass(35 * Hour);
    Device phone(ann, Now());
    const auto& players = phone.Caches().TournamentCache.SignedTournament()->LastBracket()->Players;
    const auto& best = players.front();
    EXPECT_GT(best.Score, 0);
    EXPECT_EQ(players.back().Score, 0) << "some rivals never play";
    const object profile = ann.Ask("metagame.playerHandler.getPublicProfile", {{"playerPublicId", best.Id}});
    EXPECT_EQ(Get<std::string>(profile, "name"), best.Name);
    const std::string character = ConfigFiles(assetsFolder).Today()->botPeople.CharacterOf(best.Name);
    EXPECT_TRUE(Get<object>(Get<object>(profile, "inventory"), "items").contains(character))
        << "the same as in matches";
    const std::string nobody = best.Id.substr(0, best.Id.size() - 2) + "zz";
    EXPECT_EQ(ann.CodeOf("metagame.playerHandler.getPublicProfile", {{"playerPublicId", nobody}}), "TEN-404");
    const object card =
        ann.Ask("metagame.eventsHandler.getTournamentScoreCard", {{"tournamentID", Id}, {"playerPublicID", best.Id}});
    // All points are from the second round, because the first one was over before Ann signed up.
    const auto& rounds = card.at("scoresByRound").as_array();
    ASSERT_EQ(rounds.size(), 2u);
    int32_t points = 0;
    for (const auto& match : rounds[1].at("scoreByMatch").as_array()) points += match.at(0).to_number<int32_t>();
    EXPECT_EQ(points, best.Score);
}

// The match server has restarted during a match for which the player had paid their last coins.
TEST_F(TournamentTest, PlayerOfALostMatchCanPayForTheNextOne) {
    ReportRoom();
    Client ann(backend->ConnectorPort());
    ann.Create();
    Promote();
    Pass(24 * Hour);
    SignUp(ann);
    UpdatePlayers("softCurrency = 50");
    FindMatch({&ann});
    const std::string lost = asked.matchid();
    Pass(std::chrono::minutes(1));
    FindMatch({&ann});
    EXPECT_NE(asked.matchid(), lost);
    EXPECT_EQ(ann.Coins(), 0);
}

// The operator replaces a league during a tournament. Players of the old league must still be able to play, and to see
// the profiles of their opponents. The new league starts with the next tournament.
TEST_F(TournamentTest, TournamentContinuesInARemovedLeague) {
    ReportRoom();
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    for (Client* client : {&ann, &bob}) client->Create();
    Promote();
    Pass(24 * Hour);
    SignUp(ann);
    const Assets assets;
    assets.Edit("Events", "\"beginner\": {\"type\": \"beginner\"", "\"novice\": {\"type\": \"novice\"");
    assets.Edit("Tournament", "\"type\": \"beginner\"", "\"type\": \"novice\"");
    assetsFolder = assets.folder.path;
    Restart();
    for (Client* client : {&ann, &bob}) client->ComeBack();
    EXPECT_EQ(bob.CodeOf("metagame.eventsHandler.tournamentSignUp", {{"league", "novice"}}), "TEN-404");
    Play({&ann});
    const std::string rival =
        Device(ann, Now()).Caches().TournamentCache.SignedTournament()->LastBracket()->Players.back().Id;
    const object profile = ann.Ask("metagame.playerHandler.getPublicProfile", {{"playerPublicId", rival}});
    EXPECT_GE(Get<int32_t>(profile, "trophies"), 0);
    for (const auto& [id, item] : Get<object>(Get<object>(profile, "inventory"), "items"))
        EXPECT_GE(Get<int32_t>(item.as_object(), "level"), 0) << id;
    const object report = {{"type", "player"}, {"content", "He is too good."}, {"targetPublicId", rival}};
    EXPECT_EQ(ann.CodeOf("metagame.reportHandler.saveReport", report), "TEN-200");
}

// An update moves the tournament to other days while it's running. Its players must be able to finish it, although the
// next tournament is already open.
TEST_F(TournamentTest, PlayerCanFinishATournamentWhoseDatesHaveChanged) {
    const Assets former;
    for (const auto& [now, before] :
         {std::pair("cup@monday+2d", "cup@monday"), std::pair("monday+9d", "monday+7d"), std::pair("+56h", "+12h"),
          std::pair("+80h", "+36h"), std::pair("+81h", "+37h"), std::pair("+82h", "+48h"), std::pair("+142h", "+94h"),
          std::pair("+143h", "+95h"), std::pair("+144h", "+108h"), std::pair("+204h", "+156h"),
          std::pair("+205h", "+157h")})
        former.Edit("Tournament", now, before);
    assetsFolder = former.folder.path;
    Restart();
    ReportRoom();
    Client ann(backend->ConnectorPort());
    ann.Create();
    Promote();
    SignUp(ann);
    for (int i = 0; i < 5; ++i) Play({&ann});
    const int64_t coins = ann.Coins();

    assetsFolder = Platform::AssetsFolder();
    Restart();
    ann.ComeBack();
    Pass(4 * Hour);
    EXPECT_EQ(StateOf(ann), PlayerTournamentState::Qualify);
    EXPECT_EQ(ann.CodeOf("metagame.eventsHandler.tournamentSignUp", {{"league", "beginner"}}), "TEN-409");
    EXPECT_EQ(ann.Coins(), coins) << "the player would pay for a second tournament, and lose the first one";
    Pass(30 * Hour);
    EXPECT_EQ(StateOf(ann), PlayerTournamentState::Final);
    for (int i = 0; i < 7; ++i) Play({&ann});
    Pass(48 * Hour);
    const object claim = {{"tournamentId", "weekly-cup-2026-12-21"}};
    const object reward = Get<object>(ann.Ask("metagame.eventsHandler.claimTournamentReward", claim), "reward");
    EXPECT_GT(Get<int32_t>(reward, "softCurrency"), 0);
    Pass(64 * Hour);
    EXPECT_EQ(ann.CodeOf("metagame.eventsHandler.tournamentSignUp", {{"league", "beginner"}}), "TEN-200")
        << "the player can join the next tournament";
}

// The operator repeats a tournament with new dates, but keeps its id. Its former dates still apply, so nobody could
// play.
TEST_F(TournamentTest, RepeatedTournamentIsHiddenUntilItGetsANewId) {
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    for (Client* client : {&ann, &bob}) client->Create();
    Promote();
    Pass(24 * Hour);
    SignUp(ann);
    EXPECT_TRUE(Device(bob, Now()).Caches().TournamentCache.NextTournament());
    RunScript(folder.path, R"(UPDATE tournaments SET content = replace(content, '"2026-', '"2025-'))");
    Restart();
    for (Client* client : {&ann, &bob}) {
        client->ComeBack();
        EXPECT_FALSE(Device(*client, Now()).Caches().TournamentCache.NextTournament());
    }
    const int64_t coins = bob.Coins();
    EXPECT_EQ(bob.CodeOf("metagame.eventsHandler.tournamentSignUp", {{"league", "beginner"}}), "TEN-409");
    EXPECT_EQ(bob.Coins(), coins) << "the player would pay, and get no match";
}

TEST_F(BackendTest, BullseyeScoresAreRewardedWithPrizes) {
    ReportRoom();
    Client ann(backend->ConnectorPort());
    ann.Create();
    EXPECT_EQ(ann.CodeOf("metagame.eventsHandler.activateBullseye"), "TEN-409") << "the event hasn't opened yet";
    Pass(48 * Hour);
    EXPECT_EQ(ann.CodeOf("metagame.eventsHandler.bullseyePlay", {{"gameMode", 0}}), "TEN-409")
        << "the player hasn't joined the event";
    ann.Ask("metagame.eventsHandler.activateBullseye");
    ann.Ask("metagame.eventsHandler.bullseyePlay", {{"gameMode", 0}});
    EXPECT_EQ(Get<std::string>(ann.Read(), "route"), "metagame.eventsHandler.bullseyeMatchFound");
    protos::BullseyeMatchEndedArg report;
    report.set_playerid(asked.teama(0).privateid());
    report.set_matchid(asked.matchid());
    report.set_score(300);
    for (int i = 0; i < 2; ++i) {
        const auto result =
            game->Call<protos::BullseyeMatchEndedResult>("backend", "metagame.eventsRemote.bullseyeMatchEnded", report);
        EXPECT_EQ(result.rewardindex(), 1);
    }
    for (int i = 0; i < 3; ++i) {
        const object news = ann.ReadUntil("bullseye.dataupdate");
        EXPECT_EQ(Get<int32_t>(Get<object>(news, "bullseyeupdate"), "ticketsFree"), 2);
    }
    const auto claim = [&](int32_t index) {
        return ann.CodeOf("metagame.eventsHandler.bullseyeClaimReward", {{"gameMode", 0}, {"rewardIndex", index}});
    };
    EXPECT_EQ(claim(1), "TEN-200");
    EXPECT_EQ(claim(1), "TEN-427");
    EXPECT_EQ(claim(2), "TEN-409");
    EXPECT_EQ(claim(-1), "TEN-409");
    Device phone(ann, Now());
    const auto event = *phone.Caches().BullseyeCache.CurrentBullseye();
    EXPECT_EQ(event.TicketsFree, 2);
    EXPECT_EQ(event.MatchCount, 1) << "a repeated report counts only once";
    const auto rewards = phone.Caches().BullseyeCache.GameModes().at(0).Rewards;
    EXPECT_EQ(rewards[0].State + rewards[1].State + rewards[2].State, "unlockedclaimlocked");

    // Each prize can be won only once, so the next game wins a different one.
    ann.Ask("metagame.eventsHandler.bullseyePlay", {{"gameMode", 0}});
    while (Get<std::string>(ann.Read(), "route") != "metagame.eventsHandler.bullseyeMatchFound") {
    }
    report.set_matchid(asked.matchid());
    const auto result =
        game->Call<protos::BullseyeMatchEndedResult>("backend", "metagame.eventsRemote.bullseyeMatchEnded", report);
    EXPECT_EQ(result.rewardindex(), 0);
    Pass(85 * Hour);
    EXPECT_EQ(claim(0), "TEN-200") << "a prize can be claimed just after the event";
    EXPECT_EQ(claim(0), "TEN-427");
}

TEST(BullseyePrizeTest, ContainsAllPromisedCardsInEveryArena) {
    const ConfigFiles files(Platform::AssetsFolder());
    const auto today = files.Today();
    for (const int32_t trophies : {0, 200, 3000}) {
        for (const auto& reward : today->bullseye.modes.at(0).Rewards) {
            Player player;
            player.maxTrophies = trophies;
            int32_t promised = 0, received = 0;
            for (const auto& [rarity, count] : reward.Items) promised += count;
            for (const auto& [id, count] : reward.FixedItems) promised += count;
            const object prize = Grant(player, Prize::Of(reward), *today);
            for (const auto& item : prize.at("items").as_array())
                received += Get<int32_t>(item.as_object(), "quantity");
            EXPECT_EQ(received, promised) << trophies << " trophies, " << reward.Score << " points";
        }
    }
}

TEST_F(BackendTest, CancelledBullseyeGameReturnsItsTicket) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    Pass(48 * Hour);
    ann.Ask("metagame.eventsHandler.activateBullseye");
    for (int i = 0; i < 2; ++i) ann.Ask("metagame.gemStoreHandler.buyPack", {{"itemID", "ticket"}});
    const auto tickets = [&] {
        const auto event = *Device(ann, Now()).Caches().BullseyeCache.CurrentBullseye();
        return std::to_string(event.TicketsFree) + "+" + std::to_string(event.Tickets);
    };
    const auto play = [&] {
        FreeAllSlots();
        ann.Ask("metagame.eventsHandler.bullseyePlay", {{"gameMode", 0}});
        while (Get<std::string>(ann.Read(), "route") != "metagame.eventsHandler.bullseyeMatchFound") {
        }
    };
    const auto end = [&](int32_t score = 0) {
        protos::BullseyeMatchEndedArg report;
        report.set_matchid(asked.matchid());
        report.set_score(score);
        game->Call<protos::BullseyeMatchEndedResult>("backend", "metagame.eventsRemote.bullseyeMatchEnded", report);
    };
    play();
    EXPECT_EQ(tickets(), "2+2");
    CancelMatch();
    const object news = ann.ReadUntil("bullseye.dataupdate");
    EXPECT_EQ(Get<int32_t>(Get<object>(news, "bullseyeupdate"), "ticketsFree"), 3);
    EXPECT_EQ(tickets(), "3+2");
    end();
    EXPECT_EQ(tickets(), "2+2") << "the game was played after all";
    for (int i = 0; i < 2; ++i) {
        play();
        end();
    }
    play();
    EXPECT_EQ(tickets(), "0+1");
    CancelMatch();
    EXPECT_EQ(tickets(), "0+2") << "a bought ticket is returned as a bought one";

    // A game that ends when the event is already over must not count. Otherwise, its score would unlock prizes of the
    // next event.
    Pass(std::chrono::hours(83));
    play();
    EXPECT_EQ(tickets(), "0+1");
    Pass(std::chrono::hours(2));
    end(700);
    EXPECT_EQ(tickets(), "3+2") << "the event was over when the game ended";
    EXPECT_EQ(Device(ann, Now()).Caches().BullseyeCache.CurrentBullseye()->Highscore, 0);
}

// While the server's disk is full, no match can be saved. The player must be told, and can play as soon as there is
// space again, even with their last ticket.
TEST_F(BackendTest, PlayerIsToldIfTheMatchCannotBeSaved) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    Pass(48 * Hour);
    ann.Ask("metagame.eventsHandler.activateBullseye");
    RunScript(folder.path, "UPDATE notes SET content = json_set(content, '$.ticketsFree', 0) WHERE topic = 'bullseye'");
    UpdatePlayers("bullseyeTickets = 1");
    const auto play = [&] {
        FreeAllSlots();
        ann.Ask("metagame.eventsHandler.bullseyePlay", {{"gameMode", 0}});
        return Get<std::string>(ann.ReadUntil("metagame.eventsHandler.bullseyeMatchFound"), "code");
    };
    // The back-end saves a match before it asks the match server, and the invitation afterwards. The last case also
    // prevents it from cancelling the match.
    using Changes = std::vector<std::string>;
    for (const Changes& impossible :
         {Changes{"INSERT ON matches"}, {"INSERT ON answers"}, {"INSERT ON answers", "UPDATE ON matches"}}) {
        for (const std::string& change : impossible) {
            RunScript(folder.path, "CREATE TRIGGER \"" + change + "\" BEFORE " + change +
                                       " BEGIN SELECT RAISE(ABORT, 'the disk is full'); END");
        }
        EXPECT_EQ(play(), "TEN-500") << impossible.back();
        for (const std::string& change : impossible) RunScript(folder.path, "DROP TRIGGER \"" + change + "\"");
        EXPECT_EQ(play(), "TEN-200") << impossible.back();
        CancelMatch();
    }
}

// Clients claim the prize when they show the result. If the player has closed the game before, nobody claims it, so the
// player gets it at the next login.
TEST_F(BackendTest, EachBullseyeGameWinsOnePrizeEvenIfThePlayerLeaves) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    Pass(48 * Hour);
    ann.Ask("metagame.eventsHandler.activateBullseye");
    const auto play = [&](int32_t score) {
        FreeAllSlots();
        ann.Ask("metagame.eventsHandler.bullseyePlay", {{"gameMode", 0}});
        ann.ReadUntil("metagame.eventsHandler.bullseyeMatchFound");
        protos::BullseyeMatchEndedArg report;
        report.set_matchid(asked.matchid());
        report.set_score(score);
        game->Call<protos::BullseyeMatchEndedResult>("backend", "metagame.eventsRemote.bullseyeMatchEnded", report);
    };
    const auto claim = [&](int32_t index) {
        return ann.CodeOf("metagame.eventsHandler.bullseyeClaimReward", {{"gameMode", 0}, {"rewardIndex", index}});
    };
    play(300);
    EXPECT_EQ(claim(0), "TEN-409") << "the score is enough for two prizes, but a game wins only one";
    EXPECT_EQ(claim(1), "TEN-200");
    const int64_t before = ann.Coins();
    play(300);
    play(360);
    ann.ComeBack();
    for (int login = 0; login < 2; ++login) {
        EXPECT_EQ(Device(ann, Now()).Caches().PlayerCache.SoftCurrency(), before + 50);
        EXPECT_EQ(claim(0) + claim(2), "TEN-427TEN-427");
    }
}

// Older versions of the back-end don't store which prizes a player has won.
TEST_F(BackendTest, BullseyePrizeOfAnOlderVersionIsNotLost) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    Pass(48 * Hour);
    ann.Ask("metagame.eventsHandler.activateBullseye");
    const auto prizesAfter = [&](int32_t highscore, const std::string& claimed) {
        RunScript(folder.path, "UPDATE notes SET content = json_remove(json_set(content, '$.highscore', " +
                                   std::to_string(highscore) + ", '$.claimed', json('" + claimed +
                                   "')), '$.won') WHERE topic = 'bullseye'");
        const int64_t before = ann.Coins();
        ann.ComeBack();
        return Device(ann, Now()).Caches().PlayerCache.SoftCurrency() - before;
    };
    EXPECT_EQ(prizesAfter(90, "[]"), 0);
    EXPECT_EQ(prizesAfter(300, "[200]"), 0) << "it isn't certain that a game has won the smaller prize";
    EXPECT_EQ(prizesAfter(300, "[100]"), 100);
}

}  // namespace
}  // namespace Backend
