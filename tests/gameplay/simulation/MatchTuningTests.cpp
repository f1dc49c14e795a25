#include <gtest/gtest.h>

#include <boost/json.hpp>

#include "core/device/Preferences.h"
#include "gameplay/simulation/tuning/GameRemoteConfig.h"
#include "gameplay/simulation/tuning/IntermissionParams.h"
#include "gameplay/simulation/tuning/SwipeTimeGameplayParametersAsset.h"
#include "gameplay/simulation/tuning/VisualParameters.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/gameplay/Tune.h"

using namespace Gameplay;

namespace {

GameRemoteConfig FromText(const char* text) { return GameRemoteConfig::FromJson(boost::json::parse(text).as_object()); }

TEST(GameRemoteConfig, InvalidValuesAreReplacedByDefaults) {
    EXPECT_EQ(FromText(R"({"maxTTL": 3, "fixedDeltaTime": 0.02})"), (GameRemoteConfig{3, 0.02f}));
    EXPECT_EQ(FromText(R"({"maxTTL": 0, "fixedDeltaTime": -1})"), (GameRemoteConfig{2.25f, 0.05f}));
    EXPECT_EQ(FromText(R"({"maxTTL": "long", "fixedDeltaTime": 1e300})"), (GameRemoteConfig{2.25f, 0.05f}));
    EXPECT_FALSE((GameRemoteConfig{2, 0}).IsValid());
}

TEST(GameRemoteConfig, ConfigIsStoredForOfflineMatches) {
    const TemporaryFolder folder;
    Marrowvale::Preferences preferences(folder.path / "preferences", "key");
    EXPECT_EQ(GameRemoteConfig::Stored(preferences), GameRemoteConfig{});
    GameRemoteConfig{3, 0.02f}.Store(preferences);
    EXPECT_EQ(GameRemoteConfig::Stored(Marrowvale::Preferences(folder.path / "preferences", "key")),
              (GameRemoteConfig{3, 0.02f}));
    preferences.SetFloat("gameplay_fixed_delta_time", 0);
    EXPECT_EQ(GameRemoteConfig::Stored(preferences), (GameRemoteConfig{3, 0.05f}));
}

TEST(Intermissions, IntermissionsAreConvertedToTicks) {
    const StandardIntermissionParams usual(0.05f);
    EXPECT_EQ(usual.IntermissionTicks, 24);
    EXPECT_EQ(usual.OfficialReviewTicks, 32);
    EXPECT_EQ(usual.NoReviewTicks, 16);
    EXPECT_EQ(usual.MatchEndIntermissionTicks, 60);
    EXPECT_EQ(StandardIntermissionParams(0.03f).OfficialReviewTicks, 53);
}

TEST(SwipeLength, SwipeLengthIsScaledDownOnTablets) {
    SwipeTimeGameplayParametersAsset parameters;
    parameters.SetScreenDpi(100);
    EXPECT_FLOAT_EQ(parameters.LengthNormalizationWithSwipeLength(100, 690, 0), 326);
    EXPECT_FLOAT_EQ(parameters.LengthNormalizationWithSwipeLength(100, 700, 0), 191.7647f);
}

// The screen doesn't show the ball exactly where it is in the simulation. Four curves convert the simulated flight time
// into the displayed one. To tell the curves apart, each one multiplies the time by a different factor: 2, 0.5, 4 or
// 0.25.
TEST(BallVisuals, CurvesWarpTheDrawnFlightTime) {
    const auto curve = [](const char* keys) { return std::string("[") + keys + "]"; };
    BallVisualParamesAsset visuals;
    Tune(visuals, "{\"ballVisualTimeUntilStrokeContact\": " + curve("[0, 0], [1, 2]") +
                      ", \"ballVisualTimeScaleAfterStroke\": " + curve("[0, 0], [1, 0.5]") +
                      ", \"ballVisualTimeUntilStrokeContactWithLatency\": " + curve("[0, 0], [1, 4]") +
                      ", \"ballVisualTimeScaleAfterStrokeWithLatency\": " + curve("[0, 0], [1, 0.25]") + "}");
    const BallVisualParamesAsset& v = visuals;
    const std::pair<float, float> cases[] = {
        {v.TranslatedBallVisualTimeUntilStrokeContact(1, 4), 2},
        {v.TranslatedBallVisualTimeAfterStroke(1, 4), 0.5f},
        {v.TranslatedBallVisualTimeUntilStrokeContactWithLatency(1, 4), 4},
        {v.TranslatedBallVisualTimeUntilStrokeContactWithLatency(1, 4, 2), 2},
        {v.TranslatedBallVisualTimeAfterStrokeWithLatency(1, 4), 0.25f},
        {v.TranslatedBallParametricVisualTime(2.6f, 2, 0.5f), 4 + 0.05f},
        {v.TranslatedBallParametricVisualTime(1, 2, 0.5f), 2},
        {v.TranslatedBallParametricVisualTimeWithLatency(2.6f, 2, 0.5f, 0.2f), 8 + 0.1f},
        {v.TranslatedBallParametricVisualTimeWithLatencyBeforeReceive(0.5f, 2), 2},
        // When the player decides to receive the ball, the displayed ball is already 2 s into its flight. The player
        // strikes it 5 s into the flight, so the curve applies to the remaining 3 s.
        {v.TranslatedBallParametricVisualTimeWithLatencyAfterReceiveUntilStroke(1.5f, 0.5f, 2, 5), 2 + 3 * 0.8f},
        {v.TranslatedBallParametricVisualTimeWithLatencyAfterReceive(1.5f, 0.5f, 1.3f, 2, 5, 0.4f),
         0.05f + 2 + 3 * 0.8f},
    };
    for (const auto& [drawn, expected] : cases) EXPECT_NEAR(drawn, expected, 1e-4f) << &drawn - &cases[0].first;
}

}  // namespace
