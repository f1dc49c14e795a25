#include "net/client/CheatsApplier.h"

#include <gtest/gtest.h>

namespace {

TEST(CheatsApplier, RequestsTheConfiguredCheats) {
    IRuntimeConfigurationUtil configuration;
    const Metagame::CheatsApplier applier(configuration);
    const auto release = applier.MakeMessage("token", "match", "player");
    EXPECT_EQ(release.AccessToken + release.MatchId + release.SenderId, "tokenmatchplayer");
    EXPECT_FALSE(release.HandicappedReach || release.StatsOverride || release.WinMatch || release.LoseMatch ||
                 release.CancelMatch);
    EXPECT_EQ(release.StatsOverrideInfo, "");
    EXPECT_EQ(release.SlowdownFactor, -1.0f);

    configuration.BallHeightScoreCheat.ScoreByBallRelativeHeightCurveIndex = 2;
    EXPECT_TRUE(applier.MakeMessage("", "", "").StatsOverride);
    EXPECT_EQ(applier.MakeMessage("", "", "").StatsOverrideInfo, R"({"scoreByBallHeightCurveIndex":2})");
    configuration.StatsOverride = true;
    configuration.StatsOverrideInfo = R"({"speed": 3})";
    EXPECT_EQ(applier.MakeMessage("", "", "").StatsOverrideInfo, R"({"speed":3,"scoreByBallHeightCurveIndex":2})");
}

}  // namespace
