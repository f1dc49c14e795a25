/*
 * Sets up a camera for practice and places it again in each late frame, from one of two presets
 * chosen by the shape of the picture. The presets are written for the near half, and a sign turns
 * them round for a player on the far one. The camera component is added before the behaviour that
 * reads it.
 */
#include "core/tasks/Singleton.h"
#include "gameplay/court/controls/CourtView.h"
#include "gameplay/court/cameras/PracticeCamera.h"
#include "platform/stage/Stage.h"
#include "scene/arenas/GroundBackground.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

struct Place {
    Vector3 eye, aim;
    float angle, nearClip;  // the near plane lies behind the stand that the camera looks over
};
constexpr Place OnPhones{{0.0f, 13.2f, -30.6f}, {0.0f, 0.2f, 0.1f}, 43.0f, 17.0f};
constexpr Place OnWideScreens{{0.0f, 6.0f, -27.5f}, {0.0f, 0.0f, -2.0f}, 24.0f, 10.4f};

class PracticeCamera final : public Platform::Behaviour {
public:
    explicit PracticeCamera(float side) : side(side) {}

    void OnLateFrame() override {
        auto& camera = *Object().Get<Platform::Camera>();
        // Below 1 the picture is taller than it is wide. The aspect is read anew each frame, so a
        // turned device or a resized window changes the preset at once.
        const Place& place = camera.Aspect() < 1.0f ? OnPhones : OnWideScreens;
        // Negating x and z together is a half turn about the vertical axis and leaves the height
        // alone: with side -1 the phone eye at z -30.6 moves to 30.6, still 13.2 high.
        const Vector3 mirror{side, 1.0f, side};
        const Vector3 eye = Platform::Scale(place.eye, mirror);
        Object().transform.localPosition = eye;
        Object().transform.localRotation =
            Platform::Quaternion::LookRotation(Platform::Scale(place.aim, mirror) - eye);
        camera.fieldOfView = place.angle;
        camera.nearClip = place.nearClip;
    }

private:
    const float side;  // 1 for who plays on the near half, else -1
};

}  // namespace

void AddPracticeCamera(MatchPresentation& match) {
    const bool isNear =
        match.belongings.rules->GetHalfCourtSide(match.local.profile->Team) == HalfCourtSide::Negative;
    Platform::SceneObject& object = match.belongings.CreateObject("PracticeCamera");
    auto& camera = object.Add<Platform::Camera>();
    object.Add<Arenas::GroundBackground>();
    object.Add<PracticeCamera>(isNear ? 1.0f : -1.0f);
    Marrowvale::ServiceOf<CourtView>(match.belongings.services.engine).camera = &camera;
}

}  // namespace Gameplay
