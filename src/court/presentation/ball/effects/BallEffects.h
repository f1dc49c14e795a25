#pragma once

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"
#include "stage/particles/ParticleSystem.h"
#include "stage/ui/text/Text.h"

namespace Gameplay {

// A splash that can be put wherever the ball hits something. Stands beside its particles.
class BallHitSplashVisualController final : public Platform::Behaviour {
public:
    void PlayHit() { Object().Get<Platform::ParticleSystem>()->Restart(); }
    void SetSplashPosition(Platform::Vector3 position) { Object().transform.SetPosition(position); }
};

// The ball's speed, to be read on the court.
class BallSpeedVisualController final : public Platform::Behaviour {
public:
    void SetSpeed(float speed);
    void ShowOnPosition(Platform::Vector3 position);
    void Hide() { Object().SetActive(false); }

    FIELDS(txtSpeed)

private:
    Platform::Ref<Platform::Text> txtSpeed;
};

// What a stroke adds to its flash, beside which it stands: a ring that opens at the strings, and a knock for the
// cameras if there is one beside it.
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
