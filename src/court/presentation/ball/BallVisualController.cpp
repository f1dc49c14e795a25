#include "court/presentation/ball/BallVisualController.h"

#include <algorithm>
#include <cmath>

#include "platform/loop/Engine.h"
#include "stage/Stage.h"

namespace Gameplay {

BallTrailForce BallVisualController::MapTrailForce(Vector3 initialVelocity, float maxShotSpeed, float powerBall) {
    constexpr float HardestShot = 1.4f;  // as a multiple of the player's maximum stroke speed
    const float speed = std::hypot(initialVelocity.x, initialVelocity.z) * powerBall / (HardestShot * maxShotSpeed);
    return speed > 0.98f  ? BallTrailForce::Special
           : speed > 0.9f ? BallTrailForce::SuperStrong
           : speed > 0.7f ? BallTrailForce::Strong
           : speed > 0.5f ? BallTrailForce::Medium
                          : BallTrailForce::Weak;
}

float BallVisualController::RTCPNormalization(float normalVelocity) {
    return normalVelocity > 4.0f ? 0.75f : normalVelocity > 2.0f ? 0.4f : 0.25f;
}

void BallVisualController::OnCreated() {
    // Remove the model's own shadow material, if it has one. Otherwise, the ball would have two shadows.
    meshRenderer->materials.resize(1);
    meshRenderer->materials.push_back(Platform::Stage::Of(GetEngine())->assets.CreateMaterial("BallRim"));
    blobShadowMaterials = dynamicShadowMaterials = meshRenderer->materials;
    dynamicShadowMaterials.push_back(dynamicShadow);
    ToggleRim(true);
    ghostEffectVisual = &Object().Add<GhostEffectVisualController>();
    ghostEffectVisual->Setup(*ghostEffectData, *meshRenderer, meshRenderer->mesh);
    ClearTrails();
    lastPosition = Object().transform.Position();
    if (auto* touch = Object().Get<Platform::SphereCollider>()) {
        hits.push_back(touch->onTriggerEnter.Add([this](const Platform::Collider& other) {
            const float way = std::abs(lastPosition.y - Object().transform.Position().y);
            RaiseHitEvent(way / GetEngine().time.deltaTime, other);
        }));
        hits.push_back(touch->onCollision.Add([this](const Platform::Collision& hit) {
            RaiseHitEvent(std::abs(Dot(hit.relativeVelocity, hit.normal)), hit.other);
        }));
    }
}

void BallVisualController::RaiseHitEvent(float normalVelocity, const Platform::Collider& other) {
    BallHitEvent(Object(), RTCPNormalization(normalVelocity), other.Object().tag);
}

void BallVisualController::OnLateFrame() {
    lastPosition = Object().transform.Position();
    // Draw a held ball smaller, because it would hide the player's hand at full size. It grows to full size once it
    // flies.
    constexpr float HeldSize = 0.55f, SizePerSecond = 2.0f;
    Platform::Transform& mesh = meshRenderer->Object().transform;
    const float wanted = blobShadow->Object().IsActive() ? 1.0f : HeldSize;
    const float step = SizePerSecond * GetEngine().time.deltaTime;
    size += std::clamp(wanted - size, -step, step);
    mesh.localScale = Vector3::One * size;
    if (flattenedFrames == 0) return;
    --flattenedFrames;
    mesh.localScale = Scale(mesh.localScale, {1.25f, 1.25f, 0.55f});
}

void BallVisualController::OnDestroyed() {
    for (const auto& group : trailPool) {
        if (group && group->IsFading()) group->Object().Destroy();
    }
}

void BallVisualController::ToggleBlobShadow(bool active) {
    if (blobShadow->Object().IsActive() == active) return;
    meshRenderer->materials = active ? blobShadowMaterials : dynamicShadowMaterials;
    blobShadow->Object().SetActive(active);
}

void BallVisualController::ToggleRim(bool active) {
    static const Platform::ShaderProperty Rim{"_Rim"};
    meshRenderer->values.Set(Rim, active ? 1.0f : 0.0f);
}

void BallVisualController::SetTrailForce(BallTrailForce force) {
    if (force == BallTrailForce::None) {
        ClearTrails();
        return;
    }
    flattenedFrames = 2;  // squashed by the racket strings
    for (const auto& group : trailPool) {
        if (group->IsShowing() && !group->IsFading()) group->HideTrail();
    }
    const auto free =
        std::ranges::find_if(trailPool, [](const auto& group) { return !group->IsShowing() && !group->IsFading(); });
    if (free != trailPool.end()) (*free)->SpawnNewTrail(force);
}

void BallVisualController::ClearTrails() {
    for (const auto& group : trailPool) group->ClearTrails();
}

}  // namespace Gameplay
