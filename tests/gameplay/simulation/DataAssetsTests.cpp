// Tests the data files that ship with the game.

#include <gtest/gtest.h>

#include "flight/NetCollider.h"
#include "gameplay/simulation/strokes/StrokeMetadataUtil.h"
#include "gameplay/simulation/strokes/StrokeUtil.h"
#include "gameplay/simulation/tuning/GameplayParametersManager.h"
#include "model/cards/attributes/PhysicsAggregator.h"
#include "model/matches/ArenaCourtAssets.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"
#include "tests/metagame/ShippedConfigs.h"

using namespace Gameplay;

namespace {

// The files are loaded on first use and then shared by the tests. Each test calls
// CreateMatchAssets for assets that it may change.
const GameplayParametersManager& Files() {
    static const GameplayParametersManager files;
    return files;
}

// Ignores the height of the point, because areas on the court are rectangles in x and z.
bool Covers(Rect area, Vector3 point) { return area.Contains({point.x, point.z}); }

TEST(DataAssets, EveryMatchHasItsOwnCopyOfTheAssets) {
    const auto one = Files().CreateMatchAssets();
    const auto other = Files().CreateMatchAssets();
    // The check can only notice shared data while the shipped values differ from 9.
    one->TourCourtProperties.GetCourtTerrainProperties("Tour1").SetRecoverTimeMultiplier(9);
    one->Config.SwipeTimeParameters.SetScreenDpi(9);
    EXPECT_NE(other->TourCourtProperties.GetCourtTerrainProperties("Tour1").RecoverTimeMultiplier(), 9);
    EXPECT_NE(other->Config.SwipeTimeParameters.ScreenDpi(), 9);
    EXPECT_EQ(one->Config.IntermissionParameters.IntermissionTicks, 24);
}

TEST(DataAssets, ArenasCanBeLoaded) {
    // Subfolders aren't searched, and each entry must load as an arena. A missing folder throws an
    // exception, but an empty one passes without checking anything.
    for (const auto& file : std::filesystem::directory_iterator(Platform::AssetsFolder() / "gameplay/arenas")) {
        EXPECT_NE(Platform::LoadDataAsset<ArenaCourtAssets>(file.path()).SceneName, "") << file.path();
    }
}

// Balls collide with the shape in NetCollider, but the rest of the game gets the net's height from the court's data
// file. The two heights must be equal.
TEST(DataAssets, NetHeightMatchesItsCollider) {
    const auto assets = Files().CreateMatchAssets();
    // Covers both posts, the centre and a point on each side, so a slope that differs between the
    // sides is noticed as well.
    for (const float x : {-NetCollider::PostX, -2.0f, 0.0f, 3.3f, NetCollider::PostX}) {
        EXPECT_FLOAT_EQ(assets->SinglesCourtProperties.GetNetHeight(x, 0), NetCollider::HeightAt(x)) << x;
    }
}

TEST(DataAssets, PlayersStartInTheirWalkAreasAndServeDiagonally) {
    const auto assets = Files().CreateMatchAssets();
    const TennisCourtPropertiesAsset& court = assets->SinglesCourtProperties;
    for (const auto half : {HalfCourtSide::Negative, HalfCourtSide::Positive}) {
        const auto other = half == HalfCourtSide::Negative ? HalfCourtSide::Positive : HalfCourtSide::Negative;
        // Multiplying a z coordinate by depth makes it positive on the server's own half. For the
        // negative half, a server at z = -12 gives 12, which is behind the baseline at 11.885.
        const float depth = half == HalfCourtSide::Negative ? -1.0f : 1.0f;
        for (const auto side : {CourtSide::AdCourt, CourtSide::DeuceCourt}) {
            const Vector3 server = court.GetServePosition(side, half);
            const Vector3 receiver = court.GetServeReceivePosition(side, half);
            // The half is that of the server, but the rectangle returned for it lies across the
            // net.
            const Platform::Vector2 target = court.GetServiceInboundsRect(side, half).Center();
            EXPECT_TRUE(Covers(court.GetServerWalkArea(side, half), server));
            EXPECT_TRUE(Covers(court.GetServiceReceiverWalkArea(side, half), receiver));
            EXPECT_TRUE(Covers(court.GetRallyWalkArea(half), receiver));
            EXPECT_GT(server.z * depth, 11.885f);
            EXPECT_LT(target.y * depth, 0) << "the service box is across the net";
            // The product is negative only if the two points lie on different sides of the centre
            // line x = 0.
            EXPECT_LT(target.x * server.x, 0) << "the service box is diagonal to the server";
            // The receiver plays on the other half but is looked up with the same side. A positive
            // product means that receiver and service box are on the same side of the centre line.
            EXPECT_GT(target.x * court.GetServeReceivePosition(side, other).x, 0)
                << "the receiver waits behind the service box";
            // For a player who faces the net, the deuce side is on the right.
            EXPECT_GT(server.x * -depth * (side == CourtSide::DeuceCourt ? 1.0f : -1.0f), 0);
        }
        // As with the service box, the half is that of the striker, so a rally ball from the
        // negative half has to land at positive z.
        EXPECT_TRUE(court.GetRallyInboundsRect(half).Contains({0, -depth * 5}));
    }
}

TEST(DataAssets, AccuracyScoreCanBeCalculatedFromTheError) {
    const auto assets = Files().CreateMatchAssets();
    const GameplayParamsAsset& parameters = assets->Config.Parameters;
    for (int score = 0; score <= 100; score += 5) {
        // Converts a score to an error and back. The result may be off by one point, but a curve
        // that is flat or not monotonic would miss by more.
        EXPECT_NEAR(parameters.ScoreByRadialError(parameters.RadialErrorByScore(score)), score, 1) << score;
    }
}

// Every stroke must have an animation in which the racket touches the ball. Otherwise, the stroke would never be
// completed, and the player could no longer move.
TEST(DataAssets, EveryStrokeHasAnimations) {
    const auto assets = Files().CreateMatchAssets();
    const AnimationMetadata& animations = assets->Config.AnimationMetadata;
    const Vector3 center{0, 1.35f, -12};
    int strokes = 0;
    // Turns one kind of contact into its variants for four swing speeds and looks up the
    // animations of each. A failed ASSERT leaves only this function, so the scan below continues,
    // and that variant isn't counted in strokes.
    const auto check = [&](StrokeType contact) {
        for (const float speed : {0.1f, 0.5f, 0.8f, 1.0f}) {
            const StrokeType type = StrokeUtil::AddStrokeTypeStrenght(contact, speed);
            ASSERT_TRUE(animations.FindPrepare(type)) << static_cast<int>(type);
            ASSERT_TRUE(animations.FindSwing(type)) << static_cast<int>(type);
            // The durations are converted to whole ticks, so the result depends on the step
            // length. With either step, the contact must come at least one tick after the start
            // and before the stroke ends.
            for (const float step : {0.02f, 0.05f}) {
                const int ticks = StrokeMetadataUtil::GetStrokeTickDuration(type, step, animations);
                const int contactTicks = StrokeMetadataUtil::GetStrokeContactTimeTickDuration(type, step, animations);
                EXPECT_GE(contactTicks, 1);
                EXPECT_LT(contactTicks, ticks);
            }
            ++strokes;
        }
    };
    // Scans contact points to both sides of the player, from near the ground to above the head and
    // in front of and behind the centre, each with and without a volley.
    for (float x = -1.4f; x <= 1.4f; x += 0.1f) {
        for (float y = 0.1f; y <= 3; y += 0.2f) {
            for (const float z : {-0.7f, 0.0f, 0.7f}) {
                for (const bool volley : {false, true}) {
                    check(StrokeUtil::GetStrokeContactStrokeType(false, false, volley, 0.85f, center,
                                                                 {x, y, center.z + z}, {0.1f, 0, -8}));
                }
            }
        }
    }
    // The scan passes false for the second flag throughout, so this call covers the strokes for
    // which it is true.
    check(StrokeUtil::GetStrokeContactStrokeType(false, true, false, 0.85f, center, center, {}));
    // The scan yields about 10,000 variants. This limit fails the test if the loops hardly run, in
    // which case the checks above would prove nothing.
    EXPECT_GT(strokes, 1000);
}

TEST(DataAssets, EveryCharacterHasValidAttributes) {
    const auto items = ShippedConfigs::Items();
    const Metagame::PhysicsAggregator aggregator(items);
    const auto assets = Files().CreateMatchAssets();
    for (const auto& [id, item] : items.Items()) {
        if (!item.IsCharacter()) continue;
        // Both ends count: level 0 and the highest level must have valid attributes too.
        for (int level = 0; level <= item.GetMaxLevel(); ++level) {
            // The list holds only the character, so its own values must be sufficient without help
            // from other items.
            const auto attributes = aggregator.GetAttributes(std::array{Metagame::ServerItem{id, level}});
            const auto curves =
                assets->CharacterCurveParameters.GetBallScoringCurves(attributes.Physics.BallScoreAttributes);
            // The curves are looked up by the character's score attributes, so a value without a
            // matching curve shows up here as null.
            EXPECT_TRUE(curves.ScoreByBallSpeedCurve && curves.ScoreByBallRelativeHeightCurve &&
                        curves.ScoreByBallDistanceCurve && curves.NormalizedScoreByNormalizedHandicapTimeCurve);
            // The match divides by each of these values, so none of them may be 0.
            for (const float value :
                 {attributes.Physics.CharacterSpeed, attributes.Physics.MaxShotSpeed, attributes.Physics.Reach,
                  attributes.Physics.ForehandAttributes.Accuracy, attributes.Physics.BackhandAttributes.Accuracy,
                  attributes.Physics.VolleyAttributes.Accuracy, attributes.Physics.ServeAttributes.Power,
                  attributes.DeckDependent.MaxPenalizedHandicapTime}) {
                // Also fails for negative values and for values that aren't numbers.
                EXPECT_GT(value, 0) << id;
            }
        }
    }
    // The setup refers to characters by id only, so an item that is missing from the shipped items
    // would otherwise go unnoticed until a match uses it.
    for (const Metagame::ServerItem& item : assets->BullseyeSetupNormal.CharacterItem())
        EXPECT_TRUE(items.HasItem(item.Id));
}

}  // namespace
