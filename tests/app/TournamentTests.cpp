#include "backend/storage/Script.h"
#include "court/match/replays/ReplayRequests.h"
#include "metagame/caches/CacheCollection.h"
#include "screens/events/UIEventsViewController.h"
#include "screens/events/tournaments/UITournamentDeckSelectionViewController.h"
#include "screens/events/tournaments/UITournamentNoticeViewController.h"
#include "screens/events/tournaments/UITournamentRewardViewController.h"
#include "screens/events/tournaments/UITournamentRoundEndViewController.h"
#include "screens/events/tournaments/UITournamentScorecardView.h"
#include "screens/events/tournaments/UITournamentSignUpViewController.h"
#include "screens/events/tournaments/UITournamentTryAgainViewController.h"
#include "screens/events/tournaments/UITournamentViewController.h"
#include "screens/people/friends/UIFriendInviteNotificationView.h"
#include "screens/people/profile/UIProfileHubViewController.h"
#include "screens/shop/wallet/UIBuyCoinsPopUpViewController.h"
#include "tests/app/ServedGameTest.h"
#include "tests/app/WordsFinger.h"

namespace App {
namespace {

using namespace Marrowvale;
using namespace std::chrono_literals;

// Tests the weekly tournament. The tests control the date.
class TournamentTest : public ServedGameTest {
protected:
    explicit TournamentTest(std::chrono::milliseconds patience = 0ms)
        : ServedGameTest({.patience = patience, .clock = [] { return DeviceUtcNow() + lead.load(); }}) {
        isAwaited = [](UIMainHubTrigger news) {
            using enum UIMainHubTrigger;
            return news == TournamentEvent || news == TournamentTransition;
        };
    }

    // Sets the date of the servers. The game uses the new date after its next restart.
    static void GoTo(std::chrono::weekday day, std::chrono::hours hour, int weeksAhead = 0) {
        using namespace std::chrono;
        static const auto today = floor<days>(DeviceUtcNow());
        static const auto monday = today - (weekday(today) - Monday);
        lead = duration_cast<TimeSpan>(monday + weeks(weeksAhead) + (day - Monday) + hour - DeviceUtcNow());
    }
    // Changes the back-end's data with SQL. Change a round's points before moving the date past its end, because the
    // back-end evaluates the round within a second.
    void Change(const std::string& sql) { Backend::RunScript(engine.application.dataPath / "servers", sql); }
    void ComeBack() {
        isLoading = true;
        Restart(true);
        ASSERT_TRUE(PassUntil([&] { return game->Initializer()->Screens() && Sees("MainHubView"); }, 60)) << See();
        ASSERT_TRUE(PassUntilLoaded());
        Pass(1);
    }
    // Restarts the game, and waits until it shows that the player has won the final.
    void ComeBackAsChampion() {
        ASSERT_NO_FATAL_FAILURE(ComeBack());
        if (!Sees("CHAMPION!")) Tap("Events");
        ASSERT_TRUE(PassUntilSeen("CHAMPION!", 10));
        Pass(2);
    }
    void SignUpWith(const std::string& purse, std::chrono::weekday day = std::chrono::Friday) {
        GoTo(day, 13h);
        Enter(*this);
        ASSERT_TRUE(PassUntilInHub());
        Change("UPDATE players SET trophies = 250, maxTrophies = 250, tours = '{\"Tour1\": {}, \"Tour2\": {}}', " +
               purse);
        ASSERT_NO_FATAL_FAILURE(ComeBack());
        ASSERT_TRUE(PassUntilSeen("Join now!", 10)) << "the hub must announce the tournament once a day";
        Pass(1);
        Look("tournament-0-popup");
        Touch(*The<UITournamentNoticeView>().close);
        Pass(1);
        Tap("Events");
        ASSERT_TRUE(PassUntilSeen("[JOIN", 10));
        Pass(1);
        Look("tournament-1-events");
        Touch(*All<UIEventsView>().front()->tournamentCard);
        ASSERT_TRUE(PassUntilSeen("Bronze final", 10));
        Pass(1);
        Look("tournament-2-sign-up");
        Tap("Silver");
        ASSERT_TRUE(PassUntilSeen("Silver final", 3)) << "the tab must show the prizes of the other league";
        Tap("Wood & Bronze");
        ASSERT_TRUE(PassUntilSeen("Bronze final", 3));
        Touch(*All<UITournamentSignUpView>().front()->signUp);
    }
    static constexpr const char* Best = "UPDATE tournamentEntries SET points = 90, balance = 80";
    static constexpr const char* BestWithOneMatch =
        "UPDATE tournamentEntries SET points = 90, balance = 80, scores = '[[7, 1]]' WHERE isSettled = 0";
    static constexpr const char* BestFinal =
        "UPDATE tournamentEntries SET points = 90, balance = 80, scores = '[[7, 1]]' WHERE round = 2";
    template <class View>
    View& The() {
        return *All<View>().front();
    }
    const Metagame::TournamentCache& Cache() { return game->Initializer()->Caches()->TournamentCache; }
    int64_t Coins() { return game->Initializer()->Caches()->PlayerCache.SoftCurrency(); }

private:
    static inline std::atomic<TimeSpan> lead{};
};

TEST_F(TournamentTest, PlayerCanWinTheTournamentAndItsPrize) {
    ASSERT_NO_FATAL_FAILURE(SignUpWith("softCurrency = 9000"));
    ASSERT_TRUE(PassUntilSeen("Match 1 of 5", 10));
    EXPECT_TRUE(Sees("[Ranking so far]")) << "most opponents play later in the round";
    Pass(1);
    Look("tournament-3-bracket");
    WordsFinger(*this).TryOnAllSizes("the bracket");
    EXPECT_EQ(Coins(), 8950);

    // The player looks at their own teams, and then at an opponent's scorecard.
    Touch(*The<UITournamentView>().deck);
    ASSERT_TRUE(PassUntilSeen("Edit teams", 5));
    Pass(1);
    Look("tournament-3-teams");
    Touch(*All<UITournamentCharacterDeckCard>().at(1)->Object().Get<Platform::Button>());
    EXPECT_EQ(game->Initializer()->Caches()->PlayerInventoryCache.ActiveDeckId(), 1);
    Touch(*All<UITournamentCharacterDeckCard>().at(0)->Object().Get<Platform::Button>());
    Touch(*The<UITournamentDeckSelectionView>().close);
    Pass(1);
    All<UITournamentRankingViewCell>().front()->visual->Object().Get<Platform::Button>()->onClick();
    ASSERT_TRUE(PassUntil([&] { return !All<UITournamentScorecardView>().empty(); }, 10)) << See();
    Pass(1);
    Look("tournament-3-rival");
    Touch(*The<UIProfileHubView>().page.at(1));
    ASSERT_TRUE(PassUntilSeen("Win rate", 10)) << "the second page must show the opponent's profile";
    Pass(1);
    Look("tournament-3-rival-profile");
    Touch(*The<UIProfileHubView>().close);
    Pass(1);

    Touch(*The<UITournamentView>().play);
    ASSERT_TRUE(PassUntilSeen("1/5", 60)) << "the search must show the number of the match";
    Look("tournament-4-matchmaking");
    ASSERT_TRUE(PassUntilMatchHasEnded());
    Tap("continueButton");
    ASSERT_TRUE(PassUntilSeen("Match 2 of 5", 60)) << "the player must return to the bracket";
    ASSERT_TRUE(PassUntilLoaded());
    Pass(0.7);
    Look("tournament-5-climbs");
    Pass(2);
    Look("tournament-6-climbed");

    // The player gets the best result and stays on the bracket screen. When the round ends, its result must open
    // automatically.
    Change(Best);
    GoTo(std::chrono::Monday, 13h, 1);
    ASSERT_TRUE(PassUntilSeen("QUALIFIED!", 240));
    Pass(2);
    Look("tournament-7-qualified");
    WordsFinger(*this).TryOnAllSizes("the way to the final");
    Touch(*The<UITournamentRoundEndView>().next);
    ASSERT_TRUE(PassUntilSeen("Bullseye", 10));
    ASSERT_NO_FATAL_FAILURE(ComeBack());
    Tap("Events");
    ASSERT_TRUE(PassUntilSeen("Bullseye", 10));
    Pass(1);
    Touch(*The<UIEventsView>().tournamentCard);
    ASSERT_TRUE(PassUntilSeen("Match 1 of 7", 10));
    Pass(1);
    Look("tournament-8-final");

    Change(BestFinal);
    GoTo(std::chrono::Tuesday, 14h, 1);
    ASSERT_NO_FATAL_FAILURE(ComeBackAsChampion());
    Look("tournament-9-champion");
    WordsFinger(*this).TryOnAllSizes("the final's result");
    All<UITournamentRankingViewCell>().front()->visual->Object().Get<Platform::Button>()->onClick();
    ASSERT_TRUE(PassUntil([&] { return !All<UITournamentScorecardView>().empty(); }, 10)) << See();
    Pass(1);
    Look("tournament-9-card");
    EXPECT_FALSE(All<UITournamentScorecardView>().back()->disqualifiedTag->IsActive())
        << "nobody can be eliminated in the final";
    Touch(*The<UIProfileHubView>().close);
    Pass(1);
    const int64_t coins = Coins();
    Touch(*The<UITournamentRoundEndView>().next);
    ASSERT_TRUE(PassUntilSeen("[CLAIM]", 10));
    Pass(1);
    Look("tournament-10-prize");
    WordsFinger(*this).TryOnAllSizes("the prize");
    Touch(*The<UITournamentRewardView>().claim);
    ASSERT_TRUE(PassUntil([&] { return Coins() > coins; }, 10));
    Pass(0.7);
    Look("tournament-11-claims");
    // The screen with the prize must close even if the animation of the coins is interrupted.
    game->Initializer()->Caches()->PlayerCache.ClearReservedHardCurrency();
    Touch(*The<UITournamentRewardView>().claim);
    ASSERT_TRUE(PassUntil([&] { return !Sees("TournamentRewardView"); }, 10)) << See();
    EXPECT_EQ(Coins(), coins + 3000);
    EXPECT_FALSE(Cache().HasPendingTransition());

    // The player claims the prize, but has already claimed it on another device. The screen must close without
    // crediting the prize again. The second time, the tournament has also disappeared from the events in the meantime.
    for (const bool isGone : {false, true}) {
        SCOPED_TRACE(isGone);
        Change("UPDATE tournamentEntries SET isClaimed = 0");
        ASSERT_NO_FATAL_FAILURE(ComeBackAsChampion());
        Touch(*The<UITournamentRoundEndView>().next);
        ASSERT_TRUE(PassUntilSeen("[CLAIM]", 10));
        Pass(1);
        Change("UPDATE tournamentEntries SET isClaimed = 1");
        if (isGone) {
            GoTo(std::chrono::Wednesday, 2h, 1);
            BreakLine();
            ASSERT_TRUE(PassUntil([&] { return !Cache().HasSignedTournament(); }, 30));
            ASSERT_TRUE(PassUntilLoaded());
        }
        Touch(*The<UITournamentRewardView>().claim);
        ASSERT_TRUE(PassUntil([&] { return !Sees("TournamentRewardView"); }, 10)) << See();
        ASSERT_TRUE(PassUntilLoaded());
        EXPECT_EQ(Coins(), coins + 3000);
        EXPECT_FALSE(Cache().HasPendingTransition());
    }
    EXPECT_TRUE(Cache().ShouldShowTournamentTeaser()) << "the hub must announce the next tournament";
}

// There are two rounds before the final, and the player advances from the first one to the second.
TEST_F(TournamentTest, AdvancingPlayerIsToldOfTheNextRound) {
    ASSERT_NO_FATAL_FAILURE(SignUpWith("softCurrency = 9000", std::chrono::Wednesday));
    ASSERT_TRUE(PassUntilSeen("Match 1 of 5", 10));
    Change(BestWithOneMatch);
    GoTo(std::chrono::Thursday, 18h);
    ASSERT_NO_FATAL_FAILURE(ComeBack());
    ASSERT_TRUE(PassUntilSeen("TournamentRoundEndView", 10));
    Pass(2);
    Look("tournament-next-round");
    EXPECT_TRUE(Sees("1st of 50: on to the next round")) << See();
    WordsFinger(*this).TryOnAllSizes("the way to the next round");
    Touch(*The<UITournamentRoundEndView>().next);
    ASSERT_TRUE(PassUntilSeen("Bullseye", 10)) << "the button must lead to the page with the events";

    ASSERT_NO_FATAL_FAILURE(ComeBack());
    EXPECT_FALSE(Cache().HasPendingTransition()) << "the result must be shown only once";
    Change(BestWithOneMatch);
    GoTo(std::chrono::Sunday, 13h);
    ASSERT_NO_FATAL_FAILURE(ComeBack());
    EXPECT_TRUE(PassUntilSeen("you're in the final", 10));
}

TEST_F(TournamentTest, BracketShowsTheOpponentsNewPoints) {
    ASSERT_NO_FATAL_FAILURE(SignUpWith("softCurrency = 9000"));
    ASSERT_TRUE(PassUntilSeen("Match 1 of 5", 10));
    Pass(1);
    Touch(*The<UITournamentView>().back);
    Pass(1);
    const auto points = [this] {
        int32_t sum = 0;
        for (const auto& player : Cache().SignedTournament()->LastBracket()->Players) sum += player.Score;
        return sum;
    };
    const int32_t before = points();
    GoTo(std::chrono::Friday, 21h);
    Touch(*The<UIEventsView>().tournamentCard);
    EXPECT_TRUE(PassUntil([&] { return points() > before; }, 10)) << before;

    // The tournament ends while the player's computer is asleep.
    GoTo(std::chrono::Monday, 2h, 2);
    BreakLine();
    EXPECT_TRUE(PassUntil([this] { return !Sees("TournamentView"); }, 30)) << See();
}

// The player has too few coins for the entry fee and pays the rest with gems. Then the player plays no match, and is
// eliminated.
TEST_F(TournamentTest, PlayerWithoutMatchesIsEliminated) {
    ASSERT_NO_FATAL_FAILURE(SignUpWith("softCurrency = 40, hardCurrency = 500"));
    ASSERT_TRUE(PassUntilSeen("BuyCoinsPopUpView", 10));
    Pass(1);
    Touch(*The<UIBuyCoinsPopUpView>().priceButton);
    ASSERT_TRUE(PassUntilSeen("Match 1 of 5", 10));
    EXPECT_EQ(Coins(), 0);
    GoTo(std::chrono::Sunday, 13h);
    ASSERT_NO_FATAL_FAILURE(ComeBack());
    if (!Sees("Play your matches to advance")) Tap("Events");
    ASSERT_TRUE(PassUntilSeen("Play your matches to advance", 10));
    Pass(2);
    Look("tournament-out");
    WordsFinger(*this).TryOnAllSizes("the end before the final");
    Touch(*The<UITournamentRoundEndView>().next);
    Pass(1);
    EXPECT_FALSE(Cache().HasPendingTransition()) << "the result must be shown only once";
    EXPECT_FALSE(Sees("Win up to")) << "the player can't win a prize any more\n" << See();

    // The eliminated player opens the scorecard of an opponent who has reached the final.
    const std::string best = Cache().SignedTournament()->LastBracket()->Players.front().Id;
    Change("INSERT INTO tournamentEntries SELECT tournament, 2, '" + best +
           "', 'final', league, '[[7, 3]]', 7, 4, 0, 0, 0, 0 FROM tournamentEntries LIMIT 1");
    Hub().PresentViewController(game->Initializer()->Screens()->Create(TournamentProfileRequest{Hub(), best}));
    ASSERT_TRUE(PassUntil([&] { return !All<UITournamentScorecardView>().empty(); }, 10)) << See();
    Pass(1);
    Look("tournament-out-rival");
    const auto cards = All<UITournamentScorecardView>();
    ASSERT_EQ(cards.size(), 3u);
    EXPECT_FALSE(cards.back()->soonTag->IsActive()) << See();
}

// The player reaches the final, but then leaves the computer asleep until the next tournament has begun.
TEST_F(TournamentTest, FinalistWhoDidNotPlayIsToldLater) {
    ASSERT_NO_FATAL_FAILURE(SignUpWith("softCurrency = 9000"));
    ASSERT_TRUE(PassUntilSeen("Match 1 of 5", 10));
    Change(BestWithOneMatch);
    GoTo(std::chrono::Monday, 13h, 1);
    ASSERT_NO_FATAL_FAILURE(ComeBack());
    ASSERT_TRUE(PassUntilSeen("you're in the final", 10));
    Pass(2);
    Touch(*The<UITournamentRoundEndView>().next);
    ASSERT_TRUE(PassUntilSeen("Bullseye", 10));

    GoTo(std::chrono::Thursday, 13h, 1);
    BreakLine();
    ASSERT_TRUE(PassUntilSeen("You were in the final, but didn't play", 30));
    Pass(2);
    Look("tournament-missed");
    Touch(*The<UITournamentRoundEndView>().next);
    EXPECT_TRUE(PassUntilSeen("[JOIN]", 10)) << "the page must offer the next tournament";
    EXPECT_FALSE(Cache().HasPendingTransition()) << "the result must be shown only once";
}

// The player has played all five matches, and pays gems to play the worst one again.
TEST_F(TournamentTest, PlayerCanPayToReplayATournamentMatch) {
    ASSERT_NO_FATAL_FAILURE(SignUpWith("softCurrency = 9000, hardCurrency = 500"));
    ASSERT_TRUE(PassUntilSeen("Match 1 of 5", 10));
    Change("UPDATE tournamentEntries SET scores = '[[7, 2], [3, 7], [7, 5], [1, 7], [7, 0]]', points = 25");
    ASSERT_NO_FATAL_FAILURE(ComeBack());
    Tap("Events");
    Pass(1);
    Touch(*The<UIEventsView>().tournamentCard);
    ASSERT_TRUE(PassUntilSeen("PLAY AGAIN", 10));
    Pass(1);
    Touch(*The<UITournamentView>().play);
    ASSERT_TRUE(PassUntilSeen("5/5", 10));
    Pass(1);
    Look("tournament-try-again");
    WordsFinger(*this).TryOnAllSizes("another try");
    Touch(*The<UITournamentTryAgainView>().tryAgain);
    ASSERT_TRUE(PassUntilSeen("MatchView", 60));
}

// Tests a search for an opponent that never succeeds, because nobody else takes part and a bot joins only after an
// hour.
class LongTournamentSearchTest : public TournamentTest {
protected:
    LongTournamentSearchTest() : TournamentTest(1h) {}
};

TEST_F(LongTournamentSearchTest, SearchForAnOpponentEndsOnlyWhenThePlayerLeavesTheGame) {
    ASSERT_NO_FATAL_FAILURE(SignUpWith("softCurrency = 9000"));
    ASSERT_TRUE(PassUntilSeen("Match 1 of 5", 10));
    Pass(1);
    Touch(*The<UITournamentView>().play);
    ASSERT_TRUE(PassUntilSeen("MatchmakingView", 10));
    Metagame::BattleRequestInfo challenge;
    challenge.TeamA.Name = "Ann";
    challenge.TeamB.IsPlayer = true;
    Hub().Banners().ReceivedRequest(challenge);
    Pass(1);
    Touch(*The<UIFriendInviteNotificationView>().button);
    bool hasBegunAnew = false;
    game->Initializer()->Screens()->services.externalRequests.ReceiveReplayRequest("gone", "somebody",
                                                                                   [&] { hasBegunAnew = true; });
    ASSERT_TRUE(PassUntilSeen("cannot be shown", 10));
    EXPECT_TRUE(Sees("MatchmakingView") && !Sees("FriendsRankingView")) << See();
    EXPECT_FALSE(hasBegunAnew);

    engine.Pause(true);
    Pass(2);
    engine.Pause(false);
    ASSERT_TRUE(PassUntilSeen("Match 1 of 5", 10));
    EXPECT_FALSE(Sees("MatchmakingView"));
}

}  // namespace
}  // namespace App
