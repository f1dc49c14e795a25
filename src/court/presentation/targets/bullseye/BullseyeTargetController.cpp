#include "court/presentation/targets/bullseye/BullseyeTargetController.h"

#include <algorithm>

#include "platform/loop/Engine.h"
#include "platform/random/UniformRandom.h"

using namespace Platform;

namespace Gameplay {

namespace {

constexpr float MoveSeconds = 0.3f;  // how long the target takes to appear or disappear
constexpr const char *Eats = "EatSomething", *LooksAround = "LookAround", *IsHit = "Vertigo",
                     *IsScared = "BeFrightened";

}  // namespace

void BullseyeTargetController::CourtMaskSet(float minX, float minZ, float maxX, float maxZ) {
    meshTarget->values.Set("_CourtMask", Vector4{minX, maxX, minZ, maxZ});
}

void BullseyeTargetController::PositionUpdate(Vector2 courtPosition) {
    Object().transform.localPosition = {courtPosition.x, 0.0f, courtPosition.y};
}

void BullseyeTargetController::Enable(Vector2 courtPosition, float radiusA, float radiusB, float radiusC) {
    constexpr float Smallest = 0.1f, Rim = 0.01f;
    Object().SetActive(true);
    vfx->SetActive(false);  // might still be visible after an earlier hit
    PositionUpdate(courtPosition);
    const float radius = std::max({radiusA, radiusB, radiusC});
    meshTarget->Object().transform.localScale = {radius, 1.0f, radius};
    meshTarget->values.Set("_CircleMask", Vector4{radiusA, radiusB, radiusC, Rim});
    StartSequence().Append(ScaleTo(1.0f)).AppendCallback([this] { PlayRandomIdle(); });

    // An animal sits in the middle of each target. Which animal it is depends on the target's innermost ring, so hide
    // the other two.
    const Place& shown = radiusA > Smallest ? targetA : radiusB > Smallest ? targetB : targetC;
    hole->SetActive(radiusA + radiusB + radiusC > Smallest);
    for (const Place& animal : {targetA, targetB, targetC}) animal->SetActive(radius > Smallest && animal == shown);
    animator = shown->GetInChildren<Animator>(true);
    PlayRandomIdle();
}

void BullseyeTargetController::Disable(bool animate) {
    if (animate) {
        StartSequence().Append(ScaleTo(0.0f)).AppendCallback([this] { Object().SetActive(false); });
    } else {
        Object().SetActive(false);
    }
}

void BullseyeTargetController::Hit(bool wasHit) { wasHit ? AnimRotation() : AnimScare(); }

void BullseyeTargetController::AnimRotation() {
    Play(IsHit);
    vfx->SetActive(true);
    StartSequence().AppendInterval(vfxTime).AppendCallback([this] {
        vfx->SetActive(false);
        PlayRandomIdle();
    });
}

void BullseyeTargetController::AnimScare() {
    Play(IsScared);
    StartSequence().AppendInterval(vfxTime).AppendCallback([this] { PlayRandomIdle(); });
}

void BullseyeTargetController::AnimHitSetup() {
    constexpr float Delay = 0.12f;
    StartSequence().AppendInterval(Delay).Append(ScaleTo(0.0f)).AppendCallback([this] { Object().SetActive(false); });
}

TweenSequence& BullseyeTargetController::StartSequence() {
    animSequence.Kill();
    animSequence = GetEngine().tweens.Sequence();
    return animSequence;
}

Tween BullseyeTargetController::ScaleTo(float size) {
    Transform& place = Object().transform;
    return GetEngine().tweens.To([&place] { return place.localScale; }, Vector3::One * size, MoveSeconds,
                                 [&place](const Vector3& scale) { place.localScale = scale; });
}

void BullseyeTargetController::PlayRandomIdle() {
    Play(UniformRandom(GetEngine().random).Value() > 0.5f ? Eats : LooksAround);
}

void BullseyeTargetController::Play(const char* parameter) {
    for (const char* known : {Eats, LooksAround, IsHit, IsScared}) {
        animator->SetBool(AnimatorId(known), known == parameter);
    }
}

}  // namespace Gameplay
