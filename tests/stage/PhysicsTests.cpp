/*
 * Tests collisions, triggers and queries of the physics world on a floor whose surface is at y =
 * 0. Steps() advances the clock by 0.02 s per frame and lets the engine run the physics. Bodies
 * move by their velocity, while the balls from CreateBall() have only a collider and are moved
 * through their transform. The queries are called directly on the world, with layer masks where
 * the floor must be told apart from the balls.
 */
#include "stage/physics/PhysicsWorld.h"

#include <gtest/gtest.h>

#include "platform/loop/Engine.h"
#include "stage/physics/RigidBody.h"

using namespace Platform;

namespace {

class PhysicsTest : public testing::Test {
protected:
    PhysicsTest() {
        engine.time.fixedDeltaTime = 0.02f;
        SceneObject& floor = engine.scenes.Create("floor");
        // The box is 1 high and its centre is at -0.5, so its upper side is at 0.
        floor.transform.localPosition = {0, -0.5f, 0};
        // The masks 1u << 3 in the tests below select this layer.
        floor.layer = 3;
        auto& collider = floor.Add<BoxCollider>(Vector3{40, 1, 40});
        collider.restitution = 0.8f;
    }
    // The frame time equals the fixedDeltaTime set above, so a frame normally does one physics
    // step. A test that changes fixedDeltaTime no longer has this match.
    void Steps(int count) {
        for (int i = 0; i < count; ++i) {
            clock->Advance(0.02);
            engine.RunFrame();
        }
    }
    SceneObject& CreateBall(Vector3 position) {
        SceneObject& ball = engine.scenes.Create("ball");
        ball.transform.localPosition = position;
        ball.Add<SphereCollider>(0.033f).restitution = 0.9f;
        return ball;
    }

    ManualClock* clock = new ManualClock;
    Engine engine{std::unique_ptr<Clock>(clock)};
    // This is created before the constructor's body runs, so the world exists when the floor gets
    // its collider.
    PhysicsWorld& world = engine.scenes.Persistent().Create("physics").Add<PhysicsWorld>();
};

TEST_F(PhysicsTest, ABallBouncesLowerAndLowerAndComesToRest) {
    SceneObject& object = engine.scenes.Create("ball");
    object.transform.localPosition = {0, 2, 0};
    auto& body = object.Add<RigidBody>(0.057f);
    auto& collider = object.Add<SphereCollider>(0.033f);
    collider.restitution = 0.9f;
    int hits = 0;
    float fastest = 0.0f;
    // The callback refers to the two counters, so its handle is declared after them and destroyed
    // before them.
    const auto heard = collider.onCollision.Add([&](const Collision& collision) {
        EXPECT_EQ(collision.other.Object().name, "floor");
        EXPECT_NEAR(collision.normal.y, 1.0f, 0.01f);
        // The ball moves down when it hits, so its y velocity is negative and is turned around
        // here.
        fastest = std::max(fastest, -collision.relativeVelocity.y);
        ++hits;
    });
    Steps(40);  // the ball falls for 0.63 s
    EXPECT_EQ(hits, 1);
    // A fall of almost 2 m takes 0.63 s, and 9.81 * 0.63 is about 6.2 m/s.
    EXPECT_NEAR(fastest, 6.2f, 0.3f);
    float highest = 0.0f;
    // After 0.8 s the ball is on its way up, so the top of the first bounce lies within the next
    // 40 steps.
    for (int i = 0; i < 40; ++i) {
        Steps(1);
        highest = std::max(highest, body.Position().y);
    }
    EXPECT_GT(highest, 0.5f);
    EXPECT_LT(highest, 1.5f);
    Steps(600);
    // At rest, the centre is one radius above the floor.
    EXPECT_NEAR(body.Position().y, 0.033f, 0.02f);
}

// Matches use long physics steps, so a fast ball could skip through a wall between two steps.
TEST_F(PhysicsTest, NoBallPassesThroughAWallOrTheFloor) {
    engine.time.fixedDeltaTime = 0.05f;
    SceneObject& wall = engine.scenes.Create("wall");
    // The wall is 1 thick, so its front is at z = 10.
    wall.transform.localPosition = {0, 3, 10.5f};
    wall.Add<BoxCollider>(Vector3{40, 6, 1}).restitution = 1.0f;
    SceneObject& object = engine.scenes.Create("ball");
    auto& body = object.Add<RigidBody>(0.057f);
    object.Add<SphereCollider>(0.033f).restitution = 0.7f;
    Steps(5);
    // At 30 m/s the ball covers 1.5 m in a step of 0.05 s, which is more than the wall's
    // thickness. Its position at the end of a step is therefore not enough to find the hit.
    for (const float forward : {0.5f, 2.8f, 9.0f, 30.0f}) {
        for (const float upward : {-8.0f, -0.7f, 2.0f}) {
            body.SetPosition({0, 0.09f, 9.81f});
            body.SetVelocity({0.6f, upward, forward});
            // These 50 frames last 1 s, which is about 20 physics steps here.
            Steps(50);
            EXPECT_LT(body.Position().z, 10.0f) << forward << ", " << upward;
            EXPECT_GT(body.Position().y, 0.0f) << forward << ", " << upward;
        }
    }
}

TEST_F(PhysicsTest, TriggersDetectObjectsThatPassWithinOneStep) {
    SceneObject& gate = engine.scenes.Create("gate");
    gate.transform.localPosition = {0, 1, 0};
    auto& trigger = gate.Add<BoxCollider>(Vector3{2, 2, 0.1f});
    trigger.isTrigger = true;
    std::vector<std::string> log;
    const auto entered =
        trigger.onTriggerEnter.Add([&](Collider& other) { log.push_back("in " + other.Object().name); });
    const auto left = trigger.onTriggerExit.Add([&](Collider& other) { log.push_back("out " + other.Object().name); });
    SceneObject& ball = CreateBall({0, 1, -0.4f});
    Steps(2);
    // The ball is still 0.4 from the middle of the gate, which is only 0.1 thick.
    EXPECT_TRUE(log.empty());
    ball.transform.localPosition.z = 0.4f;  // jumps from one side of the gate to the other
    Steps(2);
    // The ball is never inside the gate at the end of a step, so its path must be checked. Both
    // events must come, and in this order.
    EXPECT_EQ(log, (std::vector<std::string>{"in ball", "out ball"}));
    ball.transform.localPosition.z = 0.0f;
    Steps(5);
    // The ball now stays inside, so there is one more entry and no repetition in the later steps.
    EXPECT_EQ(log.size(), 3u);
}

TEST_F(PhysicsTest, RaysHitOnlyTheirLayers) {
    CreateBall({0, 1, 0});
    const Ray down{{0, 5, 0}, {0, -1, 0}};
    Steps(1);
    EXPECT_EQ(world.Raycast(down, 100.0f)->collider->Object().name, "ball");
    // With this mask the ray must ignore the ball, which is in its way, and reach the floor 5
    // below its start.
    const auto hit = world.Raycast(down, 100.0f, 1u << 3);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider->Object().name, "floor");
    EXPECT_NEAR(hit->distance, 5.0f, 0.001f);
    EXPECT_FALSE(world.Raycast(down, 4.0f, 1u << 3));
}

TEST_F(PhysicsTest, RaycastAllReturnsTheClosestHitFirst) {
    // The balls are created out of order, so the sorted result can't come from the order of
    // creation.
    for (const float x : {6.0f, 2.0f, 4.0f}) CreateBall({x, 1, 0}).name = "ball" + std::to_string(static_cast<int>(x));
    const auto hits = world.RaycastAll({{0, 1, 0}, {1, 0, 0}}, 5.0f);
    // The ray ends at 5, and the surface of ball6 is only reached at 6 - 0.033.
    ASSERT_EQ(hits.size(), 2u);
    EXPECT_EQ(hits[0].collider->Object().name, "ball2");
    EXPECT_NEAR(hits[1].distance, 4.0f - 0.033f, 0.001f);
}

TEST_F(PhysicsTest, OverlapSphereFindsTouchingColliders) {
    CreateBall({0, 1, 0});
    // The centres are 0.5 apart and the ball's radius is 0.033, so the sphere must be larger than
    // 0.467 to touch it.
    EXPECT_EQ(world.OverlapSphere({0, 1.5f, 0}, 0.4f).size(), 0u);
    EXPECT_EQ(world.OverlapSphere({0, 1.5f, 0}, 0.6f).size(), 1u);
    EXPECT_EQ(world.OverlapSphere({0, 1.0f, 0}, 1.1f).size(), 2u);  // the ball and the floor
    EXPECT_EQ(world.OverlapSphere({0, 1.0f, 0}, 1.1f, 1u << 3).size(), 1u);
}

TEST_F(PhysicsTest, RaycastReturnsTheTextureCoordinates) {
    auto mesh = std::make_shared<Mesh>("Wall");
    mesh->vertices = {{.position = {-1, 0, 0}, .uv = {0, 0}},
                      {.position = {-1, 2, 0}, .uv = {0, 1}},
                      {.position = {1, 2, 0}, .uv = {1, 1}},
                      {.position = {1, 0, 0}, .uv = {1, 0}}};
    mesh->indices = {0, 1, 2, 0, 2, 3};
    mesh->Changed();
    SceneObject& wall = engine.scenes.Create("wall");
    wall.transform.localPosition = {10, 0, 5};
    wall.transform.localScale = {2, 2, 2};
    wall.Add<MeshCollider>(mesh);
    for (const Vector2 share : {Vector2{0.25f, 0.75f}, Vector2{0.9f, 0.2f}}) {
        // Scaled by 2 and moved to x = 10, the wall reaches from 8 to 12 in x and from 0 to 4 in
        // y. The share (0.25, 0.75) is thus the point (9, 3). The two shares lie on different
        // sides of the diagonal, so both triangles are tested.
        const auto hit = world.Raycast({{8 + 4 * share.x, 4 * share.y, 0}, {0, 0, 1}}, 10.0f);
        ASSERT_TRUE(hit);
        EXPECT_NEAR(hit->uv.x, share.x, 0.001f);
        EXPECT_NEAR(hit->uv.y, share.y, 0.001f);
    }
}

}  // namespace
