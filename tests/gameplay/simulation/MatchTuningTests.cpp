#include <gtest/gtest.h>

#include <boost/json.hpp>

#include "core/device/Preferences.h"
#include "gameplay/simulation/tuning/GameRemoteConfig.h"
#include "gameplay/simulation/tuning/IntermissionParams.h"
#include "gameplay/simulation/tuning/SwipeTimeGameplayParametersAsset.h"
#include "gameplay/simulation/tuning/VisualParameters.h"
#include "tests/core/TemporaryFolder.h"

using namespace Gameplay;

namespace {

GameRemoteConfig FromText(const char* text) {
    return GameRemoteConfig::FromJson(boost::json::parse(text).as_object());
}

TEST(GameRemoteConfig, ReplacesWhatMakesNoSense) {
    EXPECT_EQ(FromText(R"({"maxTTL": 3, "fixedDeltaTime": 0.02})"), (GameRemoteConfig{3, 0.02f}));
    EXPECT_EQ(FromText(R"({"maxTTL": 0, "fixedDeltaTime": -1})"), (GameRemoteConfig{2.25f, 0.05f}));
    EXPECT_EQ(FromText(R"({"maxTTL": "long", "fixedDeltaTime": 1e300})"), (GameRemoteConfig{2.25f, 0.05f}));
    EXPECT_FALSE((GameRemoteConfig{2, 0}).IsValid());
}

TEST(GameRemoteConfig, IsKeptForMatchesWithoutABackEnd) {
    const TemporaryFolder folder;
    Marrowvale::Preferences preferences(folder.path / "preferences", "key");
    EXPECT_EQ(GameRemoteConfig::Stored(preferences), GameRemoteConfig{});
    GameRemoteConfig{3, 0.02f}.Store(preferences);
    EXPECT_EQ(GameRemoteConfig::Stored(Marrowvale::Preferences(folder.path / "preferences", "key")),
              (GameRemoteConfig{3, 0.02f}));
    preferences.SetFloat("gameplay_fixed_delta_time", 0);
    EXPECT_EQ(GameRemoteConfig::Stored(preferences), (GameRemoteConfig{3, 0.05f}));
}

TEST(Intermissions, CountWholeTicksASecond) {
    const StandardIntermissionParams usual(0.05f);
    EXPECT_EQ(usual.IntermissionTicks, 24);
    EXPECT_EQ(usual.OfficialReviewTicks, 32);
    EXPECT_EQ(usual.NoReviewTicks, 16);
    EXPECT_EQ(usual.MatchEndIntermissionTicks, 60);
    EXPECT_EQ(StandardIntermissionParams(0.03f).OfficialReviewTicks, 53);
}

TEST(SwipeLength, IsThatOfAPhoneAndShorterOnTablets) {
    SwipeTimeGameplayParametersAsset parameters;
    parameters.SetScreenDpi(100);
    EXPECT_FLOAT_EQ(parameters.LengthNormalizationWithSwipeLength(100, 690, 0), 326);
    EXPECT_FLOAT_EQ(parameters.LengthNormalizationWithSwipeLength(100, 700, 0), 191.7647f);
}

}  // namespace
