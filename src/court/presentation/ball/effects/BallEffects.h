#pragma once

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"
#include "stage/particles/ParticleSystem.h"
#include "stage/ui/text/Text.h"

namespace Gameplay {

// A splash of particles where the ball hits something. Uses the particle system on the same object.
class BallHitSplashVisualController final : public Platform::Behaviour {
public:
    void PlayHit() { Object().Get<Platform::ParticleSystem>()->Restart(); }
    void SetSplashPosition(Platform::Vector3 position) { Object().transform.SetPosition(position); }
};

// Shows the ball's speed as text above the court.
class BallSpeedVisualController final : public Platform::Behaviour {
public:
    void SetSpeed(float speed);
    void ShowOnPosition(Platform::Vector3 position);
    void Hide() { Object().SetActive(false); }

    FIELDS(txtSpeed)

private:
    Platform::Ref<Platform::Text> txtSpeed;
};

// Adds effects to the flash that appears when a player hits the ball: a ring that widens around the racket, and a
// camera shake if the object has an impulse source. The flash itself is the particle system on the same object.
class StrokeImpact final : public Platform::Behaviour {
public:
    void OnCreated() override;

    FIELDS(ring)

private:
    void Show();

    Platform::Ref<Platform::ParticleSystem> ring;
    Platform::Subscription flashes;
};

class BallGlowVisualController final : public Platform::Behaviour {};

}  // namespace Gameplay
