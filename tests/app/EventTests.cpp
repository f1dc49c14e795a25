#include <atomic>

#include "backend/storage/Script.h"
#include "ecs/generated/components/bullseye.h"
#include "gameplay/worlds/scripted/ScriptedSwiper.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "net/transport/KcpTransport.h"
#include "screens/events/UIEventsViewController.h"
#include "screens/events/bullseye/UIBullseyeBuyTicketPopupController.h"
#include "screens/events/bullseye/UIBullseyeFaqViewController.h"
#include "screens/events/bullseye/UIBullseyeInGamePopupViewController.h"
#include "screens/events/bullseye/UIBullseyeMainMenuViewController.h"
#include "screens/events/bullseye/UIBullseyeMatchViewController.h"
#include "screens/events/bullseye/UIBullseyeSetupViewController.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/matches/UIEndMatchViewController.h"
#include "screens/matches/matchmaking/MatchmakingScreens.h"
#include "screens/shop/wallet/UIWalletViewController.h"
#include "tests/app/DayOfWeek.h"
#include "tests/app/ServedGameTest.h"
#include "tests/backend/Assets.h"

namespace App {
namespace {

using namespace Marrowvale;
using Screens = Marrowvale::UIViewControllerFactory;

// The servers' time minus the device's time. The servers' clock starts at noon on Thursday of this week, when the
// Bullseye event and the tournament are open.
std::atomic<TimeSpan>& Lead() {
    static std::atomic<TimeSpan> lead = LeadToNoon(3);
    return lead;
}
DateTime OnThursday() { return DeviceUtcNow() + Lead().load(); }

// Tests matches between friends, and the event Bullseye, in which players aim at targets on the court.
class EventTest : public ServedGameTest {
protected:
    EventTest() : ServedGameTest({.clock = OnThursday}) {}

    static Screens& ScreensOf(GameWindow& window) { return *window.game->Initializer()->Screens(); }
    static UIMainHubViewController& HubOf(GameWindow& window) {
        return dynamic_cast<UIMainHubViewController&>(*window.game->Initializer()->Wireframe().CurrentViewController());
    }
    void EnterBullseye() {
        Enter(*this);
        OpenBullseye();
    }
    void OpenBullseye() {
        ASSERT_TRUE(PassUntilInHub());
        const UIMainHubTabBarItemView& tab = *HubOf(*this).TView().tab.at(static_cast<size_t>(HubTab::Events));
        EXPECT_TRUE(PassUntil([&tab] { return tab.message->IsActive() && tab.textMsg->GetText() == "FREE"; }, 10))
            << "the tab must also show new players their free tries";
        Tap("Events");
        ASSERT_TRUE(PassUntilSeen(" left", 10));
        Pass(2);
        Look("event-1-page");
        Tap("Bullseye");
        ASSERT_TRUE(PassUntilSeen("Tickets: 3", 10));
        Pass(1);
        Look("event-2-prizes");
    }
    void EnterCourtWithoutTries() {
        ASSERT_NO_FATAL_FAILURE(EnterBullseye());
        for (int i = 0; i < 3; ++i) ScreensOf(*this).services.caches.BullseyeCache.SpendTicket();
        OpenBullseyeMatch(ScreensOf(*this), HubOf(*this));
        ASSERT_TRUE(PassUntilSeen("BullseyeSetupView", 60));
        ASSERT_TRUE(PassUntilLoaded());
    }
    // Starts a Bullseye game and returns its state.
    const GameStateEntity& PlayBullseye() {
        Tap("PLAY");
        EXPECT_TRUE(PassUntilSeen("BullseyeHUDView", 60) && PassUntilLoaded());
        isLoading = false;
        return *Court().gameState().GetGroup(GameStateMatcher::ECSBullseyeMatchSetup).SingleEntity();
    }
    Contexts& Court() {
        return dynamic_cast<UIBullseyeMatchViewController&>(*game->Initializer()->Wireframe().CurrentViewController())
            .World()
            .Contexts();
    }
    void BreakLineOfCourt() {
        const GameEntity& connection = *Court().game().GetGroup(GameMatcher::ECSBullseyeClient).SingleEntity();
        connection.eCSBullseyeClient().Value->ForceDisconnect(true);
    }
};

// Bullseye is open, but its popups must not open instead of the gifts in a new player's first session.
TEST_F(EventTest, NewPlayerSeesTheGiftsFirst) {
    isAwaited = [](UIMainHubTrigger news) {
        using enum UIMainHubTrigger;
        return news == BullseyeNotice || news == BullseyeIntro || news == LoginPassPopup;
    };
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    ASSERT_TRUE(PassUntil([this] { return HubOf(*this).IsPresenting(); }, 10));
    EXPECT_TRUE(Sees("LoginPassPopupView")) << See();
}

TEST_F(EventTest, BullseyeGameEndsWithAPrize) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    Restart();  // Simulate the restart after a change of the language.
    ASSERT_NO_FATAL_FAILURE(OpenBullseye());
    Touch(*All<UIBullseyeMainMenuView>().front()->help);
    ASSERT_TRUE(PassUntilSeen("BullseyeFaqView", 5));
    Pass(1);
    Look("event-2-rules");
    Touch(*All<UIBullseyeFaqView>().front()->close);
    Pass(1);
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("BullseyeHUDView", 60));
    ASSERT_TRUE(PassUntilLoaded());
    isLoading = false;
    ASSERT_TRUE(PassUntilSeen("Round 2", 60));
    Pass(3);
    Look("event-3-game");
    // If the connection to the match server breaks, the game soon reconnects and Bullseye continues.
    const auto& court =
        dynamic_cast<UIBullseyeMatchViewController&>(*game->Initializer()->Wireframe().CurrentViewController());
    const auto& connections = court.World().Contexts().game().GetGroup(GameMatcher::ECSBullseyeClient);
    connections.SingleEntity()->eCSBullseyeClient().Value->ForceDisconnect(true);
    Pass(3);
    // Later, the back-end is down for 40 seconds. The player must not notice that.
    const Platform::Ref<UI::View> view = &court.GetView();
    const auto isDisturbed = [&] { return !view || Sees("LoadingView") || Sees("Try again"); };
    ASSERT_TRUE(PassUntilSeen("Round 5", 100));
    servers.EndBackend();
    EXPECT_FALSE(PassUntil(isDisturbed, 40)) << See();
    servers.BeginBackend();
    const auto& player = game->Initializer()->Caches()->PlayerCache;
    const auto purse = [&player] { return player.SoftCurrency() + player.HardCurrency(); };
    const int64_t before = purse();
    ASSERT_TRUE(PassUntilSeen("[COLLECT]", 30));
    BreakLine();  // the game has just claimed the prize, but gets no response
    EXPECT_TRUE(PassUntil([&] { return purse() > before; }, 30))
        << "the player must get the prize without another touch";
    Pass(2);
    Look("event-4-end");
    isLoading = true;
    game->Initializer()->Wireframe().CurrentViewController()->OnApplicationBackKeyPressed();
    ASSERT_TRUE(PassUntilSeen("MainHubView", 60));
    ASSERT_TRUE(PassUntilLoaded());
    ASSERT_TRUE(PassUntilSeen("Tickets: 2", 10))
        << "the player must return to the event, where another game can be started";
    std::vector<UIWalletView*> purses;
    for (const auto& root : UI::Framework::Of(engine).RootScene().Roots()) root->CollectInChildren(purses, true);
    EXPECT_EQ(purses.size(), 1u) << "the wallets of the court must be destroyed";
    Pass(2);
    Look("event-5-hub");
    ScreensOf(*this).services.externalRequests.ReceiveReplayRequest("gone", "somebody", [] {});
    EXPECT_TRUE(PassUntilSeen("cannot be shown", 10)) << "links to replays must still work after a Bullseye game";
}

// The connection breaks while the next round is being announced. No ball is in the air then, so the player must lose
// neither points nor balls.
TEST_F(EventTest, BullseyeContinuesAfterALostConnection) {
    ASSERT_NO_FATAL_FAILURE(EnterBullseye());
    const GameStateEntity& state = PlayBullseye();
    const auto standing = [&state] {
        return std::tuple(state.eCSBullseyeTurn().Turn, state.eCSBullseyeScore().Score,
                          state.eCSBullseyeBallsLeft().BallsLeft);
    };
    const auto breakLine = [this] { BreakLineOfCourt(); };
    const auto closeLid = [this] {
        for (int i = 0; i < 300; ++i) servers.Pass(0.05);
    };
    const std::pair<const char*, std::function<void()>> mishaps[] = {{"Round 2", breakLine}, {"Round 3", closeLid}};
    for (const auto& [round, happen] : mishaps) {
        ASSERT_TRUE(PassUntilSeen(round, 60));
        Pass(0.5);
        const auto before = standing();
        happen();
        ASSERT_TRUE(PassUntil([&] { return state.isECSBullseyeStateRoundRunning(); }, 30)) << round;
        EXPECT_EQ(standing(), before) << round;
    }
    // Break the connection while the last ball is in the air, and again right after the game has reconnected.
    ASSERT_TRUE(PassUntilSeen("Round 5", 200));
    ASSERT_TRUE(PassUntil([&] { return state.eCSBullseyeBallsLeft().BallsLeft == 0; }, 60));
    breakLine();
    Pass(0.8);
    breakLine();
    EXPECT_TRUE(PassUntilSeen("[COLLECT]", 30));
}

// Breaks the connection every few seconds. If a hit never reached the server, the game subtracts its points again, but
// must also give the player another ball to make up for them.
TEST_F(EventTest, LostConnectionsCostNoPointsInBullseye) {
    constexpr double Pause = 7.0;
    ASSERT_NO_FATAL_FAILURE(EnterBullseye());
    const GameStateEntity& state = PlayBullseye();
    double next = engine.time.time + Pause;
    int32_t shown = 0, ballsLeft = 0, taken = 0;
    const auto hasEnded = [&] {
        const int32_t score = state.eCSBullseyeScore().Score, balls = state.eCSBullseyeBallsLeft().BallsLeft;
        const int32_t lost = std::exchange(shown, score) - score;
        const bool comesBack = balls > std::exchange(ballsLeft, balls);
        if (lost > 0 && !comesBack) taken += lost;
        if (engine.time.time >= next && state.isECSBullseyeStateRoundRunning()) {
            BreakLineOfCourt();
            next += Pause;
        }
        return Sees("[COLLECT]");
    };
    EXPECT_TRUE(PassUntil(hasEnded, 300));
    EXPECT_GT(shown, 0);
    EXPECT_EQ(taken, 0);
}

TEST_F(EventTest, CancelledBullseyeGameReturnsTheTicket) {
    ASSERT_NO_FATAL_FAILURE(EnterBullseye());
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("Round 1", 60));
    const auto tickets = [this] {
        const auto event = ScreensOf(*this).services.caches.BullseyeCache.CurrentBullseye();
        return event->TicketsFree + event->Tickets;
    };
    EXPECT_EQ(tickets(), 2);
    servers.CallOffMatches();
    EXPECT_TRUE(PassUntil([this] { return !Sees("Round 1"); }, 1)) << "the cancelled game must end at once";
    EXPECT_TRUE(PassUntilSeen("The match was canceled.", 10));
    EXPECT_EQ(tickets(), 3);
}

// The match server is unreachable when the player uses the last ticket. The back-end returns the ticket some seconds
// later, and the player can then use it.
TEST_F(EventTest, BullseyeCanBeRetriedAfterTheMatchServerWasUnreachable) {
    ASSERT_NO_FATAL_FAILURE(EnterBullseye());
    Backend::RunScript(engine.application.dataPath / "servers",
                       "UPDATE notes SET content = json_set(content, '$.ticketsFree', 1) WHERE topic = 'bullseye'");
    for (int i = 0; i < 2; ++i) ScreensOf(*this).services.caches.BullseyeCache.SpendTicket();
    auto& network = Net::KcpTransport::Instance(engine)->settings.conditions;
    network.outageBegin = engine.time.unscaledTime;
    network.outageSeconds = 15;
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("BullseyeSetupView", 20));
    All<Gameplay::ScriptedSwiper>().front()->Object().SetActive(false);  // otherwise, its taps would hit the buttons
    ASSERT_TRUE(PassUntilSeen("[PLAY]", 10));
    EXPECT_FALSE(Sees("BadConnectionPopupView"));
    network.outageSeconds = 0;
    Lead() = Lead().load() + std::chrono::seconds(15);  // players who miss a match must wait this long
    Tap("PLAY");
    EXPECT_TRUE(PassUntilSeen("Round 1", 60));
}

// A player without tickets for Bullseye is offered some, and starts playing as soon as they have bought one.
TEST_F(EventTest, PlayerWithoutBullseyeTicketsCanBuyOne) {
    ASSERT_NO_FATAL_FAILURE(EnterBullseye());
    auto& caches = ScreensOf(*this).services.caches;
    for (int i = 0; i < 3; ++i) caches.BullseyeCache.SpendTicket();
    const int64_t coins = caches.PlayerCache.SoftCurrency();
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("More tickets", 5));
    Pass(1);
    Look("tickets");
    Touch(*All<UIBullseyeBuyTicketPopup>().front()->buyOneButton);
    ASSERT_TRUE(PassUntilSeen("BullseyeHUDView", 60));
    EXPECT_EQ(caches.PlayerCache.SoftCurrency(), coins - 100);
}

// The match server is unreachable when the player restarts the game, so the game can't rejoin the match automatically.
// The player rejoins it by tapping PLAY.
TEST_F(EventTest, PlayButtonReturnsToARunningBullseyeGame) {
    BeginOtherAnew();
    ASSERT_TRUE(other->PassUntilInHub());
    other->Tap("Events");
    ASSERT_TRUE(other->PassUntilSeen(" left", 10));
    other->Pass(2);
    other->Tap("Bullseye");
    ASSERT_TRUE(other->PassUntilSeen("Tickets: 3", 10));
    other->Pass(1);
    other->Tap("PLAY");
    ASSERT_TRUE(other->PassUntilSeen("BullseyeHUDView", 60));
    ASSERT_TRUE(other->PassUntilSeen("Round 1", 60));

    BeginOtherAnew();
    auto& network = Net::KcpTransport::Instance(other->engine)->settings.conditions;
    network.outageBegin = 0;
    network.outageSeconds = 1000;
    ASSERT_TRUE(other->PassUntilInHub());
    network.outageSeconds = 0;
    other->Pass(2);
    other->Tap("PLAY");
    ASSERT_TRUE(other->PassUntilSeen("Your match is still on", 5));
    EXPECT_TRUE(other->PassUntilSeen("BullseyeHUDView", 60));
}

// Players who reach the Bullseye court without a ticket can buy one there.
TEST_F(EventTest, BullseyeTicketsCanBeBoughtOnTheCourt) {
    ASSERT_NO_FATAL_FAILURE(EnterCourtWithoutTries());
    isLoading = false;
    Pass(2);
    Look("tries-1-offer");
    Touch(*All<UIBullseyeSetupView>().front()->btHelp);
    ASSERT_TRUE(PassUntilSeen("BullseyeFaqView", 5));
    Pass(1);
    Look("tries-2-rules");
    Touch(*All<UIBullseyeFaqView>().front()->close);
    Pass(1);
    Touch(*All<UIBullseyeSetupView>().front()->btSingleTry);
    ASSERT_TRUE(PassUntilSeen("Round 1", 60));
    Look("tries-3-game");
}

TEST_F(EventTest, RestartClosesTheScreenWithTheBullseyeRules) {
    ASSERT_NO_FATAL_FAILURE(EnterCourtWithoutTries());
    Touch(*All<UIBullseyeSetupView>().front()->btHelp);
    ASSERT_TRUE(PassUntilSeen("BullseyeFaqView", 5));
    Restart();
}

// Sets the servers' clock to Sunday, 23:00, when the Bullseye event is over.
class SundayTest : public ServedGameTest {
protected:
    SundayTest() : ServedGameTest({.clock = [] { return OnThursday() + std::chrono::hours(83); }}) {}
};

TEST_F(SundayTest, FinishedBullseyeEventCannotBePlayed) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    Backend::RunScript(engine.application.dataPath / "servers", "UPDATE players SET bullseyeTickets = 4");
    Restart();
    ASSERT_TRUE(PassUntilInHub());
    Tap("Events");
    ASSERT_TRUE(PassUntilSeen("Finished", 10)) << See();
    EXPECT_FALSE(All<UIEventsView>().front()->bullseyePlay->IsActive());
    EXPECT_FALSE(Sees("Win up to")) << "nobody can join the tournament any more\n" << See();
    Pass(2);
    Tap("Bullseye");
    ASSERT_TRUE(PassUntil([this] { return !All<UIBullseyeMainMenuView>().empty(); }, 10)) << See();
    Pass(1);
    EXPECT_FALSE(All<UIBullseyeMainMenuView>().front()->next->IsActive()) << See();
}

// The operator's configuration files, with tournaments and Bullseye disabled.
struct WithoutEvents {
    WithoutEvents() {
        assets.Edit("RemoteConfigs", "\"DisableTaunt\"",
                    "\"EnableTournaments\": false, \"EnableBullseye\": false, \"DisableTaunt\"");
    }
    Backend::Assets assets;
};

class ClosedEventsTest : protected WithoutEvents, public ServedGameTest {
protected:
    ClosedEventsTest() : ServedGameTest({.clock = OnThursday, .assetsFolder = assets.folder.path}) {}
};

TEST_F(ClosedEventsTest, DisabledEventsAreShownAsComingSoon) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    Tap("Events");
    Pass(2);
    Look("events-closed");
    EXPECT_TRUE(Sees("[Bullseye]")) << See();
    const char* answer = "ShortLivedMessageView\n  Coming soon!";
    constexpr float Way = 30.0f;  // pixels of a swipe that is too short to change the hub's page
    Swipe(UI::MiddleOf(*UI::FindOnScreens(engine, "Tournament")) - Platform::Vector2{0.5f * Way, 0.0f}, Way);
    EXPECT_FALSE(Sees(answer)) << "a short swipe must not count as a touch";
    Tap("Tournament");
    EXPECT_TRUE(PassUntilSeen(answer, 2));
}

// Accepts every challenge from a friend, and opens the matchmaking screen when the match has been created.
class Challenged final : public Metagame::IBattleRequestObserver {
public:
    Challenged(Screens& screens, UIMainHubViewController& hub)
        : screens(screens), hub(hub), client(screens.services.clients.GetMetagameBattleRequestsClient()) {
        client.RegisterUniqueObserver(this);
        client.WaitForMatch();
    }

    bool MustBeNotified() const override { return true; }
    void ReceivedRequest(const Metagame::BattleRequestInfo& request) override {
        client.SendAcceptRequest(request.MatchId, {});
    }
    void ReceivedCancel(const std::optional<Metagame::BattleRequestInfo>&) override {}
    void ReceivedMatchInfo(const Metagame::MatchmakingData& match, std::unique_ptr<Gameplay::IGameplayClient> found,
                           const Gameplay::GameRemoteConfig& remoteConfig) override {
        client.RegisterUniqueObserver(nullptr);
        hub.PresentViewController(screens.Create(
            MatchmakingRequest{.tour = screens.services.configs.TourConfig.GetTourById("Tour1"),
                               .wallet = hub.Wallet(),
                               .onCancelled = {},
                               .found = std::make_shared<FoundMatch>(FoundMatch{match, std::move(found), remoteConfig}),
                               .kind = FriendMatch}));
    }

    Screens& screens;
    UIMainHubViewController& hub;
    Metagame::BattleRequestsClient& client;
};

TEST_F(EventTest, FriendsCanPlayARematch) {
    Enter(*this);
    OpenOther();
    ASSERT_TRUE(PassUntilBothAreInTheHub());
    Challenged challenger(ScreensOf(*this), HubOf(*this)), challenged(ScreensOf(*other), HubOf(*other));
    const std::string rival = ScreensOf(*other).services.caches.PlayerCache.PublicId();
    const auto friends = ScreensOf(*this).services.clients.CreateFriendsClient();
    friends->AddFriend(rival, [&](const auto&) { challenger.client.SendRequestMatch(rival, "Tour1", {}); });
    ASSERT_TRUE(PassUntilBothHavePlayed());
    const auto askForMore = [](GameWindow& window) {
        window.Touch(*window.All<UIEndMatchView>().at(0)->rematchButton);
    };
    askForMore(*this);
    ASSERT_TRUE(PassUntil([this] { return other->Sees("Rematch?"); }, 10)) << other->See();
    Look("friends-end");
    other->Look("friends-asked");
    askForMore(*other);
    ASSERT_TRUE(PassUntilBothSee("Starts in", 30));
}

}  // namespace
}  // namespace App
