#include <gmock/gmock.h>

#include "court/modes/practice/Lesson.h"
#include "court/modes/practice/targets/GroundTargetCollisionSystems.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/practice.h"
#include "platform/scene/SceneObject.h"
#include "tests/gameplay/simulation/FlightFixture.h"

using namespace Gameplay;
using Platform::Vector3;

namespace {

class Target final : public IGroundTarget, public Platform::Tracked {
public:
    Target(GroundTargetType type, int32_t points, Vector3 center, Vector3 size)
        : type(type), points(points), center(center), size(size) {}

    Vector3 GetPosition() const override { return center; }
    Vector3 GetLocalScale() const override { return size; }
    const std::vector<Platform::Ref<Platform::SceneObject>>& GetExtraTargets() const override { return extras; }
    int32_t GetPoints() const override { return points; }
    void PlayHighlight() override { ++highlights; }
    void ShowTap(bool) override {}
    Platform::SceneObject& Destroy() override { throw std::logic_error("unexpected call of Destroy"); }
    GroundTargetType GetTargetType() const override { return type; }

    int highlights = 0;

private:
    const GroundTargetType type;
    const int32_t points;
    const Vector3 center, size;
    const std::vector<Platform::Ref<Platform::SceneObject>> extras;
};

class LandingTest : public testing::Test {
protected:
    LandingTest() {
        for (Target* target : {&half, &corner, &beside})
            contexts.game().CreateEntity()->AddECSGroundTargetVisual(target);
        contexts.game().CreateEntity()->AddECSPracticeStroke(0.9f);
        ball.AddECSBall({.RadiusInFlight = 0.033f});
        ball.setECSLocal(true);
    }

    // The result of a landed ball: the event of the target that was hit, if any, and the total number of hits and
    // misses.
    struct Landing {
        std::optional<ECSTargetHitEventComponent> hit;
        int events = 0;
    };
    Landing FlyTo(Vector3 place) {
        const ECSFlightStateComponent flight = Drive({0, 1, -12}, place, 1.1f);
        ball.ReplaceECSFlightState(flight.InitialPosition, flight.InitialVelocity, flight.Restitution, flight.Constants,
                                   flight.RadiusInFlight, flight.NetHeight, flight.NetMeshBounds, flight.StrokeType,
                                   flight.BallParameters, flight.CollisionParameters);
        ball.eCSFlightState().GenerateTrajectory();
        Landing landing;
        for (int tick = 0; tick <= 40; ++tick) {
            ball.eCSBall().ParametricTime = static_cast<float>(tick) * 0.05f;
            collision.Execute();
            for (const GameEntity* target : hits) landing.hit = target->eCSTargetHitEvent();
            landing.events += static_cast<int>(hits.Count() + misses.Count());
            cleanup.Execute();
        }
        return landing;
    }

    ECSTennisContexts contexts{1.0f};
    Target half{GroundTargetType::Score, 1, {0, 0, 6}, {8, 1, 12}};
    Target corner{GroundTargetType::Score, 200, {3, 0, 11}, {2, 1, 2}};
    Target beside{GroundTargetType::Out, 0, {4, 0, 6}, {2, 1, 12}};
    GameEntity& ball = *contexts.game().CreateEntity();
    GameEntity& score = CreatePracticeEntity(contexts.game());
    ECSGroundTargetCollisionSystem collision{contexts.game()};
    ECSTargetEventCleanupSystem cleanup{contexts.game()};
    const Ecs::Group<GameEntity>& hits = contexts.game().GetGroup(GameMatcher::ECSTargetHitEvent);
    const Ecs::Group<GameEntity>& misses = contexts.game().GetGroup(GameMatcher::ECSTargetMissEvent);
};

}  // namespace

TEST_F(LandingTest, LastOverlappingTargetCountsOnce) {
    const Landing landing = FlyTo({2.5f, 0, 11});
    EXPECT_EQ(landing.events, 1);
    ASSERT_TRUE(landing.hit);
    EXPECT_EQ(landing.hit->GetTotalPoints(), 600);
    EXPECT_EQ(corner.highlights, 1);
    EXPECT_TRUE(ball.isECSInvisible());
    EXPECT_EQ(score.eCSPracticeScore().BallsIn, 1);
}

TEST_F(LandingTest, OutAreaTakesPrecedenceOverTargets) {
    const Landing landing = FlyTo({3.5f, 0, 11});
    ASSERT_TRUE(landing.hit);
    EXPECT_EQ(landing.hit->TargetType, GroundTargetType::Out);
    EXPECT_EQ(score.eCSPracticeScore().BallsIn, 0);
}

TEST_F(LandingTest, BallOutsideAllTargetsIsAMiss) {
    const Landing landing = FlyTo({-7, 0, 9});
    EXPECT_EQ(landing.events, 1);
    EXPECT_FALSE(landing.hit);
    EXPECT_EQ(score.eCSPracticeScore().BallsOut, 1);
}
