#pragma once

#include "platform/data/Fields.h"
#include "platform/math/Vector2.h"
#include "platform/scene/SceneObject.h"
#include "platform/tween/Tween.h"
#include "stage/animation/Animator.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// A target with up to three rings and a small animal in the middle. The animal comes out of its hole, reacts to hits,
// and disappears again.
class BullseyeTargetController final : public Platform::Behaviour {
public:
    // Sets the part of the court in which the target's rings are drawn. Everything outside is cut off.
    void CourtMaskSet(float minX, float minZ, float maxX, float maxZ);
    // Shows the target. A ring with a radius of at most 0.1 m isn't drawn.
    void Enable(Platform::Vector2 courtPosition, float radiusA, float radiusB, float radiusC);
    void Disable(bool animate);
    void PositionUpdate(Platform::Vector2 courtPosition);
    // Makes the animal look dizzy if the ball has hit this target, or frightened if it has hit another one.
    void Hit(bool wasHit);
    bool IsAnimPlaying() const { return animSequence.IsActive(); }

    void AnimHitSetup();

    void OnCreated() override { Object().SetActive(false); }
    void OnDestroyed() override { animSequence.Kill(); }

    FIELDS(meshTarget, targetA, targetB, targetC, hole, vfx, vfxTime)

private:
    using Place = Platform::Ref<Platform::SceneObject>;

    // Stops the running animation, and returns an empty sequence for the next animation.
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
    Platform::Ref<Platform::Animator> animator;  // the animator of the visible animal
    Platform::TweenSequence animSequence;
};

}  // namespace Gameplay
