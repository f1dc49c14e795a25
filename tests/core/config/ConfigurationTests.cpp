#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/config/DebugRuntimeConfigurationUtil.h"
#include "core/config/Defines.h"
#include "core/config/EnvironmentData.h"
#include "core/config/RemoteConfigSections.h"
#include "core/device/Preferences.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/core/TestSettings.h"
#include "tests/core/logging/LogListener.h"

using namespace Marrowvale;
using namespace Utils;

namespace {

class ConfigurationTest : public testing::Test {
protected:
    ConfigurationTest() { UseTestSettings(); }
    static std::optional<RemoteConfigurationUtil> Reply(const char* text) {
        return RemoteConfigurationUtil::FromJson(Platform::Json::Parse(text));
    }
    TemporaryFolder folder;
    const LogListener silence;
};

TEST_F(ConfigurationTest, LoginReplyOverridesTheDefaults) {
    ReleaseRuntimeConfigurationUtil configuration;
    EXPECT_TRUE(configuration.RemoteConfiguration().EnableTournaments);
    configuration.UpdateRemoteConfiguration(Reply(R"({"EnableTournaments": false, "enablebullseye": false, "unknown": 1,
        "StoreSoftAds": {"Enabled": true, "Rewards": {"SoftCurrency": 50}}, "MailboxInboxMailTypes": ["news"]})"));
    const auto& remote = configuration.RemoteConfiguration();
    EXPECT_FALSE(remote.EnableTournaments);
    EXPECT_TRUE(remote.EnableBullseye);
    EXPECT_TRUE(remote.StoreSoftAds.Enabled);
    EXPECT_EQ(remote.StoreSoftAds.SoftReward(), 50);
    EXPECT_EQ(remote.StoreSoftAds.HardReward(), 0);
    EXPECT_FALSE(remote.StoreHardAds.Enabled);
    EXPECT_EQ(remote.AndroidInboxPopup.ButtonKey, "button_got_it");
    EXPECT_EQ(remote.MailboxInboxMailTypes, std::vector<std::string>{"news"});

    // The back-end may send null for empty values.
    configuration.UpdateRemoteConfiguration(
        Reply(R"({"EnableTournaments": false, "AndroidInboxPopup": {"CustomMessage": null},
        "StoreSoftAds": {"Enabled": true, "Rewards": null}, "StoreHardAds": null, "MailboxInboxMailTypes": null})"));
    EXPECT_FALSE(configuration.RemoteConfiguration().EnableTournaments);
    EXPECT_EQ(configuration.RemoteConfiguration().StoreSoftAds.SoftReward(), 0);
    EXPECT_EQ(configuration.RemoteConfiguration().MailboxInboxMailTypes, std::nullopt);

    configuration.UpdateRemoteConfiguration(Reply(R"({"PingTTL": "soon"})"));
    EXPECT_FALSE(configuration.RemoteConfiguration().EnableTournaments) << "a broken reply changes nothing";
    configuration.UpdateRemoteConfiguration(Reply("{}"));
    EXPECT_TRUE(configuration.RemoteConfiguration().EnableTournaments);
    EXPECT_EQ(configuration.RemoteConfiguration().ToString(), "{}");
}

TEST_F(ConfigurationTest, PopupOpensOnlyBetweenItsDates) {
    const auto now = *ParseDateTime("2024-05-01T10:00:00Z");
    InboxPopupConfiguration popup;
    EXPECT_TRUE(popup.IsOpenAt(now));
    popup.Starts = "2024-05-01T12:00:00+02:00";
    popup.Ends = "2024-05-01T10:00:01Z";
    EXPECT_TRUE(popup.IsOpenAt(now));
    EXPECT_FALSE(popup.IsOpenAt(now + std::chrono::seconds(2)));
    popup.Ends = "tomorrow";
    EXPECT_FALSE(popup.IsOpenAt(now));
}

TEST_F(ConfigurationTest, DebugSettingsSurviveARestart) {
    Preferences preferences(folder / "preferences", "key");
    DebugRuntimeConfigurationUtil first(preferences);
    EXPECT_EQ(first.Error, Gameplay::ErrorType::PolarDisplacement);
    EXPECT_EQ(first.ThrottlingMean, 0.5f);
    EXPECT_EQ(first.MaxCameraDistance, 16.0f);
    first.UpdateThrottling(ThrottlingType::Custom);
    first.Set(first.ReachGizmos, true);
    first.Set(first.ScreenY, 0.25f);
    first.OverrideEnableTournaments(false);

    Preferences reopened(folder / "preferences", "key");
    reopened.SetInt("error_type", 5);
    reopened.SetInt("power_dump_mode", 7);
    DebugRuntimeConfigurationUtil second(reopened);
    EXPECT_TRUE(second.IsCustomThrottlingEnabled());
    EXPECT_TRUE(second.ReachGizmos);
    EXPECT_EQ(second.ScreenY, 0.25f);
    EXPECT_EQ(second.Error, Gameplay::ErrorType::PolarDisplacement);
    EXPECT_EQ(second.PowerDumpType, Gameplay::PowerDumpType::AbsoluteLinear);
    second.UpdateRemoteConfiguration(Reply(R"({"EnableBullseye": false})"));
    EXPECT_FALSE(second.RemoteConfiguration().EnableTournaments);
    EXPECT_TRUE(second.RemoteConfiguration().EnableBullseye);

    ReleaseRuntimeConfigurationUtil release;
    release.UpdateThrottling(ThrottlingType::Custom);
    EXPECT_FALSE(release.IsCustomThrottlingEnabled());
}

TEST_F(ConfigurationTest, SectionsAreParsedOnce) {
    std::vector<std::string> failures;
    RemoteConfigSections sections([&](const std::string& text) { failures.push_back(text); });
    StoreCurrencyAds absent;
    absent.AdsLimit = 9;
    EXPECT_EQ(sections.Get("ads", absent)->AdsLimit, 9);
    sections.SetText(R"({"ads": {"AdsLimit": 3}, "broken": {"AdsLimit": "x"}})");
    const auto ads = sections.Get("ads", absent);
    EXPECT_EQ(ads->AdsLimit, 3);
    EXPECT_EQ(sections.Get<StoreCurrencyAds>("ads"), ads);
    EXPECT_EQ(sections.Get("missing", absent)->AdsLimit, 9);
    EXPECT_TRUE(failures.empty());
    EXPECT_EQ(sections.Get("broken", absent)->AdsLimit, 9);
    EXPECT_EQ(sections.Get("broken", absent)->AdsLimit, 9);
    EXPECT_EQ(failures.size(), 1u);
    sections.SetText("[]");
    EXPECT_EQ(sections.Get("ads", absent)->AdsLimit, 9);
    EXPECT_EQ(failures.size(), 1u);
}

TEST_F(ConfigurationTest, EnvironmentBuildsReplayUrls) {
    auto environment = EnvironmentData::ProductionEnv(BuildSettings::Current(), "1.2.3");
    environment.ReplayUrl = "https://host/replay/";
    EXPECT_EQ(environment.ReplayFileUrl("a1"), "https://host/replay/a1.dkr");
    EXPECT_EQ(environment.ReplayFileUrl("a1.dkr"), "https://host/replay/a1.dkr");
    EXPECT_EQ(environment.ReplayFileUrl("../x?y"), "https://host/replay/..%2Fx%3Fy.dkr");
    auto other = environment;
    other.Id = "dev";
    EXPECT_TRUE(environment == other);
    EXPECT_FALSE(environment.Equals(other));

    Preferences preferences(folder / "preferences", "key");
    EXPECT_TRUE(Defines::ChallengeNotificationsEnabled(preferences));
    Defines::SetChallengeNotificationsEnabled(preferences, false);
    EXPECT_FALSE(Defines::ChallengeNotificationsEnabled(Preferences(folder / "preferences", "key")));
}

}  // namespace
