#include <gmock/gmock.h>

#include "court/modes/practice/drills/BallMachineScripts.h"
#include "court/modes/practice/drills/GroundTargetDrills.h"
#include "court/modes/practice/drills/GroundTargetFactorySequencedTargetHitPracticeManager.h"
#include "court/presentation/targets/PracticeUtil.h"
#include "ecs/generated/components/practice.h"

using namespace Gameplay;
using Platform::Vector3;
using testing::ElementsAre;

namespace {

using Targets = GroundTargetManager::Targets;

// Returns how many points each target at this position is worth. u and v are fractions of the width and depth of the
// ball machine's half.
std::vector<int32_t> PointsAt(const Targets& targets, float u, float v) {
    const float x = (u - 0.5f) * GroundTargetParams::StrokeArea.x, z = v * GroundTargetParams::StrokeArea.y;
    const auto covers = [&](const GroundTargetParams& target) {
        return std::abs(x - target.Position.x) < target.Scale.x / 2 &&
               std::abs(z - target.Position.z) < target.Scale.y / 2;
    };
    std::vector<int32_t> found;
    for (const GroundTargetParams& target : targets) {
        if (covers(target)) found.push_back(target.Points);
        for (const GroundTargetParams& extra : target.ExtraTargets) {
            if (covers(extra)) found.push_back(extra.Points);
        }
    }
    return found;
}

}  // namespace

TEST(GroundTargetTest, TargetIsPlacedRelativeToTheHalf) {
    const GroundTargetParams::ColorScheme colors;
    using Params = GroundTargetParams;
    const Params strip(0, {-0.166f, 0}, {0, 1}, Params::Left | Params::Top, colors, Params::PointsSizeCategory::BigSize,
                       GroundTargetType::Out);
    EXPECT_NEAR(strip.Position.x, -4.79809f, 1e-4f);
    EXPECT_FLOAT_EQ(strip.Position.z, 5.945f);
    EXPECT_NEAR(strip.Scale.x, 1.36618f, 1e-4f);
    EXPECT_FLOAT_EQ(strip.Scale.y, 11.89f);
    EXPECT_EQ(strip.BorderMask, Platform::Vector4(1, 0, 0, 1));
}

TEST(GroundTargetTest, FixedDrillCoversTheHalfAndFavoursCorners) {
    const Targets targets = GroundTargetFactoryTargetHitPracticeManager().GenerateNextTarget();
    for (float u = 0.01f; u < 1.0f; u += 0.035f) {
        for (float v = 0.01f; v < 1.0f; v += 0.035f) EXPECT_EQ(PointsAt(targets, u, v).size(), 1u) << u << ", " << v;
    }
    EXPECT_THAT(PointsAt(targets, 0.05f, 0.05f), ElementsAre(200));
    EXPECT_THAT(PointsAt(targets, 0.5f, 0.9f), ElementsAre(150));
    EXPECT_THAT(PointsAt(targets, 0.2f, 0.4f), ElementsAre(100));
    EXPECT_THAT(PointsAt(targets, 0.5f, 0.5f), ElementsAre(40));
}

TEST(GroundTargetTest, TargetsMoveIntoTheCornersAndStartAgain) {
    GroundTargetFactorySequencedTargetHitPracticeManager drill;
    EXPECT_THAT(PointsAt(drill.GenerateNextTarget(), 0.3f, 0.6f), ElementsAre(2));
    EXPECT_THAT(PointsAt(drill.GenerateNextTarget(), 0.3f, 0.6f), ElementsAre(1));
    EXPECT_THAT(PointsAt(drill.GenerateTarget(9), 0.3f, 0.4f), ElementsAre(2));

    const Targets corners = drill.GenerateTarget(3);
    EXPECT_THAT(PointsAt(corners, 0.1f, 0.1f), ElementsAre(150));
    EXPECT_THAT(PointsAt(corners, 0.9f, 0.7f), ElementsAre(100));
    EXPECT_THAT(PointsAt(corners, 0.3f, 0.9f), ElementsAre(100));
    EXPECT_THAT(PointsAt(corners, 0.5f, 0.1f), ElementsAre(50));
    EXPECT_THAT(PointsAt(corners, 0.1f, 0.5f), ElementsAre(50));

    const Targets deepRight = drill.GenerateTarget(4);
    EXPECT_THAT(PointsAt(deepRight, 0.55f, 0.9f), ElementsAre(50));
    EXPECT_THAT(PointsAt(deepRight, 0.9f, 0.6f), ElementsAre(50));
    EXPECT_THAT(PointsAt(deepRight, 0.9f, 0.3f), ElementsAre(0));
}

TEST(PracticeUtilTest, StrokesAreRatedByStrengthAndTargetsByPoints) {
    using enum PracticeUtil::StrokeStrength;
    EXPECT_EQ(PracticeUtil::GetStrokeStrength(0.5f), Weak);
    EXPECT_EQ(PracticeUtil::GetStrokeStrength(0.75f), Regular);
    EXPECT_EQ(PracticeUtil::GetStrokeStrength(0.7501f), Strong);
    std::vector<int32_t> levels;
    for (const int32_t points : {0, 99, 100, 150, 200, 300}) levels.push_back(PracticeUtil::GetLevelByPoints(points));
    EXPECT_THAT(levels, ElementsAre(0, 0, 1, 2, 3, 0));
    EXPECT_STREQ(PracticeUtil::GetPointsMessageKey(150), "tutorial_target_perfect_done");
}

TEST(BallMachineScriptTest, ScriptedSequenceNeverEnds) {
    Contexts contexts;
    PointsSequencedBallMachineCommandsManager(contexts.game()).AddCommands();
    const auto commands = contexts.game().GetGroup(GameMatcher::ECSBallMachineCommand).GetEntities();
    ASSERT_EQ(commands.Size(), 31u);
    EXPECT_EQ(commands[4]->eCSBallMachineCommand().OrderId, 4);
    EXPECT_EQ(commands[4]->eCSBallMachineVelocity().Value, Vector3(0, 4, -24));
    EXPECT_EQ(commands[30]->eCSBallMachineRepetitions().Value, INT32_MAX);
}
