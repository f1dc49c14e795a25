#include "backend/storage/Script.h"
#include "server/tennis-protos/bullseye_match_ended.pb.h"
#include "server/tennis-protos/bullseye_match_ended_result.pb.h"
#include "tests/backend/Assets.h"
#include "tests/metagame/clients/ClientsTest.h"

namespace Metagame {
namespace {

constexpr std::chrono::hours Hour{1};

TEST_F(ClientsTest, PlayersCanTakePartInATournament) {
    PlayWithoutBots();
    Phone& ann = Open("ann");
    Phone& bob = Open("bob");
    Pass(25 * Hour);  // skips to Wednesday
    Promote();
    for (Phone* phone : {&ann, &bob}) {
        Restart(*phone);
        const TournamentLeagueInfo league = phone->Caches().TournamentCache.NextTournament()->Leagues.front();
        const auto events = phone->Clients().CreateEventsClient();
        Do([&](auto done) { events->SignUpToTournament(league, false, done); });
    }
    const auto tournament = [](Phone& phone) { return phone.Caches().TournamentCache.SignedTournament(); };
    EXPECT_EQ(tournament(ann)->State(), PlayerTournamentState::Qualify);

    int invited = 0;  // players who have been told about their match
    const auto found = [&](auto&&...) { ++invited; };
    const auto look = [&](Phone& phone) {
        auto seeker = phone.Clients().CreateTournamentMatchmakingClient();
        Do([&](auto done) {
            seeker->RequestMatch(*tournament(phone), *tournament(phone)->LastBracket(), found, done, {}, false, false);
        });
        return seeker;
    };
    {
        const auto lonely = look(bob);
        Do([&](auto done) { lonely->CancelMatch(done, {}); });
    }
    const auto annsSeeker = look(ann), bobsSeeker = look(bob);
    ASSERT_TRUE(PassUntil([&] { return invited == 2; }));
    EXPECT_EQ(askedMethod, "createTournamentMatch");
    EndMatch("metagame.eventsRemote.tournamentMatchEnded");

    const auto events = ann.Clients().CreateEventsClient();
    events->RefreshTournament();
    EXPECT_TRUE(PassUntil([&] { return tournament(ann)->LastBracket()->PlayerEntry().TotalMatches == 1; }));
    TournamentScoreCardInfo card;
    for (Phone* whose : {&ann, &bob}) {
        Do([&](auto done) {
            events->GetTournamentScoreCard(whose->Caches().PlayerCache.PublicId(), tournament(ann)->Id(),
                                           [&card, done](const TournamentScoreCardInfo& shown) {
                                               card = shown;
                                               done();
                                           });
        });
        EXPECT_EQ(card.Rounds.back().Scores.size(), 1u);
    }
}

// Operators can close events in the remote configuration, for example because of a bug.
TEST_F(ClientsTest, ClosedEventsDisappear) {
    const Backend::Assets assets;
    assetsFolder = assets.folder.path;
    BackendTest::Restart();
    Phone& ann = Open("ann");
    Pass(48 * Hour);  // skips to Thursday
    Promote();
    Restart(ann);
    const auto seen = [&] {
        const CacheCollection& caches = ann.Caches();
        return std::pair(caches.TournamentCache.NextTournament() != nullptr,
                         caches.BullseyeCache.CurrentBullseye().has_value());
    };
    EXPECT_EQ(seen(), std::pair(true, true));
    assets.Edit("RemoteConfigs", "\"DisableTaunt\"",
                "\"EnableTournaments\": false, \"EnableBullseye\": false, \"DisableTaunt\"");
    Pass(24 * Hour);
    const auto events = ann.Clients().CreateEventsClient();
    const auto join = [&](auto success, auto failure) { events->BullseyeActivate(success, failure); };
    EXPECT_EQ(Try(join), "TEN-409") << "the phone doesn't know yet that the event is closed";
    Restart(ann);
    EXPECT_EQ(seen(), std::pair(false, false));
    ann.Clients().CreateEventsClient()->RefreshEvents();
    Pass(0.2);
    EXPECT_EQ(seen(), std::pair(false, false));
}

TEST_F(ClientsTest, TournamentRewardIsPaidOnce) {
    ReportRoom();
    Phone& ann = Open("ann");
    Pass(50 * Hour);
    Promote();
    Restart(ann);
    const auto league = ann.Caches().TournamentCache.NextTournament()->Leagues.front();
    Do([&](auto done) { ann.Clients().CreateEventsClient()->SignUpToTournament(league, false, done); });
    for (const char* method : {"createTournamentBotMatch", "createTournamentBotMatch"}) {
        const auto tournament = ann.Caches().TournamentCache.SignedTournament();
        const auto seeker = ann.Clients().CreateTournamentMatchmakingClient();
        Do([&](auto done) {
            seeker->RequestMatch(*tournament, *tournament->LastBracket(), done, {}, {}, false, false);
        });
        EXPECT_EQ(askedMethod, method);
        EndMatch("metagame.eventsRemote.tournamentMatchEnded");
        // Raise the player's points, so that no rival has more and the player wins the bracket.
        Backend::RunScript(folder / "", "UPDATE tournamentEntries SET points = 90, balance = 80");
        Pass(61 * Hour);  // the first time, skips to the final; the second time, to the end of the final
        Restart(ann);
    }
    ASSERT_EQ(ann.Caches().TournamentCache.SignedTournament()->State(), PlayerTournamentState::Claim);
    const auto events = ann.Clients().CreateEventsClient();
    MetagamePrize prize;
    const auto claim = [&](auto success, auto failure) {
        const auto keep = [&prize, success](const MetagamePrize& won) {
            prize = won;
            success();
        };
        events->ClaimTournamentRewards(keep, failure);
        ann.Session().Services()->connection.ForceDisconnect();
    };
    EXPECT_EQ(Try(claim), "") << "the game must claim the prize again when the connection is back";
    EXPECT_EQ(prize.HardCurrency, 40);
    EXPECT_EQ(ann.Caches().PlayerCache.HardCurrency(), 100);
    ExpectSameAfterRestart(ann);
}

TEST_F(ClientsTest, BullseyeScoresUnlockRewards) {
    ReportRoom();
    Phone& ann = Open("ann");
    Pass(48 * Hour);
    Restart(ann);
    const auto events = ann.Clients().CreateEventsClient();
    const auto play = [&] {
        return Try([&](auto success, auto failure) { events->BullseyePlay(0, success, failure); });
    };
    EXPECT_EQ(play(), "TEN-409") << "the player hasn't joined the event";
    Do([&](auto done) { events->BullseyeActivate(done); });
    EXPECT_TRUE(ann.Caches().BullseyeCache.IsActive());
    EXPECT_EQ(play(), "");
    bool isAlive = false;
    Do([&](auto done) {
        events->BullseyeMatchStillAlive([&isAlive, done](bool found) {
            isAlive = found;
            done();
        });
    });
    EXPECT_TRUE(isAlive);
    protos::BullseyeMatchEndedArg report;
    report.set_playerid(asked.teama(0).privateid());
    report.set_matchid(asked.matchid());
    report.set_score(300);
    game->Call<protos::BullseyeMatchEndedResult>("backend", "metagame.eventsRemote.bullseyeMatchEnded", report);
    const auto rewards = [&] { return ann.Caches().BullseyeCache.GameModes().front().Rewards; };
    EXPECT_TRUE(PassUntil([&] { return rewards()[1].State == BullseyeRewards::StateUnlocked; }))
        << "the back-end must push the unlocked reward";
    Do([&](auto done) { events->BullseyeClaimReward(0, 1, done); });
    EXPECT_EQ(rewards()[1].State, BullseyeRewards::StateClaim);
    EXPECT_EQ(Try([&](auto success, auto failure) { events->BullseyeClaimReward(0, 1, success, failure); }), "TEN-427");
    ExpectSameAfterRestart(ann);
}

// If the back-end's disk is full, both the request and the match that it asks for fail. The player must see only one
// error message.
TEST_F(ClientsTest, BullseyeMatchThatCannotBeSavedFailsOnce) {
    ReportRoom();
    Phone& ann = Open("ann");
    Pass(48 * Hour);
    Restart(ann);
    const auto events = ann.Clients().CreateEventsClient();
    Do([&](auto done) { events->BullseyeActivate(done); });
    Backend::RunScript(folder / "",
                       "CREATE TRIGGER fullDisk BEFORE INSERT ON matches BEGIN "
                       "SELECT RAISE(ROLLBACK, 'the disk is full'); END");
    std::vector<std::string> failures;
    events->BullseyePlay(0, {}, [&](const std::string& code, const auto&) { failures.push_back(code); });
    bool isTold = false;
    const auto news = ann.Session().Services()->connection.Subscribe("metagame.eventsHandler.bullseyeMatchFound",
                                                                     [&](const auto&) { isTold = true; });
    EXPECT_TRUE(PassUntil([&] { return isTold; }));
    EXPECT_EQ(failures, std::vector<std::string>{"TEN-500"});
}

TEST_F(ClientsTest, PlayersAreRankedInLeaguesAndTours) {
    ReportRoom();
    Phone& ann = Open("ann");
    const auto matches = ann.Clients().CreateMatchmakingClient();
    Do([&](auto done) { matches->RequestMatch(done, {}, {}, "Tour1", false); });
    game->Call<protos::MatchEndedResponse>("backend", "metagame.matchmakingRemote.matchEnded", Report(asked));

    const auto leagues = ann.Clients().CreateMetagameLeaguesClient();
    const auto tours = ann.Clients().CreateTourRankClient();
    Do([&](auto done) { leagues->GetTopnLeague(done); });
    EXPECT_EQ(ann.Caches().LeagueCache.PlayerCurrentPosition(), 1);
    std::optional<LeaguePlayerEntry> own;
    Do([&](auto done) {
        tours->GetTourRank("Tour1", [&own, done](const auto&, const std::optional<LeaguePlayerEntry>& row) {
            own = row;
            done();
        });
    });
    ASSERT_TRUE(own);
    EXPECT_EQ(own->Rank, 1);
    EXPECT_EQ(Try([&](auto success, auto failure) { leagues->ChangeLeague(success, failure); }), "refused");

    // Ben takes the lead in the league.
    const std::string ben = Open("ben").Caches().PlayerCache.PublicId();
    Backend::RunScript(folder / ".",
                       "UPDATE seats SET earnings = 9999 WHERE kind = 'league' AND player = '" + ben + "'");
    Do([&](auto done) { leagues->GetTopnLeague(done); });
    EXPECT_EQ(ann.Caches().LeagueCache.PlayerCurrentPosition(), 2);

    Pass(7 * 24 * Hour);
    Restart(ann);
    EXPECT_TRUE(ann.Caches().LeagueCache.LeagueExpired());
    const auto later = ann.Clients().CreateMetagameLeaguesClient();
    Do([&](auto done) {
        later->ChangeLeague(done);
        ann.Session().Services()->connection.ForceDisconnect();
    });
    EXPECT_EQ(ann.Caches().LeagueCache.Type(), "rookie");
    EXPECT_EQ(ann.Caches().LeagueCache.PlayerCurrentPosition(), 1) << "the position must be the one in the new league";
    std::optional<MetagamePrize> prize;
    Do([&](auto done) {
        ann.Clients().CreateTourRankClient()->TourRankChange(
            [&prize, done](const auto&, const std::optional<MetagamePrize>& won) {
                prize = won;
                done();
            });
    });
    ASSERT_TRUE(prize);
    EXPECT_EQ(prize->HardCurrency, 25);
    ExpectSameAfterRestart(ann);
}

}  // namespace
}  // namespace Metagame
