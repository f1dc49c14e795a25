#include "backend/storage/Script.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/Files.h"
#include "screens/cards/compare/UIComparePlayerViewController.h"
#include "screens/cards/strings/UIConsumableInfoViewController.h"
#include "screens/hub/HubAccountCheck.h"
#include "screens/hub/HubScreens.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/matches/UIEndMatchViewController.h"
#include "screens/matches/log/UIMatchLogViewCell.h"
#include "screens/people/friends/UIFriendInviteNotificationView.h"
#include "screens/people/friends/UIFriendsRankingViewCell.h"
#include "screens/people/friends/UIFriendsRankingViewController.h"
#include "screens/people/inbox/UIInboxViewController.h"
#include "screens/people/profile/UIAvatarSelectViewController.h"
#include "screens/people/profile/UIProfileViewController.h"
#include "screens/settings/SettingsScreens.h"
#include "screens/settings/UIExchangeCdkeyViewController.h"
#include "screens/shop/wallet/UIWalletViewController.h"
#include "social/guild/GuildController.h"
#include "stage/ui/widgets/RowList.h"
#include "tests/app/ServedGameTest.h"
#include "ui/tabs/TabBarViewController.h"

namespace App {
namespace {

using namespace Marrowvale;
using testing::HasSubstr;

// Tests friends, profiles and challenges with two players. Each player has their own game window.
class PeopleTest : public ServedGameTest {
protected:
    PeopleTest() : ServedGameTest(AtNoon()) {}

    static UIMainHubViewController& HubOf(GameWindow& window) {
        return dynamic_cast<UIMainHubViewController&>(*window.game->Initializer()->Wireframe().CurrentViewController());
    }
    static Metagame::PlayerCache& PlayerOf(GameWindow& window) {
        return window.game->Initializer()->Screens()->services.caches.PlayerCache;
    }
    void OpenBoth() {
        Enter(*this);
        OpenOther();
        ASSERT_TRUE(PassUntilBothAreInTheHub());
    }
    // Enters the hub as somebody who has friends and past matches.
    void EnterAsRegular() {
        Enter(*this);
        ASSERT_TRUE(PassUntilInHub());
        Backend::RunScript(engine.application.dataPath / "servers",
                           Platform::ReadFile(Platform::AssetsFolder().parent_path() / "tools/states/company.sql"));
        Restart();
        ASSERT_TRUE(PassUntilInHub());
    }
    void Challenge() {
        HubOf(*this).Presenter().ShowFriends();
        ASSERT_TRUE(PassUntil([this] { return !All<UIFriendsRankingViewCell>().empty(); }, 10)) << See();
        Pass(1);
        Look("friends");
        Touch(*All<UIFriendsRankingViewCell>().front()->playButton);
        ASSERT_TRUE(PassUntilSeen("Waiting for", 10));
        ASSERT_TRUE(PassUntil([this] { return other->Sees("wants to play you!"); }, 10)) << other->See();
        Pass(1);
        Look("friends-wait");
        other->Look("friends-banner");
    }
    void FollowBanner() {
        other->Touch(*other->All<UIFriendInviteNotificationView>().front()->button);
        ASSERT_TRUE(PassUntil([this] { return !other->All<UIFriendsMatchStateCellView>().empty(); }, 10))
            << other->See();
        Pass(1);
    }
    bool PassUntilSeenByOther(const std::string& text) {
        return PassUntil([&] { return other->Sees(text); }, 5);
    }
    void Show(GameWindow& window, const std::string& publicId, int tab = 0) {
        auto& hub = HubOf(window);
        hub.PresentViewController(window.game->Initializer()->Screens()->Create(ProfileRequest{hub, publicId, tab}));
    }
};

TEST_F(PeopleTest, ChallengeLeadsToAMatch) {
    ASSERT_NO_FATAL_FAILURE(OpenBoth());
    ASSERT_NO_FATAL_FAILURE(Challenge());

    // A challenge is cancelled when the challenger switches to another program or closes the list of friends.
    engine.Pause(true);
    Pass(1);
    engine.Pause(false);
    ASSERT_TRUE(PassUntilSeen("Challenge canceled.", 5));
    ASSERT_TRUE(PassUntil([this] { return !Sees("Challenge canceled."); }, 10));
    All<UIFriendsRankingView>().front()->close->onClick();
    ASSERT_TRUE(PassUntilInHub());
    ASSERT_NO_FATAL_FAILURE(Challenge());
    All<UIFriendsRankingView>().front()->close->onClick();
    ASSERT_TRUE(PassUntilSeen("Challenge canceled.", 5));
    auto& challenges = other->game->Initializer()->Screens()->services.caches.BattleRequestsCache;
    ASSERT_TRUE(PassUntil([&] { return challenges.GetRequests().empty(); }, 10));

    ASSERT_NO_FATAL_FAILURE(Challenge());
    ASSERT_NO_FATAL_FAILURE(FollowBanner());
    other->Look("friends-asked");
    other->Touch(*other->All<UIFriendsMatchStateCellView>().front()->accept);
    ASSERT_TRUE(PassUntilBothHavePlayed());

    // The opponent's game is in the background, so this player's request for a rematch gets no answer, and the player
    // leaves. When the opponent returns, their game must say that the player has left.
    const auto both = std::exchange(meanwhile, onlyServers);
    Touch(*All<UIEndMatchView>().at(0)->rematchButton);
    ASSERT_TRUE(PassUntilSeen("Thanks, bye!", 20));
    Tap("continueButton");
    ASSERT_TRUE(PassUntilInHub());
    meanwhile = both;
    EXPECT_TRUE(PassUntilSeenByOther("Thanks, bye!")) << other->See();
    Look("rematch-left");
    other->Look("rematch-over");
}

TEST_F(PeopleTest, ChallengeCanBeRefused) {
    ASSERT_NO_FATAL_FAILURE(OpenBoth());
    ASSERT_NO_FATAL_FAILURE(Challenge());

    // While this player waits for an answer, a challenge from a third player arrives.
    Metagame::BattleRequestInfo request;
    request.TeamA.Name = "Hana";
    request.TeamB.IsPlayer = true;
    auto& friends = dynamic_cast<UIFriendsRankingViewController&>(*HubOf(*this).PresentedViewController());
    friends.ReceivedRequest(request);
    Pass(1);
    Look("friends-wait-asked");
    EXPECT_TRUE(Sees("Waiting for") && Sees("Hana")) << See();
    EXPECT_FALSE(Sees("Hana wants to play you!")) << "the list already shows the challenge, so there must be no banner";
    friends.PresentViewController(
        game->Initializer()->Screens()->Create(ProfileRequest{HubOf(*this), PlayerOf(*this).PublicId()}));
    Pass(1);
    friends.ReceivedRequest(request);
    EXPECT_TRUE(PassUntilSeen("Hana wants to play you!", 2)) << "a profile covers the list, so there must be a banner";
    Pass(0.5);
    Look("friends-profile-asked");
    friends.PresentedViewController()->Close();

    ASSERT_NO_FATAL_FAILURE(FollowBanner());
    const auto refuse = [this] {
        other->Touch(*other->All<UIFriendsMatchStateCellView>().front()->cancel);
        EXPECT_TRUE(PassUntil([this] { return other->All<UIFriendsMatchStateCellView>().empty(); }, 5)) << other->See();
    };
    refuse();

    // The other player must also be able to refuse a challenge that arrived while their window was minimised.
    other->engine.Pause(true);
    Pass(5);
    Touch(*All<UIFriendsRankingViewCell>().front()->playButton);
    ASSERT_TRUE(PassUntilSeen("Waiting for", 10));
    other->engine.Pause(false);
    Pass(3);
    refuse();
}

// The connection breaks twice before the back-end's answer has arrived: once for the challenger, and once for the
// player who accepts the challenge.
TEST_F(PeopleTest, ChallengeSurvivesALostConnection) {
    ASSERT_NO_FATAL_FAILURE(OpenBoth());
    const auto isRefused = [](GameWindow& window) { return window.Sees("can't be challenged"); };
    HubOf(*this).Presenter().ShowFriends();
    ASSERT_TRUE(PassUntil([this] { return !All<UIFriendsRankingViewCell>().empty(); }, 10)) << See();
    Pass(1);
    All<UIFriendsRankingViewCell>().front()->playButton->onClick();
    ASSERT_TRUE(other->PassUntilSeen("wants to play you!", 10));
    BreakLine();
    EXPECT_FALSE(PassUntil([&] { return isRefused(*this); }, 4)) << See();
    EXPECT_TRUE(Sees("Waiting for")) << See();

    ASSERT_NO_FATAL_FAILURE(FollowBanner());
    const auto both = std::exchange(meanwhile, onlyServers);
    other->All<UIFriendsMatchStateCellView>().front()->accept->onClick();
    ASSERT_TRUE(PassUntilSeen("MatchmakingView", 10));
    other->BreakLine();
    meanwhile = both;
    bool wasRefused = false;
    const auto plays = [&] {
        wasRefused |= isRefused(*other);
        return other->Sees("MatchView");
    };
    EXPECT_TRUE(PassUntil(plays, 60)) << See() << other->See();
    EXPECT_FALSE(wasRefused);
}

// Two friends who want to play might challenge each other at the same time. That must start a single match.
TEST_F(PeopleTest, MutualChallengesStartAMatch) {
    Backend::RunScript(engine.application.dataPath / "servers",
                       "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 40) "
                       "INSERT INTO players (publicId, privateId, name) SELECT i, i, 'Other ' || i FROM n");
    ASSERT_NO_FATAL_FAILURE(OpenBoth());
    const auto buttonOf = [](GameWindow& window) {
        const auto rows = window.All<UIFriendsRankingViewCell>();
        return rows.empty() ? nullptr : rows.front()->playButton.Get();
    };
    for (GameWindow* window : {static_cast<GameWindow*>(this), other.get()}) HubOf(*window).Presenter().ShowFriends();
    ASSERT_TRUE(PassUntil([&] { return buttonOf(*this) && buttonOf(*other); }, 10)) << See() << other->See();
    Pass(1);

    // The list of friends must keep its scroll position when somebody comes online or goes offline.
    auto& list = *All<UIFriendsRankingView>().front()->ranking->Object().Get<Platform::RowList>();
    auto& friends = game->Initializer()->Screens()->services.caches.FriendsCache;
    list.SetScrollPosition(3000);
    const int lowest = list.LastVisible();
    friends.OnFriendStatusChanged({{"publicId", "7"}, {"status", "online"}});
    Pass(0.1);
    EXPECT_EQ(list.LastVisible(), lowest + 1) << "the list must stay in place when a row is added above";
    friends.OnFriendStatusChanged({{"publicId", "7"}, {"status", "offline"}});
    list.SetScrollPosition(0);
    Pass(0.1);

    const auto point = [&](Platform::InputEvent::Kind kind) {
        for (GameWindow* window : {static_cast<GameWindow*>(this), other.get()}) {
            window->PointAt(UI::MiddleOf(*buttonOf(*window)->Object().Get<Platform::RectTransform>()), kind);
        }
        Pass(0.05);
    };
    point(Platform::InputEvent::Kind::PointerDown);
    point(Platform::InputEvent::Kind::PointerUp);
    ASSERT_TRUE(PassUntilBothSee("Starts in", 60));
    EXPECT_TRUE(Sees("No string is used up")) << See();
    ASSERT_TRUE(PassUntilBothSee("MatchView", 60));
}

TEST_F(PeopleTest, FriendsAndChallengesAreUpdatedAfterALostConnection) {
    ASSERT_NO_FATAL_FAILURE(OpenBoth());
    HubOf(*this).Presenter().ShowFriends();
    ASSERT_TRUE(PassUntilSeen("1 of 1 online", 10));
    bool isBack = false;
    const auto loads = Guild::GuildController::Instance(engine)->AccountLoaded.Add([&] { isBack = true; });
    BreakLine();
    ASSERT_TRUE(PassUntil([&] { return isBack; }, 10));
    Pass(1);

    // A challenge arrives while the other player's connection is broken.
    other->BreakLine();
    game->Initializer()->Screens()->services.clients.GetMetagameBattleRequestsClient().SendRequestMatch(
        PlayerOf(*other).PublicId(), "Tour1", {});
    const auto banners = [this] { return other->All<UIFriendInviteNotificationView>().size(); };
    EXPECT_TRUE(PassUntil([&] { return banners() > 0; }, 10)) << See() << other->See();
    other->BreakLine();
    Pass(3);
    EXPECT_EQ(banners(), 1u) << "the player must not be told of the same challenge again";
    other.reset();
    EXPECT_TRUE(PassUntilSeen("0 of 1 online", 10));
}

TEST_F(PeopleTest, ChallengesAreAnnouncedOneAfterAnother) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    UIMainHubViewController& hub = HubOf(*this);
    using Enqueueing = NotificationBannerHandler::Enqueueing;
    const auto challenge = [&hub](const std::string& name) {
        Metagame::BattleRequestInfo request;
        request.TeamA.Name = name;
        request.TeamB.IsPlayer = true;
        hub.Banners().ReceivedRequest(request);
    };
    const auto touchBanner = [this](const std::string& name) {
        for (const auto* banner : All<UIFriendInviteNotificationView>()) {
            if (banner->text->GetText().find(name) != std::string::npos) Touch(*banner->button);
        }
    };
    const auto isIn = [this](const std::string& name) {
        return std::ranges::any_of(All<UIFriendInviteNotificationView>(), [&](const auto* banner) {
            return banner->text->GetText().find(name) != std::string::npos && banner->panel->AnchoredPosition().y < 0;
        });
    };

    hub.Banners().SetEnqueueing(Enqueueing::HoldBack);
    challenge("Ann");
    challenge("Bob");
    hub.Banners().SetEnqueueing(Enqueueing::Drop);
    challenge("Cleo");
    Pass(1);
    EXPECT_TRUE(isIn("Ann") && !isIn("Bob"));
    Pass(2);
    EXPECT_TRUE(!isIn("Ann") && isIn("Bob")) << "the first banner must close early if another one is waiting";
    Pass(8);
    EXPECT_TRUE(isIn("Bob"));
    Pass(4);
    EXPECT_FALSE(isIn("Bob") || isIn("Cleo"));

    hub.Banners().SetEnqueueing(Enqueueing::Show);
    hub.ShowRanking();
    Pass(1);
    challenge("Dora");
    Pass(1);
    touchBanner("Dora");
    Pass(1);
    EXPECT_TRUE(!isIn("Dora") && Sees("LeagueHubView")) << See();
    hub.PresentedViewController()->Close();

    hub.Presenter().PresentInboxTab();
    Pass(1);
    challenge("Emil");
    Pass(11);  // so long that the banner is already closing
    touchBanner("Emil");
    ASSERT_TRUE(PassUntilSeen("FriendsRankingView", 5));
    EXPECT_FALSE(Sees("InboxView"));
    hub.PresentedViewController()->Close();

    // A player who returns to the game must be told of challenges from others, but not of their own.
    const std::string& own = PlayerOf(*this).PublicId();
    const auto team = [](const std::string& id) {
        return boost::json::array{boost::json::object{{"publicId", id}, {"name", id}, {"providerUserPicURL", ""}}};
    };
    for (const auto& [challenger, challenged] : {std::pair(own, std::string("Gus")), {"Hana", own}}) {
        game->Initializer()->Screens()->services.caches.BattleRequestsCache.AddRequest(
            {{"friendMatchId", challenger},
             {"tourId", "Tour1"},
             {"teamA", team(challenger)},
             {"teamB", team(challenged)},
             {"joined", boost::json::array{boost::json::value(challenger)}}});
    }
    game->Initializer()->OnApplicationFocus(true);
    Pass(1);
    EXPECT_TRUE(isIn("Hana wants to play you!")) << "the banner must appear when the window gets the focus: " << See();
    engine.Pause(true);
    engine.Pause(false);
    Pass(1);
    EXPECT_TRUE(isIn("Hana wants to play you!")) << See();
}

TEST_F(PeopleTest, FriendListKeepsItsOrderWhileItIsOpen) {
    using enum Metagame::PlayerOnlineStatus;
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    HubOf(*this).Presenter().ShowFriends();
    ASSERT_TRUE(PassUntilSeen("Invite friends", 10));
    Pass(1);
    auto& friends = game->Initializer()->Caches()->FriendsCache;
    const auto person = [](const std::string& name, int32_t trophies, Metagame::PlayerOnlineStatus status) {
        Metagame::UIRankingEntry entry;
        entry.Name = entry.PublicId = name;
        entry.Trophies = trophies;
        entry.OnlineStatus = status;
        return entry;
    };
    friends.UpdateFriendsRanking({person("Ann", 400, Offline), person("Ben", 300, Playing), person("Cleo", 200, Online),
                                  person("Dan", 100, Online)});
    const auto& list = *All<UIFriendsRankingViewCell>().front()->Object().GetInParents<Platform::RowList>();
    const auto cell = [&](int row) { return list.ViewOf(row)->Get<UIFriendsRankingViewCell>(); };
    const auto name = [&](int row) { return cell(row)->usernameLabel->GetText(); };
    EXPECT_EQ(name(0) + name(1) + name(2), "CleoDanBen");
    Pass(0.1);

    int touches = 0;
    const auto touched = cell(1)->visual->onClick.Add([&] { ++touches; });
    const auto point = UI::MiddleOf(*cell(1)->usernameLabel->Object().Get<Platform::RectTransform>());
    PointAt(point, Platform::InputEvent::Kind::PointerDown);
    Pass(0.05);
    friends.OnFriendStatusChanged({{"publicId", "Cleo"}, {"status", "playing"}});
    // The game updates the list like this when its window gets the focus.
    friends.UpdateFriendsRanking(std::vector(friends.FriendsRankings()));
    PointAt(point, Platform::InputEvent::Kind::PointerUp);
    Pass(0.05);
    EXPECT_EQ(touches, 1);
    friends.OnFriendStatusChanged({{"publicId", "Ann"}, {"status", "online"}});
    EXPECT_EQ(name(0) + name(1) + name(2) + name(3), "CleoDanBenAnn");
}

TEST_F(PeopleTest, PlayersCanOpenProfilesAndCopyTeams) {
    ASSERT_NO_FATAL_FAILURE(OpenBoth());
    const std::string own = PlayerOf(*this).PublicId();
    Show(*this, own);
    ASSERT_TRUE(PassUntilSeen("Win rate", 10));
    EXPECT_THAT(See(), HasSubstr("Matches"));
    Pass(1);
    Look("profile");
    Touch(*All<UIProfileView>().front()->avatarButton);
    ASSERT_TRUE(PassUntilSeen("Your picture", 5));
    Pass(1);
    Look("profile-face");
    Touch(*All<UIAvatarRowCellView>().at(5));
    ASSERT_TRUE(PassUntil([this] { return !Sees("Your picture"); }, 5));
    Pass(0.5);
    const std::string face = PlayerOf(*this).AvatarName();
    Touch(*All<UIProfileView>().front()->regionButton);
    ASSERT_TRUE(PassUntilSeen("Your region", 5));
    Pass(1);
    Tap("Asia");
    Pass(1);
    Look("profile-country");
    Tap("Afghanistan");
    ASSERT_TRUE(PassUntil([this] { return PlayerOf(*this).RegionId() == "AF"; }, 5));

    std::optional<Metagame::PlayerProfile> seen;
    const auto client = other->game->Initializer()->Screens()->services.clients.CreateMetagameProfileClient();
    client->GetPlayerProfile(own, [&](const Metagame::PlayerProfile& profile) { seen = profile; });
    ASSERT_TRUE(PassUntil([&] { return seen.has_value(); }, 10));
    EXPECT_EQ(seen->RegionFlag, "AF");
    EXPECT_EQ(seen->ProviderUserPicURL, face);

    Show(*other, own);
    ASSERT_TRUE(PassUntil([this] { return other->Sees("[Copy]"); }, 10)) << other->See();
    Pass(1);
    other->Look("profile-other");
    // The menu for copying a team closes when the player touches the button again, or touches anything else.
    for (const bool touchesButton : {true, false}) {
        other->Tap("Copy");
        ASSERT_TRUE(PassUntilSeenByOther("[3]"));
        Pass(0.7);
        if (touchesButton) {
            other->Tap("Copy");
        } else {
            other->Touch(*other->All<UIProfileView>().front()->league);
        }
        ASSERT_TRUE(PassUntil([this] { return !other->Sees("[3]"); }, 2)) << other->See();
        Pass(0.7);
    }
    other->Tap("Copy");
    Pass(1);
    other->Tap("2");
    ASSERT_TRUE(PassUntil([this] { return other->Sees("Copied to team 2"); }, 5)) << other->See();
    const auto& decks = other->game->Initializer()->Screens()->services.caches.PlayerInventoryCache.Decks();
    EXPECT_EQ(decks[1].ItemIds(), seen->ActiveDeck.ItemIds());
}

// The player opens a lost match in the match log, compares the cards, and buys the racket string that the opponent
// used.
TEST_F(PeopleTest, PlayerCanBuyTheRacketStringOfAnOpponent) {
    const std::string theirs = "string-thunder";
    ASSERT_NO_FATAL_FAILURE(EnterAsRegular());
    Show(*this, PlayerOf(*this).PublicId(), 1);
    const auto pages = [this] {
        return dynamic_cast<UI::TabBarViewController*>(HubOf(*this).PresentedViewController());
    };
    ASSERT_TRUE(PassUntil(pages, 10)) << "the profile's pictures must have been downloaded";
    // The match log must appear even if the player opens another page of the profile while the log is loading.
    for (const int page : {0, 1}) pages()->Show(page);
    ASSERT_TRUE(PassUntil([this] { return !All<UIMatchLogViewCell>().empty(); }, 10)) << See();
    Pass(1);
    Look("match-log");
    Touch(*All<UIMatchLogViewCell>().front()->compare);
    ASSERT_TRUE(PassUntilSeen("MatchLogCompareView", 5));
    Pass(1);
    Look("compare");
    const auto& inventory = game->Initializer()->Caches()->PlayerInventoryCache;
    const int32_t copies = inventory.GetCopiesOwned(theirs), coins = PlayerOf(*this).SoftCurrency();
    Touch(*All<UIComparePlayerView>().front()->opponentDeck->GetStringCard());
    ASSERT_TRUE(PassUntilSeen("ConsumableInfoView", 5));
    Pass(1);
    Look("compare-string");
    Touch(*All<UIStringPackView>().front()->buy);
    ASSERT_TRUE(PassUntil([&] { return inventory.GetCopiesOwned(theirs) > copies; }, 10)) << See();
    EXPECT_LT(PlayerOf(*this).SoftCurrency(), coins);
    Restart();
    ASSERT_TRUE(PassUntilInHub());
    EXPECT_GT(game->Initializer()->Caches()->PlayerInventoryCache.GetCopiesOwned(theirs), copies);
}

// Without a server for friends, all links lead to the player's own computer.
TEST_F(PeopleTest, GameOffersNoLinksThatFriendsCannotOpen) {
    ASSERT_NO_FATAL_FAILURE(EnterAsRegular());
    const BuildSettings shared = BuildSettings::Current();
    for (const bool isAlone : {false, true}) {
        BuildSettings::SetCurrent(isAlone ? ownSettings : shared);
        const std::string pictures = isAlone ? "alone-" : "shared-";
        HubOf(*this).Presenter().ShowFriends();
        ASSERT_TRUE(PassUntilSeen("FriendsRankingView", 10));
        Pass(1);
        Look(pictures + "friends");
        EXPECT_EQ(Sees("[Invite friends]"), !isAlone) << See();
        EXPECT_EQ(Sees("you need a server"), isAlone) << See();
        HubOf(*this).PresentedViewController()->Close();

        Show(*this, PlayerOf(*this).PublicId(), 1);
        ASSERT_TRUE(PassUntil([this] { return !All<UIMatchLogViewCell>().empty(); }, 10)) << See();
        Pass(1);
        Look(pictures + "log");
        EXPECT_EQ(All<UIMatchLogViewCell>().front()->share->Object().IsActive(), !isAlone);
        Touch(*All<UIMatchLogViewCell>().front()->compare);
        ASSERT_TRUE(PassUntilSeen("MatchLogCompareView", 5));
        Pass(1);
        Look(pictures + "compare");
        EXPECT_TRUE(Sees("Replay"));
        EXPECT_EQ(Sees("[Share]"), !isAlone) << See();
        Touch(*All<UIComparePlayerView>().front()->close);
        Pass(1);
        HubOf(*this).PresentedViewController()->Close();
        Pass(1);
    }
}

// The player has signed in on the first device, and now signs in on the second one, which already has a different
// account. The game must ask which account to keep, even while the player is choosing a picture.
TEST_F(PeopleTest, AccountConflictPopupAppearsInFrontOfAllScreens) {
    ASSERT_NO_FATAL_FAILURE(OpenBoth());
    std::vector<std::unique_ptr<HubAccountCheck>> checks;
    const auto signIn = [&](GameWindow& window) {
        Preferences::Of(window.engine).SetInt("developmentSignIn", 1);
        checks.push_back(std::make_unique<HubAccountCheck>(*window.game->Initializer()->Screens(), HubOf(window)));
        checks.back()->ScheduleEvaluateAccountConflicts();
    };
    signIn(*this);
    ASSERT_TRUE(PassUntil([this] { return !PlayerOf(*this).GooglePlayId().empty(); }, 10));

    Show(*other, PlayerOf(*other).PublicId());
    ASSERT_TRUE(PassUntil([this] { return !other->All<UIProfileView>().empty(); }, 10));
    Pass(1);
    other->All<UIProfileView>().front()->avatarButton->onClick();
    ASSERT_TRUE(PassUntilSeenByOther("AvatarSelectView"));
    signIn(*other);
    ASSERT_TRUE(PassUntilSeenByOther("AccountSyncPopupView")) << other->See();
    Pass(1);
    other->Look("account-question");
    EXPECT_FALSE(other->Sees("AvatarSelectView")) << other->See();
    other->Tap("Cancel");
    EXPECT_TRUE(PassUntil([this] { return !other->Sees("AccountSyncPopupView"); }, 5)) << other->See();
    EXPECT_TRUE(other->Sees("AvatarSelectView")) << "the player must return to the choice of a picture";
}

TEST_F(PeopleTest, InboxGiftCanBeCollectedOnlyOnce) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    HubOf(*this).Presenter().PresentInboxTab();
    ASSERT_TRUE(PassUntilSeen("COLLECT", 10));
    Pass(1);
    Look("inbox");
    const auto coins = PlayerOf(*this).SoftCurrency();
    Tap("COLLECT");
    ASSERT_TRUE(PassUntilSeen("Received", 10));
    EXPECT_EQ(PlayerOf(*this).SoftCurrency(), coins + 200);
    // The wallet moves in front of the inbox, and stays there until its counter has reached the new number of coins.
    const auto* purse = All<UIWalletView>().front();
    const auto isFull = [&] { return purse->labelCoins->GetText() == std::to_string(coins + 200); };
    const auto isOver = [&] { return purse->GetDepth() > All<UIInboxView>().front()->GetDepth(); };
    EXPECT_TRUE(PassUntil([&] { return isFull() || !isOver(); }, 10) && isFull() && isOver());
    Look("inbox-purse");
    EXPECT_TRUE(PassUntil([&] { return !isOver(); }, 2)) << "the wallet must move behind the inbox again";
    // The gift must stay collected if the player closes the inbox at once and opens it again.
    Touch(*All<UIInboxView>().front()->close);
    ASSERT_TRUE(PassUntil([this] { return !Sees("InboxView"); }, 2));
    HubOf(*this).Presenter().PresentInboxTab();
    ASSERT_TRUE(PassUntilSeen("Received", 2)) << See();
    EXPECT_FALSE(Sees("COLLECT"));
    Pass(4);
    Look("inbox-received");
    EXPECT_FALSE(Sees("COLLECT"));
}

}  // namespace
}  // namespace App
