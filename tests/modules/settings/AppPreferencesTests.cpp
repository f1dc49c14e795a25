#include "modules/settings/AppPreferences.h"
#include "tests/modules/DeviceTest.h"

using namespace Marrowvale;

namespace {

struct Switches final : ISoundSwitches {
    bool sfx = true, music = true;
    bool SfxEnabled() const override { return sfx; }
    void SetSfxEnabled(bool enabled) override { sfx = enabled; }
    bool MusicEnabled() const override { return music; }
    void SetMusicEnabled(bool enabled) override { music = enabled; }
};

TEST_F(DeviceTest, SettingsSurviveARestart) {
    Switches sound;
    const auto& texts = engine.scenes.Create("texts").Add<LocalizationManager>();
    {
        AppPreferences preferences(sound, Preferences::Of(engine), texts);
        EXPECT_TRUE(sound.sfx && sound.music);
        EXPECT_EQ(preferences.GetLanguage(), "en-US");  // the default language, because this test has no language files
        EXPECT_TRUE(preferences.GetStrokeTypeIndicatorEnabled().enabled);
        EXPECT_FALSE(preferences.GetStrokeTypeIndicatorEnabled().chosen);

        preferences.SetMusicEnabled(false);
        preferences.SetLanguage("de");
        preferences.DisableStrokeTypeIndicator();
        preferences.ToggleGameplayChat();
    }
    sound = {};
    Preferences nextRun(engine);
    const AppPreferences preferences(sound, nextRun, texts);
    EXPECT_TRUE(sound.sfx);
    EXPECT_FALSE(sound.music);
    EXPECT_EQ(preferences.GetLanguage(), "de");
    EXPECT_FALSE(preferences.GetStrokeTypeIndicatorEnabled().enabled);
    EXPECT_TRUE(preferences.GetStrokeTypeIndicatorEnabled().chosen);
    EXPECT_TRUE(preferences.GetGameplayChatMuted());
}

}  // namespace
