/*
 * Adds a second camera to a match and moves it along with a player in each frame, always at the
 * same distance and on the side towards the net.
 */
#include "app/scenes/CloseView.h"

#include "ecs/generated/components/court_view.h"
#include "stage/rendering/Camera.h"

namespace App {

using Platform::Vector3;

namespace {

class CloseView final : public Platform::Behaviour {
public:
    explicit CloseView(const GameEntity& player) : player(player) {}

    void OnLateFrame() override {
        const Vector3 place = player.eCSRootTransform().Transform->transform.Position();
        // The net is at z = 0, and the offsets are mirrored for the far side. A player at z = -12
        // is seen from z = -8.6 and 3 to the right, one at z = 12 from z = 8.6 and 3 to the left.
        const float toNet = place.z < 0.0f ? 1.0f : -1.0f;
        const Vector3 eye = place + Vector3{3.0f * toNet, 1.7f, 3.4f * toNet};
        Object().transform.localPosition = eye;
        Object().transform.localRotation =
            Platform::Quaternion::LookRotation(place + Vector3{0.3f * toNet, 1.15f, 0.0f} - eye);
    }
    int Order() const override { return 900; }

private:
    // Not a copy, so the entity must outlive this behaviour.
    const GameEntity& player;
};

}  // namespace

void AddCloseView(Gameplay::MatchPresentation& match, bool ofOpponent) {
    constexpr float InFrontOfOthers = 5.0f;
    Platform::SceneObject& eye = match.belongings.CreateObject("CloseView");
    auto& camera = eye.Add<Platform::Camera>();
    camera.depth = InFrontOfOthers;
    camera.fieldOfView = 42.0f;
    // Without an opponent in the match, the camera follows the local player even if the opponent
    // was asked for.
    eye.Add<CloseView>((ofOpponent && match.opponent ? *match.opponent : match.local).entity);
}

}  // namespace App
