#pragma once

#include <memory>

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"
#include "stage/animation/Timeline.h"
#include "stage/animation/TimelineAsset.h"

namespace Gameplay {

// The shots between which a target game is played. While one of them lasts, the match's camera shows it.
class BullseyeCamera final : public Platform::Behaviour {
public:
    void PlayIntro() { director->Play(*intro); }
    void PlayStarting() { director->Play(*starting); }
    void PlaySlow() { director->Play(*slow); }
    bool IsAnimating() const { return director->IsPlaying(); }

    // What the slow shot looks at.
    void PlaySlowUpdateTarget(Platform::Vector3 position) { slowTarget->transform.SetPosition(position); }
    // Gives the view back to the match.
    void SetMainCamera() { director->Stop(); }

    FIELDS(director, slowTarget, intro, starting, slow)

private:
    using Shot = std::shared_ptr<const Platform::TimelineAsset>;

    Platform::Ref<Platform::TimelineDirector> director;
    Platform::Ref<Platform::SceneObject> slowTarget;
    Shot intro, starting, slow;
};

}  // namespace Gameplay
