#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "stage/Stage.h"
#include "stage/animation/SwingBones.h"
#include "stage/cameras/CameraDolly.h"
#include "stage/cameras/PositionConstraint.h"
#include "stage/physics/Cloth.h"
#include "stage/rendering/MeshRenderer.h"

using namespace Platform;

namespace {

class SecondaryMotionTest : public testing::Test {
protected:
    void Frame(float seconds = 1.0f / 60.0f) {
        clock->Advance(seconds);
        engine.RunFrame();
    }

    ManualClock* clock = new ManualClock;
    Engine engine{std::unique_ptr<Clock>(clock)};
    Stage& stage = Stage::Create(engine, {.display = StageSettings::Display::None});
    SceneObject& root = engine.scenes.Create("Root");
};

TEST_F(SecondaryMotionTest, NetIsPushedByABallAndSwingsBack) {
    auto mesh = std::make_shared<Mesh>("Net");
    for (const Vector3 corner : {Vector3{-6, 0, 0}, {-6, 1, 0}, {6, 1, 0}, {6, 0, 0}}) {
        mesh->vertices.push_back({.position = corner});
    }
    mesh->indices = {0, 1, 2, 0, 2, 3};
    mesh->Changed();
    auto& renderer = root.Add<MeshRenderer>(mesh, nullptr);
    auto& cloth = root.Add<Cloth>();
    SceneObject& ball = engine.scenes.Create("Ball");
    cloth.colliders.push_back(&ball.Add<SphereCollider>(0.1f));
    EXPECT_GT(renderer.mesh->vertices.size(), 500u) << "the net needs enough vertices to bend";

    const auto bulge = [&](Vector3 place) {
        ball.transform.localPosition = place;
        Frame();
        return renderer.values.Get<Vector4>("_Push");
    };
    EXPECT_EQ(bulge({2, 0.5f, -1}).z, 0.0f);
    const Vector4 hit = bulge({2, 0.5f, 0.2f});
    EXPECT_NEAR(hit.x, 2.0f, 1e-4f);
    EXPECT_NEAR(hit.z, 0.3f, 1e-4f) << "the net must bulge around the front of the ball";
    for (int i = 0; i < 5; ++i) bulge({2, 0.5f, -0.5f});
    EXPECT_LT(renderer.values.Get<Vector4>("_Push").z, 0.25f);
    for (int i = 0; i < 120; ++i) bulge({2, 0.5f, -0.5f});
    EXPECT_NEAR(renderer.values.Get<Vector4>("_Push").z, 0.0f, 0.01f);
    bulge({2, 3, -1});
    EXPECT_NEAR(bulge({2, 3, 1}).z, 0.0f, 0.01f) << "a ball above the net must not move it";
}

TEST_F(SecondaryMotionTest, SwingBonesLagBehindAndReturn) {
    SceneObject& hair = root.CreateChild("Hair");
    hair.CreateChild("Tip").transform.localPosition = {0, -0.3f, 0};
    root.Add<SwingBones>().root = &hair;
    Frame();
    const auto lag = [&] { return hair.transform.ToWorld({0, -0.3f, 0}).x - hair.transform.Position().x; };
    EXPECT_NEAR(lag(), 0.0f, 1e-4f);
    root.transform.localPosition.x = 0.2f;
    Frame();
    EXPECT_LT(lag(), -0.05f) << "the tip must lag behind";
    for (int i = 0; i < 180; ++i) Frame();
    EXPECT_NEAR(lag(), 0.0f, 0.01f);
}

TEST_F(SecondaryMotionTest, CameraShotsCanTravelMixAndOrbit) {
    SceneObject& way = root.CreateChild("Way");
    for (const float x : {0.0f, 4.0f, 8.0f}) way.CreateChild("Point").transform.localPosition = {x, 0, 0};
    auto& path = way.Add<CameraPath>();
    EXPECT_EQ(path.At(0.5f), (Vector3{4, 0, 0}));
    EXPECT_EQ(path.At(2.0f), (Vector3{8, 0, 0}));

    const auto shot = [&]() -> CameraShot& { return root.CreateChild("Shot").Add<CameraShot>(); };
    CameraShot &travelling = shot(), &orbiting = shot(), &mixed = shot();
    auto& dolly = travelling.Object().Add<CameraDolly>();
    dolly.path = &path;
    dolly.position = 0.5f;
    orbiting.follow = &root;
    orbiting.followOffset = {0, 0, -10};
    orbiting.heading = 90.0f;
    mixed.Object().Add<CameraMix>().parts = {{&travelling, 1.0f}, {&orbiting, 3.0f}};
    mixed.UpdateState(1.0f, 0.1f);
    EXPECT_NEAR(orbiting.State().FinalPosition().x, -10.0f, 1e-4f);
    EXPECT_NEAR(mixed.State().FinalPosition().x, 0.25f * 4.0f - 0.75f * 10.0f, 1e-3f);

    auto& constraint = root.CreateChild("Anchor").Add<PositionConstraint>();
    constraint.sources = {{way.Children()[0].get()}, {way.Children()[2].get(), 3.0f}};
    constraint.translationOffset = {0, 1, 0};
    Frame();
    EXPECT_EQ(constraint.Object().transform.Position(), (Vector3{6, 1, 0}));
}

TEST_F(SecondaryMotionTest, EndOfFrameComesBeforeDestroyedObjectsAreRemoved) {
    Ref<SceneObject> doomed = &root.CreateChild("Doomed");
    std::vector<std::string> log;
    const auto render = engine.onRender.Add([&] { log.push_back("drawn"); });
    struct Host final : Behaviour {};
    const auto wait = [&]() -> Task<> {
        doomed->Destroy();
        co_await engine.EndOfFrame();
        log.push_back(doomed ? "still there" : "gone");
    };
    root.Add<Host>().StartRoutine(wait());
    Frame();
    EXPECT_THAT(log, testing::ElementsAre("drawn", "still there"));
    EXPECT_FALSE(doomed);
}

}  // namespace
