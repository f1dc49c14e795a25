#pragma once

#include <memory>

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"
#include "stage/animation/Timeline.h"
#include "stage/animation/TimelineAsset.h"

namespace Gameplay {

// Plays the camera sequences of a target game, such as its introduction. While a sequence plays, it replaces the usual
// view of the match.
class BullseyeCamera final : public Platform::Behaviour {
public:
    void PlayIntro() { director->Play(*intro); }
    void PlayStarting() { director->Play(*starting); }
    void PlaySlow() { director->Play(*slow); }
    bool IsAnimating() const { return director->IsPlaying(); }

    // Sets the point that the camera looks at during the sequence that PlaySlow() starts.
    void PlaySlowUpdateTarget(Platform::Vector3 position) { slowTarget->transform.SetPosition(position); }
    // Stops the running camera sequence and returns to the usual view of the match.
    void SetMainCamera() { director->Stop(); }

    FIELDS(director, slowTarget, intro, starting, slow)

private:
    using Shot = std::shared_ptr<const Platform::TimelineAsset>;

    Platform::Ref<Platform::TimelineDirector> director;
    Platform::Ref<Platform::SceneObject> slowTarget;
    Shot intro, starting, slow;
};

}  // namespace Gameplay
