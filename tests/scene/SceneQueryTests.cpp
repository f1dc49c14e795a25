#include <gtest/gtest.h>

#include "platform/loop/Engine.h"
#include "scene/queries/ComponentQueries.h"
#include "scene/queries/Hierarchy.h"

using namespace Platform;

namespace {

class Obstacle : public Behaviour {};

class SceneQueryTest : public testing::Test {
protected:
    SceneQueryTest() { engine.scenes.Persistent().Create("physics").Add<PhysicsWorld>(); }

    SceneObject& CreateObstacle(Vector3 position, Vector3 size = Vector3::One) {
        SceneObject& holder = engine.scenes.Create("obstacle");
        holder.Add<Obstacle>();
        SceneObject& shape = holder.CreateChild("shape");
        shape.transform.SetPosition(position);
        shape.Add<BoxCollider>(size);
        return holder;
    }

    Engine engine{std::make_unique<ManualClock>()};
};

TEST_F(SceneQueryTest, RandomPointsStayInsideTheBox) {
    SceneObject& object = engine.scenes.Create("box");
    object.transform.localPosition = {10, 5, -3};
    auto& box = object.Add<BoxCollider>(Vector3{4, 2, 1});
    box.SetEnabled(false);
    for (int i = 0; i < 100; ++i) {
        const Vector3 point = Utils::RandomPointInBox(engine.random, box);
        EXPECT_LE(std::abs(point.x - 10), 2.05f);
        EXPECT_EQ(point.y, 0.0f);
        EXPECT_LE(std::abs(point.z + 3), 0.55f);
        EXPECT_LE(std::abs(Utils::RandomPointInBoxFromCenter(engine.random, &box).y), 1.05f);
    }
    EXPECT_TRUE(box.IsEnabled());
    EXPECT_EQ(Utils::RandomPointInBoxFromCenter(engine.random, nullptr), Vector3());
    EXPECT_EQ(Utils::RandomPositionInBox(engine.random, 0), Vector3());
}

TEST_F(SceneQueryTest, RandomPositionAvoidsObstacles) {
    SceneObject& ground = engine.scenes.Create("ground");
    auto& box = ground.Add<BoxCollider>(Vector3{10, 1, 10});
    CreateObstacle({-2.5f, 0, 0}, {5, 1, 10});  // the left half is taken
    for (int i = 0; i < 50; ++i) {
        EXPECT_GT(Utils::RandomPositionInBoxExceptCollision<Obstacle>(engine, box, 0.5f).x, 0.45f);
    }
    // Even if every collider counts as an obstacle, the box's own collider must be ignored.
    EXPECT_GT(Utils::RandomPositionInBoxExceptCollision<Collider>(engine, box, 0.5f).x, 0.45f);
    CreateObstacle({2.5f, 0, 0}, {5, 1, 10});
    const Vector3 taken = Utils::RandomPositionInBoxExceptCollision<Obstacle>(engine, box, 0.5f);
    EXPECT_LE(std::abs(taken.x), 5.1f);
}

TEST_F(SceneQueryTest, FindsObjectsAheadAndAround) {
    CreateObstacle({0, 0, 5});
    EXPECT_TRUE(Utils::AheadOther<Obstacle>(engine, {}, {0, 0, 2}, 5.0f));
    EXPECT_FALSE(Utils::AheadOther<Obstacle>(engine, {}, {0, 0, 2}, 4.0f));
    EXPECT_FALSE(Utils::AheadOther<Obstacle>(engine, {}, {0, 0, -1}, 5.0f));
    EXPECT_TRUE(Utils::SphereOverlapedOther<Obstacle>(engine, {0, 0, 3}, 1.6f));
    EXPECT_FALSE(Utils::SphereOverlapedOther<Obstacle>(engine, {0, 0, 3}, 1.4f));
}

TEST_F(SceneQueryTest, DetectsPointsInsideACollider) {
    auto& box = engine.scenes.Create("box").Add<BoxCollider>(Vector3{2, 2, 2});
    EXPECT_TRUE(Utils::IsPointWithinCollider(box, {}));
    EXPECT_TRUE(Utils::IsPointWithinCollider(box, {0.9f, -0.9f, 0}));
    EXPECT_FALSE(Utils::IsPointWithinCollider(box, {2, 0, 0}));
}

TEST_F(SceneQueryTest, NearestObjectIsWithinRangeAndNotTheTarget) {
    std::vector<SceneObject*> objects;
    for (const float x : {0.0f, 3.0f, -2.0f, 2.0f}) {
        objects.push_back(&engine.scenes.Create(""));
        objects.back()->transform.localPosition = {x, 0, 0};
    }
    EXPECT_EQ(Utils::FindNearestObject(objects, *objects[0], 5.0f), objects[2]);
    EXPECT_EQ(Utils::FindNearestObject(objects, *objects[0], 2.0f), nullptr);
}

TEST_F(SceneQueryTest, SearchesChildrenBeforeSiblings) {
    SceneObject& root = engine.scenes.Create("Ball");
    root.CreateChild("Net");
    SceneObject& shadow = root.CreateChild("BallShadow");
    SceneObject& ball = shadow.CreateChild("Ball");
    shadow.SetActive(false);
    EXPECT_EQ(Utils::FindSceneObjectNameIndex(root, "Ball"), &shadow);
    EXPECT_EQ(Utils::FindSceneObjectNameEquals(root, "Ball"), &ball);
    EXPECT_EQ(Utils::FindSceneObjectNameEquals(root, "ball"), nullptr);
    Utils::SetLayerRecursively(root, 7);
    Utils::SetTagRecursively(root, "Toy");
    EXPECT_EQ(ball.layer, 7);
    EXPECT_EQ(ball.tag, "Toy");
}

}  // namespace
