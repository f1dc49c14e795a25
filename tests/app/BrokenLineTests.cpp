#include <cstdlib>
#include <fstream>
#include <thread>

#include "backend/storage/Script.h"
#include "court/hud/PlayerActions.h"
#include "metagame/clients/ClientFactory.h"
#include "net/transport/KcpTransport.h"
#include "screens/events/UIEventsViewController.h"
#include "screens/events/tournaments/UITournamentSignUpViewController.h"
#include "screens/events/tournaments/UITournamentViewController.h"
#include "screens/matches/RejoinMatchProcess.h"
#include "screens/matches/UIEndMatchViewController.h"
#include "screens/matches/UILostBattleAdViewController.h"
#include "screens/matches/UIMatchViewController.h"
#include "screens/people/friends/UIFriendInviteNotificationView.h"
#include "screens/people/friends/UIFriendsRankingViewCell.h"
#include "screens/people/friends/UIFriendsRankingViewController.h"
#include "tests/app/DayOfWeek.h"
#include "tests/app/ServedGameTest.h"
#include "tests/core/logging/LogListener.h"

namespace App {
namespace {

using namespace Marrowvale;

enum class Stretch { Search, Court, Result, Hub };

// Plays one match for a player: finds an opponent, forfeits after a few seconds, and returns to the hub.
class Traveller {
public:
    explicit Traveller(GameWindow& window) : window(window), begin(Now()), shownAt(begin) {}

    Stretch At() const { return stretch; }
    double Seconds() const { return Now() - begin; }
    // Returns the longest time that the loading screen covered the court without interruption.
    double SecondsHidden() const { return longestHidden; }

    void GoOn() {
        const std::string seen = window.See();
        const auto sees = [&seen](const char* text) { return seen.find(text) != std::string::npos; };
        if (sees("[Try again]")) return window.Tap("Try again");
        const bool isOnCourt = sees("MatchView") && !sees("MatchmakingView");
        if (isOnCourt && stretch == Stretch::Search) Enter(Stretch::Court);
        if (!isOnCourt || !sees("LoadingView")) shownAt = Now();
        longestHidden = std::max(longestHidden, Now() - shownAt);
        const bool canLeave = isOnCourt && window.Sees("continueButton");
        if (stretch == Stretch::Court && canLeave) Enter(Stretch::Result);
        if (stretch == Stretch::Court && Now() - since > SecondsOnCourt) GiveUp();
        if (stretch == Stretch::Result && Now() - since > 1 && canLeave) window.Tap("continueButton");
        if (stretch == Stretch::Result && window.IsInHub()) Enter(Stretch::Hub);
    }

private:
    static constexpr double SecondsOnCourt = 4;

    double Now() const { return window.engine.time.time; }
    void Enter(Stretch next) {
        stretch = next;
        since = Now();
    }
    void GiveUp() {
        const auto* match =
            dynamic_cast<UIMatchViewController*>(window.game->Initializer()->Wireframe().CurrentViewController());
        if (!match) return;
        Gameplay::ForfeitMatch(match->World().Contexts());
        since = Now();
    }

    GameWindow& window;
    Stretch stretch = Stretch::Search;
    const double begin;
    double since = 0.0, shownAt, longestHidden = 0.0;
};

constexpr double Never = 1000;

// Describes what goes wrong during a match. All times are in seconds.
struct Trouble {
    double second;              // when the connection to the back-end breaks, counted from the start of the search
    double secondsAway = 0;     // how long the back-end is down, or 0 if only the connection breaks
    double secondsOffline = 0;  // how long the match server is unreachable from then on
};

std::ostream& operator<<(std::ostream& out, const Trouble& trouble) {
    return out << "connection lost after " << trouble.second << " s, back-end down for " << trouble.secondsAway
               << " s, match server unreachable for " << trouble.secondsOffline << " s";
}

// Returns `usual`, unless the environment variable TENNIS_TROUBLE is set. This variable has the form
// FIRST,LAST,STEP,AWAY,OFFLINE, in seconds. For example, 0,13,0.5,0,0 describes 27 matches: in the first one, the
// connection breaks after 0 s, in the second one after 0.5 s, and so on.
std::vector<Trouble> Or(std::vector<Trouble> usual) {
    const char* wanted = std::getenv("TENNIS_TROUBLE");
    if (!wanted) return usual;
    double first = 0, last = 0, step = 1, away = 0, offline = 0;
    std::sscanf(wanted, "%lf,%lf,%lf,%lf,%lf", &first, &last, &step, &away, &offline);
    usual.clear();
    for (double second = first; second <= last; second += step) usual.push_back({second, away, offline});
    return usual;
}

class BrokenLineTest : public ServedGameTest {
protected:
    explicit BrokenLineTest(HomeServers::Settings settings = {}) : ServedGameTest(std::move(settings)) {}

    void Break(const Trouble& trouble) {
        if (trouble.secondsAway > 0) {
            servers.EndBackend();
        } else {
            BreakLine();
        }
        LoseMatchServer(trouble.secondsOffline);
    }
    void LoseMatchServer(double seconds, double after = 0) {
        auto& network = Net::KcpTransport::Instance(engine)->settings.conditions;
        network.outageBegin = engine.time.unscaledTime + after;
        network.outageSeconds = seconds;
    }
    // Plays until each player has reached `goal`, for example the result of the match. Only the first player's
    // connections break.
    void Travel(Stretch goal, const Trouble& trouble) {
        std::ostringstream what;
        what << trouble;
        SCOPED_TRACE(what.str());
        Traveller player(*this);
        std::optional<Traveller> rival;
        if (other) rival.emplace(*other);
        bool hasBroken = false, isAway = false;
        const auto hasArrived = [goal](const Traveller& somebody) { return somebody.At() >= goal; };
        while ((!hasArrived(player) || (rival && !hasArrived(*rival))) && player.Seconds() < 90) {
            Pass(0.1);
            if (!hasBroken && player.Seconds() >= trouble.second && game->Initializer()->Screens()) {
                Break(trouble);
                hasBroken = true;
                isAway = trouble.secondsAway > 0;
            }
            if (isAway && player.Seconds() >= trouble.second + trouble.secondsAway) {
                servers.BeginBackend();
                isAway = false;
            }
            if (!hasArrived(player)) player.GoOn();
            if (rival && !hasArrived(*rival)) rival->GoOn();
            isLoading = player.At() != Stretch::Court;
        }
        isLoading = true;
        if (isAway) servers.BeginBackend();
        EXPECT_TRUE(hasArrived(player)) << See();
        EXPECT_TRUE(!rival || hasArrived(*rival)) << other->See();
        EXPECT_LT(player.SecondsHidden(), 2) << "the loading screen covered the court for too long";
        Pass(1);
    }
};

TEST_F(BrokenLineTest, MatchContinuesAfterALostConnection) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    Pass(2);
    for (const Trouble& trouble : Or({{5.5}, {6.9, 2, 2}})) {
        Tap("PLAY");
        Travel(Stretch::Hub, trouble);
    }
    Tap("PLAY");
    Travel(Stretch::Result, {9});
    EXPECT_TRUE(All<UILostBattleAdView>().empty()) << "no video must be offered if its reward can't be paid";
}

// The game must show a message when no server can be reached. Otherwise, the player would be stuck in a hub that
// doesn't react.
TEST_F(BrokenLineTest, PlayerIsToldWhenTheServersAreUnreachable) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    Pass(2);
    LoseMatchServer(30);
    Tap("PLAY");
    ASSERT_TRUE(PassUntil([this] { return !game->Initializer()->Screens()->services.rejoin.IsEnabled(); }, 10));
    servers.EndBackend();
    ASSERT_TRUE(PassUntil([this] { return !Sees("MatchmakingView"); }, 30)) << See();
    EXPECT_TRUE(PassUntil([this] { return Sees("LoadingView") && Sees("Try again"); }, 5)) << See();
    servers.BeginBackend();
    Tap("Try again");
    EXPECT_TRUE(PassUntilInHub());
}

// If the database is damaged while the game is running, the game must restore it from the backup copy at once.
// Otherwise, the player would lose everything that they achieve until the next start.
TEST_F(BrokenLineTest, RestoresADamagedDatabaseWhileTheGameIsOpen) {
    const LogListener silence;
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    const auto folder = engine.application.dataPath / "servers", file = folder / "backend.db";
    Backend::RunScript(folder, "UPDATE players SET name = 'Berta'");
    const auto passUntil = [this](const std::function<bool()>& condition) {
        return PassUntil(
            [&] {
                std::this_thread::sleep_for(std::chrono::milliseconds(5));  // gives the back-end time for the backup
                return condition();
            },
            120);
    };
    const std::string copy = file.string() + ".bkp";
    ASSERT_TRUE(passUntil(
        [&] { return std::filesystem::exists(copy) && Platform::ReadFile(copy).find("Berta") != std::string::npos; }));
    const auto size = std::filesystem::file_size(file);
    std::fstream(file, std::ios::in | std::ios::out | std::ios::binary).seekp(size / 2) << std::string(size / 2, 'x');
    BreakLine();  // makes the game log in again, which changes the database
    ASSERT_TRUE(passUntil([&] { return std::filesystem::exists(file.string() + ".damaged"); }));
    Restart(true);
    EXPECT_TRUE(PassUntilInHub());
    EXPECT_TRUE(PassUntilSeen("Berta", 10));
}

// The game is paused during the countdown to a match, and then has to reconnect to the back-end. The match must start
// all the same.
TEST_F(BrokenLineTest, MatchStartsAfterTheGameWasBrieflyPaused) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    Pass(2);
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("Starts in", 60));
    engine.Pause(true);
    Pass(0.5);
    engine.Pause(false);
    Pass(15);
    EXPECT_TRUE(PassUntilLoaded() && Sees("MatchView")) << See();
}

TEST_F(BrokenLineTest, PlayerCanLeaveAMatchWhoseServerIsUnreachable) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    Pass(2);
    LoseMatchServer(1e6, 30);
    Tap("PLAY");
    const auto isToldThatItIsNoUse = [this] {
        if (Sees("[Try again]")) Tap("Try again");
        return Sees("[Back]");
    };
    ASSERT_TRUE(PassUntil(isToldThatItIsNoUse, 300)) << See();
    Tap("Back");
    EXPECT_TRUE(PassUntilInHub());
    const auto knowsWhatItCost = [this] { return game->Initializer()->Caches()->PlayerCache.SoftCurrency() == 490; };
    EXPECT_TRUE(PassUntil(knowsWhatItCost, 10));
}

TEST_F(BrokenLineTest, WatchedVideoIsRewardedAfterALostConnection) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    Pass(2);
    Tap("PLAY");
    Travel(Stretch::Result, {Never});
    Touch(*All<UILostBattleAdView>().at(0)->watch);
    Pass(0.1);
    Break({});  // breaks the connection before the video ends
    Pass(4);
    Tap("continueButton");
    EXPECT_TRUE(PassUntilSeen("You got 5 coins!", 20));
    ASSERT_TRUE(PassUntilInHub());
    EXPECT_EQ(game->Initializer()->Caches()->PlayerCache.SoftCurrency(), 495);
}

// Tests the message that players see after they have missed a match. The back-end's clock stands still, so that the
// waiting time doesn't end before the test is over.
class MissedMatchTest : public BrokenLineTest {
protected:
    MissedMatchTest() : BrokenLineTest({.clock = [now = DeviceUtcNow()] { return now; }}) {}
};

TEST_F(MissedMatchTest, PlayerIsToldHowLongToWaitForTheNextMatch) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    Pass(2);
    LoseMatchServer(40);
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("MatchmakingView", 10));
    Pass(40);
    ASSERT_TRUE(PassUntilInHub());
    Pass(1);
    Tap("PLAY");
    EXPECT_TRUE(PassUntilSeen("You've missed a match. You can play again in ", 10));
    // The game's own clock may have advanced by some seconds since the back-end's answer.
    EXPECT_THAT(See(), testing::ContainsRegex("again in 1[0-5]s[.]"));
    EXPECT_FALSE(PassUntil([this] { return Sees("LoadingView"); }, 3)) << "the game must not restart";
    EXPECT_TRUE(IsInHub());
}

// Tests a lost connection during a match of the weekly tournament.
class BrokenLineOfTournamentTest : public BrokenLineTest {
protected:
    BrokenLineOfTournamentTest()
        : BrokenLineTest({.clock = [lead = LeadToNoon(2)] { return DeviceUtcNow() + lead; }}) {}

    void ComeBack(const std::string& sql) {
        Backend::RunScript(engine.application.dataPath / "servers", sql);
        Restart(true);
        ASSERT_TRUE(PassUntilInHub());
        Pass(1);
        Tap("Events");
        ASSERT_TRUE(PassUntilSeen("Bullseye", 10));
        Pass(1);
        Touch(*All<UIEventsView>().front()->tournamentCard);
    }
};

TEST_F(BrokenLineOfTournamentTest, TournamentMatchContinuesAfterALostConnection) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    ASSERT_NO_FATAL_FAILURE(
        ComeBack("UPDATE players SET trophies = 250, maxTrophies = 250, softCurrency = 9000, "
                 "tours = '{\"Tour1\": {}, \"Tour2\": {}}'"));
    ASSERT_TRUE(PassUntilSeen("Bronze final", 10));
    Pass(1);
    Touch(*All<UITournamentSignUpView>().front()->signUp);
    ASSERT_TRUE(PassUntilSeen("Match 1 of 5", 10));
    for (const Trouble& trouble : Or({{5.5}})) {
        ASSERT_NO_FATAL_FAILURE(ComeBack("UPDATE tournamentEntries SET scores = '[]', points = 0"));
        ASSERT_TRUE(PassUntilSeen("Match 1 of 5", 10));
        Pass(1);
        Touch(*All<UITournamentView>().front()->play);
        Travel(Stretch::Result, trouble);
        Tap("continueButton");
        EXPECT_TRUE(PassUntil([this] { return IsInHub() || Sees("Match 2 of 5"); }, 60)) << See();
    }
}

// Tests a lost connection during a match between two friends.
class BrokenLineOfFriendTest : public BrokenLineTest {
protected:
    BrokenLineOfFriendTest() : BrokenLineTest({.patience = std::chrono::minutes(5)}) {}

    void Challenge() {
        Hub().Presenter().ShowFriends();
        ASSERT_TRUE(PassUntil([this] { return !All<UIFriendsRankingViewCell>().empty(); }, 10)) << See();
        Pass(1);
        Touch(*All<UIFriendsRankingViewCell>().front()->playButton);
        ASSERT_TRUE(PassUntil([this] { return other->Sees("wants to play you!"); }, 10)) << other->See();
        Pass(1);
        other->Touch(*other->All<UIFriendInviteNotificationView>().front()->button);
        ASSERT_TRUE(PassUntil([this] { return !other->All<UIFriendsMatchStateCellView>().empty(); }, 10));
        Pass(1);
        other->Touch(*other->All<UIFriendsMatchStateCellView>().front()->accept);
    }
    void AgreeOnRematch() {
        for (GameWindow* window : {static_cast<GameWindow*>(this), other.get()})
            window->Touch(*window->All<UIEndMatchView>().at(0)->rematchButton);
    }
};

TEST_F(BrokenLineOfFriendTest, RematchContinuesAfterALostConnection) {
    Enter(*this);
    OpenOther();
    ASSERT_TRUE(PassUntilBothAreInTheHub());
    Pass(2);
    for (const Trouble& trouble : Or({{5.8}})) {
        ASSERT_NO_FATAL_FAILURE(Challenge());
        Travel(Stretch::Result, {Never});
        AgreeOnRematch();
        Travel(Stretch::Hub, trouble);
    }

    // A player who lost the connection during the match can't play a rematch. If the opponent asks for one, the game
    // must say so at once instead of waiting for an answer.
    ASSERT_NO_FATAL_FAILURE(Challenge());
    Travel(Stretch::Result, {9});
    EXPECT_FALSE(All<UIEndMatchView>().at(0)->rematchButton->Object().IsActive());
    other->Touch(*other->All<UIEndMatchView>().at(0)->rematchButton);
    EXPECT_TRUE(PassUntil([this] { return other->Sees("Thanks, bye!"); }, 5)) << other->See();
    // The opponent, who has asked for a rematch, can leave without waiting for an answer.
    other->Tap("continueButton");
    EXPECT_TRUE(PassUntil([this] { return other->IsInHub(); }, 20)) << other->See();
}

}  // namespace
}  // namespace App
