#include <regex>

#include "backend/storage/Script.h"
#include "court/presentation/surroundings/ShadedCourtLines.h"
#include "ecs/generated/components/rules.h"
#include "match/replay/ReplaySerializerUtil.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "net/transport/KcpTransport.h"
#include "platform/data/Files.h"
#include "screens/hub/HubScreens.h"
#include "screens/hub/IUninterrupted.h"
#include "screens/matches/UIEndMatchViewController.h"
#include "screens/matches/UILostBattleAdViewController.h"
#include "screens/matches/UIMatchViewController.h"
#include "screens/matches/log/UIMatchLogViewCell.h"
#include "screens/people/friends/UIFriendInviteNotificationView.h"
#include "screens/services/TourArenas.h"
#include "screens/shop/wallet/UIBuyCoinsPopUpViewController.h"
#include "stage/window/Clipboard.h"
#include "tests/app/ServedGameTest.h"
#include "tests/app/WordsFinger.h"

namespace App {
namespace {

class OnlineMatchTest : public ServedGameTest {
protected:
    // `patience` is how long a player waits for a human opponent before getting a bot, in real time.
    explicit OnlineMatchTest(std::chrono::milliseconds patience = std::chrono::minutes(5))
        : ServedGameTest({.patience = patience}) {}

    void BothLook(const std::string& name) {
        Look(name + "-a");
        other->Look(name + "-b");
    }
    // Returns the points of both teams in this window's match, or zeros if no match is running.
    static std::pair<int, int> Score(GameWindow& window) {
        const auto* screen = dynamic_cast<Marrowvale::UIMatchViewController*>(
            window.game->Initializer()->Wireframe().CurrentViewController());
        if (!screen) return {};
        const auto& score =
            screen->World().Contexts().gameState().GetGroup(GameStateMatcher::ECSGameState).SingleEntity()->eCSScore();
        return {score.ScoreTeamA, score.ScoreTeamB};
    }
    // Cancels the search for an opponent, and waits until the back-end has confirmed the cancellation.
    void CancelSearch(GameWindow& window) {
        window.Tap("Cancel");
        ASSERT_TRUE(PassUntil([&] { return !Marrowvale::IsUninterrupted(window.Hub()); }, 10)) << window.See();
    }
    static void OpenLog(GameWindow& window) {
        auto& hub = dynamic_cast<Marrowvale::UIMainHubViewController&>(
            *window.game->Initializer()->Wireframe().CurrentViewController());
        hub.PresentViewController(window.game->Initializer()->Screens()->Create(
            Marrowvale::ProfileRequest{.hub = hub, .publicId = "", .initialTab = 1}));
    }
    static std::vector<Marrowvale::UIMatchLogViewCell*> LogOf(const GameWindow& window) {
        return window.All<Marrowvale::UIMatchLogViewCell>();
    }
};

class OutageTest : public OnlineMatchTest {
protected:
    OutageTest() : OnlineMatchTest({}) {}
};

TEST_F(OutageTest, MatchContinuesAfterANetworkOutage) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    Pass(2);
    auto& network = Net::KcpTransport::Instance(engine)->settings.conditions;
    network.outageBegin = engine.time.unscaledTime + 60;
    network.outageSeconds = 5;
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("MatchView", 50));
    ASSERT_TRUE(PassUntilLoaded());
    isLoading = false;
    const auto passUntil = [this](double moment) {
        ASSERT_TRUE(PassUntil([&] { return engine.time.unscaledTime > moment; }, 60));
    };
    passUntil(network.outageBegin + network.outageSeconds - 0.1);
    EXPECT_THAT(See(), testing::HasSubstr("BadConnectionPopupView"));
    Look("away");
    passUntil(network.outageBegin + network.outageSeconds + 3);
    Look("away-again");
    EXPECT_FALSE(Sees("BadConnectionPopupView") || Sees("LoadingView")) << See();
    const auto score = Score(*this);
    EXPECT_TRUE(PassUntil([&] { return Score(*this) != score; }, 300));
}

// The player's tutorial is reset during a match. After the next start, the game must open the tutorial instead of
// returning to the match.
TEST_F(OutageTest, UnfinishedTutorialOpensBeforeARunningMatch) {
    BeginOtherAnew();
    ASSERT_TRUE(other->PassUntilInHub());
    other->Pass(2);
    other->Tap("PLAY");
    ASSERT_TRUE(other->PassUntilSeen("MatchView", 60));
    BeginOtherAnew();
    ASSERT_TRUE(other->PassUntilSeen("MatchView", 60)) << "the player must return to the running match";
    Backend::RunScript(engine.application.dataPath / "servers", "UPDATE players SET tutorials = '{}'");
    BeginOtherAnew(false);
    ASSERT_TRUE(other->PassUntilSeen("Choose your player", 60));
}

TEST_F(OnlineMatchTest, TwoPlayersCanPlayAMatchAndWatchItsReplay) {
    // With mobile data, the game must not download anything that the player didn't ask for.
    engine.application.network = Platform::NetworkKind::MobileData;
    Enter(*this);
    OpenOther();
    ASSERT_TRUE(PassUntilBothAreInTheHub());
    Pass(2);
    EXPECT_FALSE(servers.HostMatches());
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("[Cancel]", 20)) << "the search must offer to cancel after a few seconds";
    Look("two-0-search");
    CancelSearch(*this);
    Pass(1);
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("[Cancel]", 20));
    // The search must continue although the connection to the back-end breaks.
    BreakLine();
    Pass(5);
    other->Tap("PLAY");
    ASSERT_TRUE(PassUntilBothSee("Starts in", 30));
    BothLook("two-1-versus");
    // The other player minimises the window for a moment.
    other->engine.Pause(true);
    Pass(2.5);
    other->engine.Pause(false);
    ASSERT_TRUE(PassUntilBothSee("MatchView", 60));
    ASSERT_TRUE(PassUntil([&] { return Score(*other) != std::pair(0, 0); }, 300)) << "nobody has scored a point";
    EXPECT_TRUE(TellsSomethingTo(*other));
    EXPECT_TRUE(servers.HostMatches());
    BothLook("two-2-match");

    // The other player's game is killed, so it can't close its connection. The player starts it again and must return
    // to the match.
    const auto score = Score(*other);
    const std::unique_ptr<GameWindow> killed = std::move(other);
    Pass(2);
    other = std::make_unique<GameWindow>(killed->device);
    Enter(*other);
    ASSERT_TRUE(PassUntil([&] { return other->Sees("MatchView"); }, 60)) << other->See();
    Pass(3);
    EXPECT_GE(Score(*other), score);
    // A new point reaches one window a frame before the other.
    EXPECT_TRUE(PassUntil([&] { return Score(*other) == Score(*this); }, 1));
    BothLook("two-3-back");
    // Take away all coins, so that the loser needs gems to pay for the rematch.
    Backend::RunScript(engine.application.dataPath / "servers", "UPDATE players SET softCurrency = 0");

    isLoading = false;
    ASSERT_TRUE(PassUntilBothHaveTheirResult(1200));
    BothLook("two-4-end");
    const std::pair<int, int> points = Score(*this);
    EXPECT_EQ(Score(*other), points);
    const bool hasWon = Sees("VICTORY");
    EXPECT_NE(other->Sees("VICTORY"), hasWon);
    // The winner needs a lead of two points, so a match can take more points than usual. The result of the match never
    // shows these additional points, but the result of its replay does.
    const int loser = std::min(points.first, points.second), winner = std::max(points.first, points.second);
    const auto expect = [&](int most) {
        const std::string won = std::to_string(std::min(winner, most)), lost = std::to_string(std::min(loser, most));
        EXPECT_THAT(See(), testing::HasSubstr(hasWon ? won + " : " + lost : lost + " : " + won));
        EXPECT_THAT(other->See(), testing::HasSubstr(hasWon ? lost + " : " + won : won + " : " + lost));
    };
    expect(Metagame::kNormalMatchPointsToWin);

    isLoading = true;
    // The loser sends emojis and then asks for a rematch.
    GameWindow &beaten = hasWon ? *other : *this, &happy = hasWon ? *this : *other;
    EXPECT_EQ(beaten.All<Marrowvale::UILostBattleAdView>().size(), 1u) << "the loser must be offered a video";
    const auto isHeard = [&happy] { return happy.HearsSomething(); };
    beaten.SaySomething();
    EXPECT_TRUE(PassUntil(isHeard, 2)) << "the loser must still be able to send emojis";
    const auto& panel = *happy.All<UIGameplayEmojiPanelView>().at(0);
    happy.Touch(*panel.chatButton);
    happy.Pass(0.3);
    happy.Touch(*panel.blockButton);
    Pass(3);
    beaten.SaySomething();
    EXPECT_FALSE(PassUntil(isHeard, 2)) << "the winner has switched the chat off";
    EXPECT_TRUE(beaten.HearsSomething());
    happy.Touch(*panel.chatButton);
    Pass(0.5);
    const auto bothPassUntil = [this](GameWindow& window, const char* text) {
        return PassUntil([&] { return window.Sees(text); }, 10);
    };
    const auto& purse = beaten.game->Initializer()->Caches()->PlayerCache;
    const int32_t gems = purse.HardCurrency();
    beaten.Touch(*beaten.All<Marrowvale::UIEndMatchView>().at(0)->rematchButton);
    ASSERT_TRUE(bothPassUntil(beaten, "You need more coins")) << beaten.See();
    Pass(0.5);
    beaten.Look("two-4-gems");
    beaten.Touch(*beaten.All<Marrowvale::UIBuyCoinsPopUpView>().at(0)->priceButton);
    ASSERT_TRUE(bothPassUntil(happy, "Rematch?")) << happy.See();
    EXPECT_LT(purse.HardCurrency(), gems);
    happy.Touch(*panel.chatButton);
    happy.Pass(0.3);
    happy.Touch(*panel.blockButton);
    happy.Touch(*happy.All<UIEmojiButtonView>().at(0)->button);
    EXPECT_TRUE(PassUntil(isHeard, 2)) << "the winner has switched the chat on again";
    Pass(0.5);  // until the emoji panel has closed
    // The winner accepts the rematch, but the connection to the back-end has just broken. So there is no rematch, and
    // the game reconnects in the hub.
    happy.BreakLine();
    happy.All<Marrowvale::UIEndMatchView>().at(0)->rematchButton->onClick();
    EXPECT_TRUE(PassUntil([&happy] { return !happy.HearsSomething(); }, 1))
        << "the emoji must make room for the answer to the rematch";
    happy.Look("two-4-answer");
    happy.Tap("continueButton");
    ASSERT_TRUE(bothPassUntil(beaten, "Thanks, bye!")) << beaten.See();
    beaten.Look("two-4-alone");
    beaten.Tap("continueButton");
    ASSERT_TRUE(PassUntilBothAreInTheHub());

    // Both players find the match in their match logs, and watch the replay from their own side of the court. The
    // address that is saved for the replay works only on the back-end's machine, so the game must load the replay from
    // its usual replay server instead.
    Backend::RunScript(
        engine.application.dataPath / "servers",
        "UPDATE matches SET replayUrl = 'http://127.0.0.1:1' || substr(replayUrl, instr(replayUrl, '/replay/'))");
    OpenLog(*this);
    OpenLog(*other);
    ASSERT_TRUE(PassUntil([&] { return !LogOf(*this).empty() && !LogOf(*other).empty(); }, 10))
        << See() << other->See();
    Pass(1);
    BothLook("two-5-log");
    Touch(*LogOf(*this).front()->share);
    const std::string shared = Platform::Clipboard::Get();
    Touch(*LogOf(*this).front()->replay);
    other->Touch(*LogOf(*other).front()->replay);
    ASSERT_TRUE(PassUntilBothSee("MatchView", 60));
    isLoading = false;
    Pass(40);
    BothLook("two-5-replay");
    ASSERT_TRUE(PassUntilBothHaveTheirResult(1200));
    BothLook("two-6-replay-end");
    WordsFinger(*this).TryOnAllSizes("the end of a replay");
    expect(winner);

    // Each player opens a link to a shared replay. The first player's replay is set in an arena that must be downloaded
    // first.
    isLoading = true;
    // This player leaves the replay while the umpire is reviewing a ball.
    const auto& court = *All<Gameplay::ShadedCourtLines>().at(0)->Object().Get<Platform::Renderer>();
    All<Gameplay::ShadedCourtLines>().at(0)->SetOfficialReviewVisual();
    EXPECT_FALSE(court.values.Empty());
    Tap("continueButton");
    other->Tap("continueButton");
    ASSERT_TRUE(PassUntilBothAreInTheHub());
    EXPECT_TRUE(court.values.Empty()) << "the court must not stay dark after the review";
    const std::string link = shared.substr(std::min(shared.find("http"), shared.size()));
    const auto isMissing = [this] {
        return game->Initializer()->Screens()->services.arenas.WillNeedDownload("Tour4").needsDownload;
    };
    EXPECT_TRUE(isMissing());
    other->Tap("PLAY");
    ASSERT_TRUE(PassUntil([this] { return other->Sees("[Cancel]"); }, 20)) << other->See();
    Platform::Stage::Of(other->engine)->device.Open(link);
    Pass(3);
    EXPECT_TRUE(other->Sees("[Cancel]")) << "a link must not interrupt the search for an opponent: " << other->See();
    CancelSearch(*other);
    Platform::Stage::Of(other->engine)->device.Open(link);
    std::smatch id;
    ASSERT_TRUE(std::regex_search(link, id, std::regex("matchId=([^&]+)"))) << link;
    CopyReplay(id.str(1), "moved", [](auto& match) { match.tourId = "Tour4"; });
    Platform::Stage::Of(engine)->device.Open(std::regex_replace(link, std::regex(id.str(1)), "moved"));
    EXPECT_TRUE(PassUntil([this] { return other->Sees("MatchView"); }, 60)) << link << other->See();
    EXPECT_TRUE(PassUntilSeen("MatchView", 60));
    EXPECT_FALSE(isMissing());

    // The other player gets a challenge while watching a replay.
    Pass(10);
    Tap("skip");
    ASSERT_TRUE(PassUntilInHub());
    Hub().Presenter().ShowFriends();
    Pass(2);
    Tap("playButton");
    ASSERT_TRUE(PassUntil([this] { return other->Sees("wants to play you!"); }, 10)) << other->See();
    Pass(1);
    other->Look("two-7-challenge");
    other->Touch(*other->All<Marrowvale::UIFriendInviteNotificationView>().at(0)->button);
    EXPECT_TRUE(PassUntil([this] { return other->Sees("FriendsRankingView"); }, 60)) << other->See();
    EXPECT_TRUE(other->PassUntilSeen("wants to play you!", 10));
}

}  // namespace
}  // namespace App
