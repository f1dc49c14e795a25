/*
 * Moves a camera between shots under a clock that advances only in Frames(), and checks where the
 * camera ends up. Each test places shots and their targets in the scene, runs frames of 0.05 s,
 * and reads the eye, which carries both the Camera and the CameraDirector. A change to a shot is
 * followed by Frames() before its effect is checked.
 */
#include <gtest/gtest.h>

#include "stage/Stage.h"
#include "stage/cameras/CameraConfiner.h"
#include "stage/cameras/CameraDirector.h"

using namespace Platform;

namespace {

class CameraShotTest : public testing::Test {
protected:
    CameraShotTest() { director.blendSeconds = 0.5f; }

    void Frames(int count) {
        for (int i = 0; i < count; ++i) {
            clock->Advance(0.05);
            engine.RunFrame();
        }
    }
    SceneObject& Place(const std::string& name, Vector3 position) {
        SceneObject& object = engine.scenes.Create(name);
        object.transform.localPosition = position;
        return object;
    }

    // The engine owns the clock through its unique_ptr, and this pointer only lets Frames()
    // advance it. It must be declared before the engine, whose initializer uses it.
    ManualClock* clock = new ManualClock;
    Engine engine{std::unique_ptr<Clock>(clock)};
    Stage& stage = Stage::Create(engine, {.display = StageSettings::Display::None, .width = 500, .height = 1000});
    SceneObject& eye = engine.scenes.Create("eye");
    Camera& camera = eye.Add<Camera>();
    CameraDirector& director = eye.Add<CameraDirector>();
};

TEST_F(CameraShotTest, CameraBlendsToTheShotWithTheHighestPriority) {
    auto& near = Place("near", {0, 0, 0}).Add<CameraShot>();
    Place("far", {10, 0, 0}).Add<CameraShot>().priority = 5;
    Frames(1);
    EXPECT_EQ(director.Live(), &near);
    EXPECT_EQ(eye.transform.Position(), Vector3(0, 0, 0));
    // This is below the 5 of the far shot, so the director must now switch to that one.
    near.priority = 1;
    Frames(5);
    EXPECT_TRUE(director.IsBlending());
    // Five frames are 0.25 s, half of the 0.5 s blend, so x is halfway between 0 and 10.
    EXPECT_NEAR(eye.transform.Position().x, 5.0f, 1e-3f);
    Frames(6);
    EXPECT_FALSE(director.IsBlending());
    EXPECT_EQ(eye.transform.Position(), Vector3(10, 0, 0));
}

TEST_F(CameraShotTest, ShotFollowsInTheLocalSpaceOfItsTarget) {
    SceneObject& target = Place("target", {0, 0, 0});
    target.transform.localRotation = Quaternion::AngleAxis(90.0f, Vector3::Up);  // faces in the x direction
    auto& shot = Place("shot", {}).Add<CameraShot>();
    shot.follow = &target;
    shot.lookAt = &target;
    shot.followOffset = {0, 3, -4};
    shot.followDamping = {0, 0, 1};
    Frames(1);
    // The target faces along x, so 4 units behind it is x = -4. From there the way to the target
    // is (4, -3, 0), which has the length 5 and gives the direction (0.8, -0.6, 0).
    EXPECT_LT(Distance(eye.transform.Position(), {-4, 3, 0}), 1e-4f);
    EXPECT_LT(Distance(eye.transform.Forward(), {0.8f, -0.6f, 0}), 1e-4f);
    // The camera must follow the target's forward movement (along x) slowly, and its sideways movement immediately.
    target.transform.localPosition = {10, 0, 5};
    Frames(1);
    EXPECT_NEAR(eye.transform.Position().z, 5.0f, 1e-4f);
    EXPECT_LT(eye.transform.Position().x, 0.0f);
    Frames(40);
    // The goal is 4 behind the target's new place, at x = 10 - 4 = 6.
    EXPECT_NEAR(eye.transform.Position().x, 6.0f, 0.05f);
}

TEST_F(CameraShotTest, ShotKeepsAWholeGroupVisible) {
    auto& group = Place("group", {}).Add<TargetGroup>();
    const Vector3 corners[] = {{-4, 0, -12}, {4, 0, -12}, {4, 0, 12}, {-4, 0, 12}};
    for (const Vector3 corner : corners) group.members.push_back({&Place("corner", corner), 1.0f, 0.0f});
    auto& shot = Place("shot", {0, 16, -24}).Add<CameraShot>();
    shot.lookAt = &group.Object();
    shot.groupAim.framingSize = 0.9f;
    Frames(80);
    float widest = 0.0f;
    for (const Vector3 corner : corners) {
        const Vector3 seen = camera.WorldToScreenPoint(corner);
        // The screen is 500 x 1000, so this maps each axis to -1 to 1 around the centre. The
        // corner furthest out must then lie at framingSize.
        widest = std::max({widest, std::abs(seen.x / 250.0f - 1.0f), std::abs(seen.y / 500.0f - 1.0f)});
    }
    EXPECT_NEAR(widest, 0.9f, 0.01f);
}

TEST_F(CameraShotTest, AConfinedShotStaysInItsBox) {
    auto& box = Place("box", {0, 5, 0}).Add<BoxCollider>(Vector3{10, 10, 10});
    auto& shot = Place("shot", {20, 3, 0}).Add<CameraShot>();
    shot.Object().Add<CameraConfiner>().volume = &box;
    Frames(2);
    // The box reaches from -5 to 5 in x and from 0 to 10 in y, so only x is moved, from 20 to 5.
    EXPECT_LT(Distance(eye.transform.Position(), {5, 3, 0}), 1e-4f);
}

}  // namespace
