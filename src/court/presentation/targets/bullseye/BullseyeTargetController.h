#pragma once

#include "platform/data/Fields.h"
#include "platform/math/Vector2.h"
#include "platform/scene/SceneObject.h"
#include "platform/tween/Tween.h"
#include "stage/animation/Animator.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// A target with up to three rings and a small animal in the middle. The animal comes out of its hole, reacts to hits
// and disappears again.
class BullseyeTargetController final : public Platform::Behaviour {
public:
    // Limits the rings to this part of the court: nothing is drawn outside.
    void CourtMaskSet(float minX, float minZ, float maxX, float maxZ);
    // Shows the target. Rings with a radius of up to 0.1 m count as missing.
    void Enable(Platform::Vector2 courtPosition, float radiusA, float radiusB, float radiusC);
    void Disable(bool animate);
    void PositionUpdate(Platform::Vector2 courtPosition);
    // Plays the animal's reaction to a ball that hit this target, or another one if wasHit is false.
    void Hit(bool wasHit);
    bool IsAnimPlaying() const { return animSequence.IsActive(); }

    void AnimHitSetup();

    void OnCreated() override { Object().SetActive(false); }
    void OnDestroyed() override { animSequence.Kill(); }

    FIELDS(meshTarget, targetA, targetB, targetC, hole, vfx, vfxTime)

private:
    using Place = Platform::Ref<Platform::SceneObject>;

    // Stops the running sequence and returns a new one.
    Platform::TweenSequence& StartSequence();
    Platform::Tween ScaleTo(float size);
    void AnimRotation();
    void AnimScare();
    void PlayRandomIdle();
    void Play(const char* parameter);

    Platform::Ref<Platform::Renderer> meshTarget;
    Place targetA, targetB, targetC, hole;
    Place vfx;  // the stars around the animal's head
    float vfxTime = 1.0f;
    Platform::Ref<Platform::Animator> animator;  // of the visible animal
    Platform::TweenSequence animSequence;
};

}  // namespace Gameplay
