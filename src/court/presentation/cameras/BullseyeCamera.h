#pragma once

#include <memory>

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"
#include "stage/animation/Timeline.h"
#include "stage/animation/TimelineAsset.h"

namespace Gameplay {

// Plays the special camera shots of a target game. While one of them plays, the match's camera shows it.
class BullseyeCamera final : public Platform::Behaviour {
public:
    void PlayIntro() { director->Play(*intro); }
    void PlayStarting() { director->Play(*starting); }
    void PlaySlow() { director->Play(*slow); }
    bool IsAnimating() const { return director->IsPlaying(); }

    // Sets the point at which the slow shot looks.
    void PlaySlowUpdateTarget(Platform::Vector3 position) { slowTarget->transform.SetPosition(position); }
    // Ends the current shot, so that the match's camera shows the match again.
    void SetMainCamera() { director->Stop(); }

    FIELDS(director, slowTarget, intro, starting, slow)

private:
    using Shot = std::shared_ptr<const Platform::TimelineAsset>;

    Platform::Ref<Platform::TimelineDirector> director;
    Platform::Ref<Platform::SceneObject> slowTarget;
    Shot intro, starting, slow;
};

}  // namespace Gameplay
