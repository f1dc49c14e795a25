#pragma once

#include "platform/data/Fields.h"
#include "stage/animation/ClipPlayer.h"

namespace Gameplay {

// Two marks on the ground: where a finger has tapped, and where the player goes. Each plays once and is gone.
class MovementInputFeedbackVisualController final : public Platform::Behaviour {
public:
    void ShowTapFeedback(Platform::Vector3 position);
    // Goes on when it stands there already.
    void ShowMovementTarget(Platform::Vector3 position);
    void Hide();

    void OnFrame() override;

    FIELDS(tapFeedback, moveFeedback)

private:
    Platform::Ref<Platform::ClipPlayer> tapFeedback, moveFeedback;
};

}  // namespace Gameplay
