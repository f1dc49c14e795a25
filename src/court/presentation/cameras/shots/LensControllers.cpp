#include "court/presentation/cameras/shots/LensControllers.h"

#include <cmath>

#include "core/logging/Logger.h"
#include "platform/loop/Engine.h"
#include "stage/Stage.h"

namespace Gameplay {

using namespace Platform;

namespace {

CameraShot& ShotBeside(const Behaviour& controller) { return *controller.Object().Get<CameraShot>(); }

Camera* MainCamera(Engine& engine) {
    const SceneObject* camera = engine.scenes.FindWithTag("MainCamera");
    return camera ? camera->Get<Camera>() : nullptr;
}

}  // namespace

void CameraHeightController::OnStart() { originalOffset = ShotBeside(*this).followOffset; }

void CameraHeightController::OnFrame() {
    Vector3& offset = ShotBeside(*this).followOffset;
    if (!running) {
        offset = originalOffset;
        return;
    }
    const Camera* camera = MainCamera(GetEngine());
    if (!camera) return;
    const auto height = [&](const Ref<SceneObject>& place) {
        return camera->WorldToScreenPoint(place->transform.Position()).y;
    };
    const float top = std::max({height(opponentAnchor), height(endCourtLeft), height(endCourtRight)});
    const auto pixels = static_cast<float>(Stage::Of(GetEngine())->screen.Height());
    const float tooHigh = top / pixels - screenTopHeight;
    if (std::abs(tooHigh) <= allowedHeightBuffer) return;
    const float step = speed * GetEngine().time.deltaTime;
    offset.y = Mathf::Clamp(offset.y + (tooHigh >= 0.0f ? -step : step), minHeight, maxHeight);
}

void CameraDepthController::OnFrame() {
    constexpr float Baseline = 12.0f;
    const float share = std::min(std::abs(playerAnchor->transform.Position().z) / Baseline, 1.0f);
    ShotBeside(*this).followOffset.z = Mathf::LerpUnclamped(playerAtNetCameraDepth, playerAtEndCourtCameraDepth, share);
}

void CameraNearPlaneController::OnFrame() {
    const Camera* camera = MainCamera(GetEngine());
    if (!camera) return;
    const Transform& eye = camera->Object().transform;
    const Screen& screen = Stage::Of(GetEngine())->screen;
    const Ray top =
        camera->ScreenPointToRay({static_cast<float>(screen.Width()) * 0.5f, static_cast<float>(screen.Height())});
    const float angle = Angle(top.direction, eye.Forward());
    if (std::abs(angle - loggedAngle) > 0.1f) {
        loggedAngle = angle;
        Logger::LogDebug("Half the vertical field of view is {Degrees} degrees", angle);
    }
    float& near = ShotBeside(*this).lens.nearClip;
    // Calculate how far away the near plane must be, so that its lower edge is at nearPlaneBarrier. `ahead` is how far
    // this edge moves along the court when the near plane moves away by one metre.
    const float ahead = eye.Forward().z - std::tan(angle * Mathf::Deg2Rad) * eye.Up().z;
    const float place = eye.Position().z;
    const float wanted = (std::copysign(nearPlaneBarrier, place) - place) / ahead;
    // If the near plane is far from the wanted distance, move it there at once, so that nobody sees it move when a
    // match begins.
    constexpr float ManySteps = 10.0f;
    if (wanted > 0.0f && std::abs(wanted - near) > ManySteps * speed) near = wanted;
    near += nearPlaneBarrier > std::abs(place + near * ahead) ? -speed : speed;
}

void WideWindowController::OnFrame() {
    if (isWide == Stage::Of(GetEngine())->screen.IsWide()) return;
    isWide = !isWide;
    CameraShot& shot = ShotBeside(*this);
    std::swap(shot.followOffset, other.offset);
    std::swap(shot.lens.fieldOfView, other.fieldOfView);
    std::swap(shot.groupAim.framingSize, other.framingSize);
    std::swap(shot.groupAim.screenY, other.screenY);
    shot.Snap();
}

}  // namespace Gameplay
