#include <atomic>

#include "metagame/caches/CacheCollection.h"
#include "platform/data/Files.h"
#include "platform/data/JsonText.h"
#include "screens/hub/HubScreens.h"
#include "screens/settings/SettingsScreens.h"
#include "screens/settings/UIExchangeCdkeyViewController.h"
#include "screens/settings/UISettingsViewController.h"
#include "tests/app/DayOfWeek.h"
#include "tests/app/ServedGameTest.h"
#include "tests/backend/Assets.h"

namespace App {
namespace {

using namespace Marrowvale;

// Tests what happens when a player uses the same account on two devices. Each device is simulated by a game window of
// its own.
class AccountTest : public ServedGameTest {
protected:
    explicit AccountTest(HomeServers::Settings settings = {}) : ServedGameTest(std::move(settings)) {}

    static Metagame::PlayerCache& PlayerOf(GameWindow& window) {
        return window.game->Initializer()->Caches()->PlayerCache;
    }
    static UIMainHubViewController& HubOf(GameWindow& window) {
        return dynamic_cast<UIMainHubViewController&>(*window.game->Initializer()->Wireframe().CurrentViewController());
    }
    bool PassUntilSeenBy(GameWindow& window, const std::string& text, double seconds = 15) {
        const bool isSeen = PassUntil([&] { return window.Sees(text); }, seconds);
        if (!isSeen) ADD_FAILURE() << "no " << text << " in\n" << window.See();
        return isSeen;
    }
    void OpenSettings(GameWindow& window) {
        auto& hub = HubOf(window);
        hub.PresentViewController(window.game->Initializer()->Screens()->Create(SettingsRequest{hub}));
        Pass(1);
    }
    void OpenInbox(GameWindow& window) {
        HubOf(window).Presenter().PresentInboxTab();
        Pass(1);
    }
};

// When a player signs in on a second device, the first one must say that the account is in use elsewhere. A gift that
// was collected on one device can't be collected again on the other.
TEST_F(AccountTest, AccountCanMoveToAnotherDevice) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    // If the game is connected to a friend's server, the settings screen must not offer to sign in, but show what the
    // server stores about players.
    const BuildSettings own = BuildSettings::Current();
    BuildSettings friends = own;
    friends.metagameUrl = "tcp://friend.example.org:3233";
    BuildSettings::SetCurrent(friends);
    OpenSettings(*this);
    EXPECT_FALSE(Sees("Sign in"));
    EXPECT_TRUE(Sees("Privacy"));
    Look("account-1-friends-server");
    BuildSettings::SetCurrent(own);
    Touch(*All<UISettingsView>().at(0)->close);
    Pass(1);

    OpenSettings(*this);
    EXPECT_FALSE(Sees("Privacy")) << "a game with its own servers has no such page";
    Look("account-1-settings");
    Tap("Sign in");
    ASSERT_TRUE(PassUntilSeen("Connected", 10));
    const std::string id = PlayerOf(*this).PublicId();

    OpenOther();
    ASSERT_TRUE(PassUntil([this] { return other->IsInHub(); }, 120)) << other->See();
    ASSERT_NE(PlayerOf(*other).PublicId(), id);
    OpenSettings(*other);
    other->Tap("Sign in");
    ASSERT_TRUE(PassUntilSeenBy(*other, "Already linked to Google"));
    Pass(1);
    other->Look("account-2-question");
    other->Tap("Switch");
    ASSERT_TRUE(PassUntilSeen("Playing elsewhere?", 60));
    ASSERT_TRUE(PassUntil([&] { return other->IsInHub() && PlayerOf(*other).PublicId() == id; }, 60)) << other->See();
    Pass(1);
    Look("account-3-first-device");

    OpenInbox(*other);
    ASSERT_TRUE(PassUntilSeenBy(*other, "COLLECT"));
    const int32_t coins = PlayerOf(*other).SoftCurrency();
    other->Tap("COLLECT");
    ASSERT_TRUE(PassUntil([&] { return PlayerOf(*other).SoftCurrency() > coins; }, 10));
    const int32_t richer = PlayerOf(*other).SoftCurrency();

    Tap("Play here");
    ASSERT_TRUE(PassUntilSeenBy(*other, "Playing elsewhere?"));
    ASSERT_TRUE(PassUntil([&] { return IsInHub() && PlayerOf(*this).SoftCurrency() == richer; }, 60)) << See();
    HubOf(*this).PresentedViewController()->Close();
    OpenInbox(*this);
    ASSERT_TRUE(PassUntilSeen("Received", 10));
    EXPECT_FALSE(Sees("COLLECT"));
    Look("account-4-inbox");
}

TEST_F(AccountTest, GiftCodeCanBeRedeemedOnlyOnce) {
    Platform::WriteFile(engine.application.dataPath / "servers/codes.json",
                        R"({"SUMMER": {"hardCurrency": 25}, "AUTUMN": {"hardCurrency": 5}})");
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    OpenSettings(*this);
    const int32_t gems = PlayerOf(*this).HardCurrency();
    const auto enter = [this](const char* code, bool breaksLine = false) {
        Tap("Redeem code");
        ASSERT_TRUE(PassUntilSeen("ExchangeCdkeyView", 5));
        Pass(1);
        const auto& popup = *All<UIExchangeCdkeyView>().front();
        Touch(*popup.input);
        Type(code);
        Look(std::string("code-") + code);
        if (!breaksLine) return Press(Platform::Key::Enter);
        popup.exchangedButton->onClick();
        BreakLine();
    };
    enter("SUMMER");
    ASSERT_TRUE(PassUntil([&] { return PlayerOf(*this).HardCurrency() == gems + 25; }, 10)) << See();
    ASSERT_TRUE(PassUntil([this] { return !Sees("ExchangeCdkeyView"); }, 10)) << See();
    enter("AUTUMN", true);
    ASSERT_TRUE(PassUntil([&] { return PlayerOf(*this).HardCurrency() == gems + 30; }, 10)) << See();
    EXPECT_TRUE(PassUntil([this] { return !Sees("ExchangeCdkeyView"); }, 5)) << See();
    enter("SUMMER");
    ASSERT_TRUE(PassUntilSeen("You've already collected this.", 10));
    EXPECT_EQ(PlayerOf(*this).HardCurrency(), gems + 30);
    const auto& popup = *All<UIExchangeCdkeyView>().front();
    EXPECT_EQ(popup.input->GetText(), "SUMMER");

    popup.input->SetText("WINTER");
    for (int attempt = 0; attempt < 11; ++attempt) {
        Pass(1);
        Touch(*popup.exchangedButton);
    }
    Pass(1);
    EXPECT_TRUE(Sees("Too many wrong codes.")) << See();
    Look("code-later");
}

// Acts as the operator of the game, who sends announcements to all players.
struct Announcer {
    Announcer() { Announce("rain", "Rain stops play today.", "Heute regnet es."); }

    // Writes the announcement into the configuration file that the back-end reads at the start of each day.
    void Announce(const std::string& id, const std::string& english, const std::string& german) const {
        using boost::json::object;
        const object popup{{"Enabled", true},          {"MessageId", id},
                           {"ShowType", "Daily"},      {"ForceShow", true},
                           {"UseCustomMessage", true}, {"CustomMessage", object{{"en", english}, {"de", german}}}};
        Platform::WriteFile(assets.PathOf("RemoteConfigs"),
                            Platform::Json::Write(object{{"AndroidInboxPopup", popup}}));
    }
    void BeginDay() { lead = lead.load() + std::chrono::days(1); }

    const Backend::Assets assets;
    std::atomic<TimeSpan> lead = LeadToNoon(NextMonday);
};

// Tests that announcements appear in the game.
class AnnouncementTest : protected Announcer, public AccountTest {
protected:
    AnnouncementTest()
        : AccountTest({.clock = [this] { return DeviceUtcNow() + lead.load(); }, .assetsFolder = assets.folder.path}) {
        isAwaited = [](UIMainHubTrigger news) { return news == UIMainHubTrigger::InboxPopupForce; };
    }

    bool IsAnnounced(const char* text) {
        game ? Restart() : Enter(*this);
        const auto isInHub = [this] { return (Sees("[PLAY]") || Sees("[SPIELEN]")) && !Sees("LoadingView"); };
        EXPECT_TRUE(PassUntil(isInHub, 120)) << See();
        Pass(3);
        return Sees(text);
    }
};

TEST_F(AnnouncementTest, AnnouncementAppearsOnceADay) {
    EXPECT_TRUE(IsAnnounced("Rain stops play today.")) << See();
    Look("announcement");
    EXPECT_FALSE(IsAnnounced("InboxPopupView"));
    game->Initializer()->Screens()->services.preferences.SetLanguage("de");
    EXPECT_FALSE(IsAnnounced("InboxPopupView"));
    Announce("sun", "The sun is back.", "Die Sonne ist zurück.");
    BeginDay();
    EXPECT_TRUE(IsAnnounced("Die Sonne ist zurück.")) << See();
    Look("announcement-german");
}

}  // namespace
}  // namespace App
