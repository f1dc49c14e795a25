#include "court/presentation/aim/RandomPolarNetVisualController.h"

#include <algorithm>
#include <cmath>

#include "platform/loop/Engine.h"
#include "stage/rendering/CommonProperties.h"

namespace Gameplay {

namespace {

const Platform::ShaderProperty Tint{"_Tint"};
const Platform::ShaderProperty PolarSizeMultiplier{"_PolarSizeMultiplier"};
const Platform::ShaderProperty Fill{"_Fill"};

}  // namespace

void RandomPolarNetVisualController::SetupLocal() { courtInboundsTransform->SetActive(true); }

void RandomPolarNetVisualController::SetupRemote() {
    courtEnemyShadeMesh->Object().SetActive(true);
    courtInboundsTransform->SetActive(false);
}

bool RandomPolarNetVisualController::Visible() const { return Object().IsActive(); }
void RandomPolarNetVisualController::SetVisible(bool value) { Object().SetActive(value); }

bool RandomPolarNetVisualController::NetVisible() const {
    return netStencilRenderer->Object().IsActive() && fakeNetRenderer->Object().IsActive();
}

void RandomPolarNetVisualController::SetNetVisible(bool value) {
    netStencilRenderer->Object().SetActive(value);
    fakeNetRenderer->Object().SetActive(value);
    if (!value) fakeNetRenderer->values.Set(Fill, 0.0f);
}

void RandomPolarNetVisualController::SetTargetPosition(Vector3 value) {
    constexpr float AboveGround = 0.002f;
    targetTransform->transform.SetPosition({value.x, AboveGround, value.z});
}

Platform::Vector3 RandomPolarNetVisualController::TargetDirection() const {
    const Vector3 angles = targetTransform->transform.Rotation().ToEuler();
    const auto positive = [](float angle) { return angle < 0.0f ? angle + 360.0f : angle; };
    return {positive(angles.x), positive(angles.y), positive(angles.z)};
}

void RandomPolarNetVisualController::SetTargetDirection(Vector3 value) {
    Platform::Transform& target = targetTransform->transform;
    const Vector3 way = Object().transform.Position() + value - target.Position();
    if (way != Vector3::Zero) target.SetRotation(Platform::Quaternion::LookRotation(way));
}

Platform::Rect RandomPolarNetVisualController::CourtInbounds() const {
    const Vector3 center = courtInboundsTransform->transform.Position();
    const Vector3 size = courtInboundsTransform->transform.localScale;
    return {center.x - 0.5f * size.x, center.z - 0.5f * size.y, size.x, size.y};
}

void RandomPolarNetVisualController::SetCourtInbounds(const Rect& value) {
    courtInboundsTransform->SetActive(value.width > 0.0f && value.height > 0.0f);
    courtInboundsTransform->transform.SetPosition({value.x + 0.5f * value.width, 0.0f, value.y + 0.5f * value.height});
    courtInboundsTransform->transform.localScale = {value.width, value.height, 1.0f};
}

void RandomPolarNetVisualController::SetScale(float value) {
    // Limit the circle's radius, because a larger circle would extend beyond the court. The least accurate strokes can
    // therefore land outside the circle.
    constexpr float Widest = 4.5f;
    scoreCircle->transform.localScale = Vector3::One * (2.0f * std::min(value, Widest));
}

void RandomPolarNetVisualController::SetOrientation(Vector3 direction) {
    Object().transform.SetRotation(Platform::Quaternion::AngleAxis(direction.z < 0.0f ? 180.0f : 0.0f, Vector3::Up));
}

Platform::Color RandomPolarNetVisualController::GetColorWithScore(int32_t score) const {
    return colorScoreGradient.Evaluate(static_cast<float>(score) / 100.0f).WithAlpha(0.9f);
}

void RandomPolarNetVisualController::SetScore(int32_t score, bool) {
    score = std::clamp(score, 0, 100);
    const Platform::Color color = GetColorWithScore(score);
    const float share = static_cast<float>(score) / 100.0f;
    const float multiplier = minScoreMultiplier + share * (maxScoreMultiplier - minScoreMultiplier);
    for (const Shown& shade : {courtShadeMesh, courtEnemyShadeMesh}) shade->values.Set(Tint, color);
    for (const Shown& shade : {courtShadeMesh, errorShadeMesh, courtEnemyShadeMesh}) {
        shade->values.Set(PolarSizeMultiplier, multiplier);
    }
}

void RandomPolarNetVisualController::ShowShades(bool local) {
    courtShadeMesh->SetEnabled(local);
    errorShadeMesh->SetEnabled(local);
    courtEnemyShadeMesh->SetEnabled(!local);
}

void RandomPolarNetVisualController::SetInnerRingSizeOnAim(float, float innerSize, bool serve, int32_t,
                                                           int32_t newOriginalScore) {
    touched = true;
    isRunning = false;
    SetScale(innerSize);
    ghostEffect->Object().SetActive(false);
    if (serve) {
        finalScore = newOriginalScore;
        ghostTargetSize = 2.0f * innerSize;
        SetScore(newOriginalScore, true);
    }
    ShowShades(true);
}

void RandomPolarNetVisualController::SetInnerRingSizeOnReceive(float fullSize, float innerSize,
                                                               int32_t newOriginalScore, int32_t newFinalScore,
                                                               bool runAnimation) {
    originalScore = newOriginalScore;
    finalScore = newFinalScore;
    touched = false;
    ghostTargetSize = 2.0f * innerSize;
    const float full = 2.0f * fullSize;
    if (full == ghostTargetSize || !runAnimation) {
        isRunning = false;
        ghostEffect->Object().SetActive(false);
        SetScale(innerSize);
    } else if (!isRunning) {
        ghostEffect->values.Set(Platform::Properties::Color, GetColorWithScore(originalScore));
        ghostDelta = (full - ghostTargetSize) / 10.0f;
        ghostSize = full + ghostDelta;
        isRunning = true;
    }
    ShowShades(false);
}

void RandomPolarNetVisualController::DidReachFinalPosition() {
    isRunning = false;
    ghostSize = ghostTargetSize;
    ghostEffect->values.Set(Platform::Properties::Color, GetColorWithScore(finalScore));
    SetScore(finalScore, true);
    SetScale(0.5f * ghostTargetSize);
    ghostEffect->Object().SetActive(false);
    touched = false;
}

void RandomPolarNetVisualController::OnFrame() {
    if (touched) return;
    if (isRunning && ghostSize != ghostTargetSize) {
        ShrinkGhost();
        if (ghostSize == ghostTargetSize) HideGhostLater();
        return;
    }
    SetScale(0.5f * ghostTargetSize);
    SetScore(finalScore, true);
}

void RandomPolarNetVisualController::ShrinkGhost() {
    ghostSize -= std::min(ghostDelta, ghostSize - ghostTargetSize);
    const auto score = static_cast<float>(originalScore) +
                       ghostTargetSize / ghostSize * static_cast<float>(finalScore - originalScore);
    ghostEffect->values.Set(Platform::Properties::Color, GetColorWithScore(Platform::Mathf::TruncateToInt(score)));
    SetScale(0.5f * ghostSize);
    Platform::Transform& ring = ghostEffect->Object().transform;
    ring.SetPosition(scoreCircle->transform.Position());
    ring.localScale = scoreCircle->transform.localScale;
    ghostEffect->Object().SetActive(true);
}

void RandomPolarNetVisualController::HideGhostLater() {
    constexpr float Seconds = 0.2f;
    std::erase_if(anims, [](const Platform::Tween& tween) { return !tween.IsActive(); });
    Platform::TweenSequence hide = GetEngine().tweens.Sequence();
    hide.AppendInterval(Seconds).AppendCallback([ring = ghostEffect] {
        if (ring) ring->Object().SetActive(false);
    });
    anims.push_back(hide);
}

void RandomPolarNetVisualController::UpdateFakeNetProjection(float percentage, Vector3 position, float errorRadius,
                                                             bool clearNet, bool) {
    if (clearNet) {
        // `edge` is the z coordinate at which the circle is closest to the net.
        const float depth = Object().transform.Position().z;
        const float edge = std::abs(depth) <= 1e-5f ? depth : depth - std::copysign(errorRadius, depth);
        const float cleared = errorRadius == 0.0f ? 0.0f : std::abs(position.z - edge) / (2.0f * errorRadius);
        if (percentage > cleared) percentage = cleared - 0.1f;
    }
    netProjection->Object().SetActive(false);
    fakeNetRenderer->values.Set(Fill, percentage);
}

void RandomPolarNetVisualController::UpdateNetProjection(std::vector<Vector3>& points) {
    fakeNetRenderer->Object().SetActive(false);
    const Vector3 here = Object().transform.Position();
    for (Vector3& point : points) point -= here;
    netProjection->UpdateMesh(points);
}

void RandomPolarNetVisualController::UpdateClosedNetProjection(const std::vector<Vector3>& points, const Rect& inbounds,
                                                               float errorRadius, bool intersection) {
    fakeNetRenderer->Object().SetActive(false);
    netProjection->UpdateClosedMesh(points, inbounds, errorRadius, intersection);
}

void RandomPolarNetVisualController::OnDestroyed() {
    for (Platform::Tween& tween : anims) tween.Kill();
    anims.clear();
}

}  // namespace Gameplay
