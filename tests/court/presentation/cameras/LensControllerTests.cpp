/*
 * Checks components that correct a shot or a camera while frames run. The height and depth
 * controllers change parts of the shot's follow offset, another one moves the near plane, and
 * StandClipping changes the clipping just for the time of drawing. The tests fill in the
 * controllers' fields with Set, move one object that serves as the anchor, run frames and read the
 * shot or project points.
 */
#include "court/presentation/cameras/StandClipping.h"
#include "court/presentation/cameras/shots/LensControllers.h"
#include "tests/court/presentation/CourtFixture.h"

using namespace Gameplay;
using Platform::Ref;
using Platform::SceneObject;

namespace {

class LensControllerTest : public CourtFixture {
protected:
    LensControllerTest() {
        // The eye looks from here exactly at the origin, so a place at the origin appears in the
        // middle of the screen.
        eye.transform.localPosition = {0, 10, -30};
        eye.transform.localRotation = Platform::Quaternion::LookRotation({0, -10, 30});
        shot.priority = -1;
        shot.followOffset = {1, 8, -20};
    }
    // Sets a field by its name, as an object template does.
    template <class T, class Value>
    static void Set(T& controller, std::string_view name, const Value& value) {
        // Describe passes every field to the lambda, which is compiled for each field type. The
        // constexpr test leaves out the types that can't take the value. An unknown name changes
        // nothing and reports nothing.
        T::Describe(controller, [&](std::string_view field, auto& target, auto...) {
            if constexpr (std::is_assignable_v<decltype(target), const Value&>) {
                if (field == name) target = value;
            }
        });
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) Frame(0.05f);
    }

    Platform::CameraShot& shot = engine.scenes.Create("Shot").Add<Platform::CameraShot>();
    SceneObject& place = engine.scenes.Create("Place");
};

TEST_F(LensControllerTest, FarEndOfCourtStaysAtItsScreenHeight) {
    auto& controller = shot.Object().Add<CameraHeightController>();
    // All three anchors share one object, so moving it moves the whole far end.
    for (const char* name : {"opponentAnchor", "endCourtLeft", "endCourtRight"}) {
        Set(controller, name, Ref<SceneObject>(&place));
    }
    // The anchor is still at the origin, in the middle of the screen, so a height of 0.5 asks for
    // no correction at first.
    Set(controller, "screenTopHeight", 0.5f);
    Set(controller, "allowedHeightBuffer", 0.05f);
    Set(controller, "minHeight", 5.0f);
    Set(controller, "maxHeight", 12.0f);
    Set(controller, "speed", 2.0f);
    Frames(5);
    EXPECT_EQ(shot.followOffset.y, 8.0f) << "no change if the far end is at the right height";
    place.transform.localPosition = {0, 8, 0};
    Frames(10);
    // Ten frames of 0.05 seconds at a speed of 2 lower the offset by 1, from 8 to 7. A hundred
    // more would lower it by 10, but it stops at the minimum of 5.
    EXPECT_NEAR(shot.followOffset.y, 7.0f, 1e-4f);
    Frames(100);
    EXPECT_EQ(shot.followOffset.y, 5.0f);
    controller.running = false;
    Frames(1);
    // Once stopped, the controller gives the shot its original offset back.
    EXPECT_EQ(shot.followOffset, Platform::Vector3(1, 8, -20));
}

TEST_F(LensControllerTest, CameraDepthFollowsThePlayer) {
    auto& controller = shot.Object().Add<CameraDepthController>();
    Set(controller, "playerAnchor", Ref<SceneObject>(&place));
    Set(controller, "playerAtNetCameraDepth", -10.0f);
    Set(controller, "playerAtEndCourtCameraDepth", -20.0f);
    // The depth depends on the distance from the net, on either half. At 6 it is halfway between
    // -10 and -20; at 14 it stays at the limit of -20.
    for (const auto& [z, depth] : {std::pair(0.0f, -10.0f), {-6.0f, -15.0f}, {14.0f, -20.0f}}) {
        place.transform.localPosition.z = z;
        Frames(1);
        EXPECT_EQ(shot.followOffset.z, depth);
    }
}

TEST_F(LensControllerTest, NearPlaneStaysAtTheBarrier) {
    auto& controller = shot.Object().Add<CameraNearPlaneController>();
    Set(controller, "nearPlaneBarrier", 19.0f);
    Set(controller, "speed", 0.1f);
    Frames(300);
    const float near = shot.lens.nearClip;
    const auto& camera = *eye.Get<Platform::Camera>();
    const Platform::Ray lowest = camera.ScreenPointToRay({static_cast<float>(stage.screen.Width()) / 2.0f, 0.0f});
    // The near plane's distance counts along the view direction. The ray at the lower edge is
    // slanted, so it is divided by the cosine of the angle between them to get the length along
    // the ray.
    const Platform::Vector3 edge =
        eye.transform.Position() + lowest.direction * (near / Dot(lowest.direction, eye.transform.Forward()));
    EXPECT_NEAR(edge.z, -19.0f, 0.15f);
}

// The camera is behind a grandstand and looks over it. The grandstand must be invisible up to its front wall, no matter
// how steeply the camera looks down.
TEST_F(LensControllerTest, StandBehindTheWallIsClipped) {
    auto& camera = *eye.Get<Platform::Camera>();
    Set(eye.Add<StandClipping>(), "wall", 18.4f);
    for (const float side : {-1.0f, 1.0f}) {
        eye.transform.localPosition = {0, 16, 34 * side};
        eye.transform.localRotation = Platform::Quaternion::LookRotation({1, -16, -34 * side});
        // Tests the depth alone: a point lies between the near and far planes if |z| <= w in clip
        // space. A positive distance is on the camera's half, a negative one on the other.
        const auto sees = [&](float height, float distance) {
            const auto clip =
                camera.Projection() * camera.WorldToCamera() * Platform::Vector4(3, height, distance * side, 1);
            return std::abs(clip.z) <= clip.w;
        };
        // The test raises the two drawing events itself. Between them, points at 18.3 remain and
        // points at 18.5 vanish, on either side of the wall at 18.4; afterwards the stand is
        // visible again.
        camera.onPreCull();
        EXPECT_TRUE(sees(0, 18.3f) && sees(2.3f, 18.3f) && sees(6, -25));
        EXPECT_FALSE(sees(0, 18.5f) || sees(2, 18.5f) || sees(5, 25));
        camera.onPostRender();
        EXPECT_TRUE(sees(5, 25));
    }
}

}  // namespace
