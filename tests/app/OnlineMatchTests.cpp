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
    // How long somebody who looks for an opponent waits for a person, in real time.
    explicit OnlineMatchTest(std::chrono::milliseconds patience = std::chrono::minutes(5))
        : ServedGameTest({.patience = patience}) {}

    void BothLook(const std::string& name) {
        Look(name + "-a");
        other->Look(name + "-b");
    }
    // Of both teams, as the window's world has it; nothing before there is one.
    static std::pair<int, int> Score(GameWindow& window) {
        const auto* screen = dynamic_cast<Marrowvale::UIMatchViewController*>(
            window.game->Initializer()->Wireframe().CurrentViewController());
        if (!screen) return {};
        const auto& score =
            screen->World().Contexts().gameState().GetGroup(GameStateMatcher::ECSGameState).SingleEntity()->eCSScore();
        return {score.ScoreTeamA, score.ScoreTeamB};
    }
    // Until the back-end has confirmed it, the search goes on over the hub.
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

TEST_F(OutageTest, AMatchGoesOnAfterTheNetworkWasAway) {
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

// Whoever has still to learn the game could do nothing in a match that waits for him.
TEST_F(OutageTest, ALessonComesBeforeAMatchThatWaits) {
    BeginOtherAnew();
    ASSERT_TRUE(other->PassUntilInHub());
    other->Pass(2);
    other->Tap("PLAY");
    ASSERT_TRUE(other->PassUntilSeen("MatchView", 60));
    BeginOtherAnew();
    ASSERT_TRUE(other->PassUntilSeen("MatchView", 60)) << "it waits for him";
    Backend::RunScript(engine.application.dataPath / "servers", "UPDATE players SET tutorials = '{}'");
    BeginOtherAnew(false);
    ASSERT_TRUE(other->PassUntilSeen("Choose your player", 60));
}

TEST_F(OnlineMatchTest, TwoMeetAndOneComesBackAndBothWatchItAgain) {
    // Nothing is downloaded that is not asked for.
    engine.application.network = Platform::NetworkKind::MobileData;
    Enter(*this);
    OpenOther();
    ASSERT_TRUE(PassUntilBothAreInTheHub());
    Pass(2);
    EXPECT_FALSE(servers.HostMatches());
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("[Cancel]", 20)) << "some seconds after the search has begun";
    Look("two-0-search");
    CancelSearch(*this);
    Pass(1);
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("[Cancel]", 20));
    // He goes on looking for somebody when the line breaks.
    BreakLine();
    Pass(5);
    other->Tap("PLAY");
    ASSERT_TRUE(PassUntilBothSee("Starts in", 30));
    BothLook("two-1-versus");
    // One of them minimises his window for a moment.
    other->engine.Pause(true);
    Pass(2.5);
    other->engine.Pause(false);
    ASSERT_TRUE(PassUntilBothSee("MatchView", 60));
    ASSERT_TRUE(PassUntil([&] { return Score(*other) != std::pair(0, 0); }, 300)) << "rallies may be long";
    EXPECT_TRUE(TellsSomethingTo(*other));
    EXPECT_TRUE(servers.HostMatches());
    BothLook("two-2-match");

    // It is killed: nobody says goodbye.
    const auto score = Score(*other);
    const std::unique_ptr<GameWindow> killed = std::move(other);
    Pass(2);
    other = std::make_unique<GameWindow>(killed->device);
    Enter(*other);
    ASSERT_TRUE(PassUntil([&] { return other->Sees("MatchView"); }, 60)) << other->See();
    Pass(3);
    EXPECT_GE(Score(*other), score);
    EXPECT_EQ(Score(*other), Score(*this));
    BothLook("two-3-back");
    // Whoever loses cannot pay for another match with coins alone.
    Backend::RunScript(engine.application.dataPath / "servers", "UPDATE players SET softCurrency = 0");

    isLoading = false;
    ASSERT_TRUE(PassUntilBothHaveTheirResult(1200));
    BothLook("two-4-end");
    const std::pair<int, int> points = Score(*this);
    EXPECT_EQ(Score(*other), points);
    const bool hasWon = Sees("VICTORY");
    EXPECT_NE(other->Sees("VICTORY"), hasWon);
    // What a lead of two points has cost beyond the usual end counts for nobody.
    const int loser = std::min(points.first, points.second), winner = std::max(points.first, points.second);
    const auto expect = [&](int most) {
        const std::string won = std::to_string(std::min(winner, most)), lost = std::to_string(std::min(loser, most));
        EXPECT_THAT(See(), testing::HasSubstr(hasWon ? won + " : " + lost : lost + " : " + won));
        EXPECT_THAT(other->See(), testing::HasSubstr(hasWon ? lost + " : " + won : won + " : " + lost));
    };
    expect(Metagame::kNormalMatchPointsToWin);

    isLoading = true;
    // The loser wants to play again, the winner does not.
    GameWindow &beaten = hasWon ? *other : *this, &happy = hasWon ? *this : *other;
    EXPECT_EQ(beaten.All<Marrowvale::UILostBattleAdView>().size(), 1u) << "which does not keep him from it";
    const auto isHeard = [&happy] { return happy.HearsSomething(); };
    beaten.SaySomething();
    EXPECT_TRUE(PassUntil(isHeard, 2)) << "nor from talking";
    const auto& panel = *happy.All<UIGameplayEmojiPanelView>().at(0);
    happy.Touch(*panel.chatButton);
    happy.Pass(0.3);
    happy.Touch(*panel.blockButton);
    Pass(3);
    beaten.SaySomething();
    EXPECT_FALSE(PassUntil(isHeard, 2)) << "he has switched the chat off";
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
    EXPECT_TRUE(PassUntil(isHeard, 2)) << "he has switched the chat on";
    Pass(0.5);  // the panel closes
    // He would like to, but has lost the back-end, and finds it again in the hub.
    happy.BreakLine();
    happy.All<Marrowvale::UIEndMatchView>().at(0)->rematchButton->onClick();  // before anybody notices that
    EXPECT_TRUE(PassUntil([&happy] { return !happy.HearsSomething(); }, 1)) << "what he has said covers his answer";
    happy.Look("two-4-answer");
    happy.Tap("continueButton");
    ASSERT_TRUE(bothPassUntil(beaten, "I have to go!")) << beaten.See();
    beaten.Look("two-4-alone");
    beaten.Tap("continueButton");
    ASSERT_TRUE(PassUntilBothAreInTheHub());

    // Each finds it in his log, and sees it from his own side, also when the match server is on another machine and has
    // noted by which address that reaches the replay.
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

    // The link that one of them has shared shows it on the other's device. In an arena that does not ship with the game
    // it is downloaded.
    isLoading = true;
    // He leaves while the umpire looks at a ball again.
    const auto& court = *All<Gameplay::ShadedCourtLines>().at(0)->Object().Get<Platform::Renderer>();
    All<Gameplay::ShadedCourtLines>().at(0)->SetOfficialReviewVisual();
    EXPECT_FALSE(court.values.Empty());
    Tap("continueButton");
    other->Tap("continueButton");
    ASSERT_TRUE(PassUntilBothAreInTheHub());
    EXPECT_TRUE(court.values.Empty()) << "the court stays dark";
    const std::string link = shared.substr(std::min(shared.find("http"), shared.size()));
    const auto isMissing = [this] {
        return game->Initializer()->Screens()->services.arenas.WillNeedDownload("Tour4").needsDownload;
    };
    EXPECT_TRUE(isMissing());
    other->Tap("PLAY");
    ASSERT_TRUE(PassUntil([this] { return other->Sees("[Cancel]"); }, 20)) << other->See();
    Platform::Stage::Of(other->engine)->device.Open(link);
    Pass(3);
    EXPECT_TRUE(other->Sees("[Cancel]")) << "nothing leads away from a search for an opponent: " << other->See();
    CancelSearch(*other);
    Platform::Stage::Of(other->engine)->device.Open(link);
    std::smatch id;
    ASSERT_TRUE(std::regex_search(link, id, std::regex("matchId=([^&]+)"))) << link;
    CopyReplay(id.str(1), "moved", [](auto& match) { match.tourId = "Tour4"; });
    Platform::Stage::Of(engine)->device.Open(std::regex_replace(link, std::regex(id.str(1)), "moved"));
    EXPECT_TRUE(PassUntil([this] { return other->Sees("MatchView"); }, 60)) << link << other->See();
    EXPECT_TRUE(PassUntilSeen("MatchView", 60));
    EXPECT_FALSE(isMissing());

    // Who watches hears that somebody wants to play.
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
