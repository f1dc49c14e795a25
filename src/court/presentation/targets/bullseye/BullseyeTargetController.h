#pragma once

#include "platform/data/Fields.h"
#include "platform/math/Vector2.h"
#include "platform/scene/SceneObject.h"
#include "platform/tween/Tween.h"
#include "stage/animation/Animator.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// A little animal in the middle of up to three rings. It comes out of its hole, reacts to hits, and goes again.
class BullseyeTargetController final : public Platform::Behaviour {
public:
    // The rings are only drawn within.
    void CourtMaskSet(float minX, float minZ, float maxX, float maxZ);
    // Rings of no more than 0.1 m are not there.
    void Enable(Platform::Vector2 courtPosition, float radiusA, float radiusB, float radiusC);
    void Disable(bool animate);
    void PositionUpdate(Platform::Vector2 courtPosition);
    // Whether it was this one that was hit, or another.
    void Hit(bool wasHit);
    bool IsAnimPlaying() const { return animSequence.IsActive(); }

    void AnimHitSetup();

    void OnCreated() override { Object().SetActive(false); }
    void OnDestroyed() override { animSequence.Kill(); }

    FIELDS(meshTarget, targetA, targetB, targetC, hole, vfx, vfxTime)

private:
    using Place = Platform::Ref<Platform::SceneObject>;

    // In place of the one before.
    Platform::TweenSequence& StartSequence();
    Platform::Tween ScaleTo(float size);
    void AnimRotation();
    void AnimScare();
    void PlayRandomIdle();
    void Play(const char* parameter);

    Platform::Ref<Platform::Renderer> meshTarget;
    Place targetA, targetB, targetC, hole;
    Place vfx;  // the stars around its head
    float vfxTime = 1.0f;
    Platform::Ref<Platform::Animator> animator;  // of the animal that shows
    Platform::TweenSequence animSequence;
};

}  // namespace Gameplay
