#pragma once

#include "platform/data/Fields.h"
#include "stage/animation/ClipPlayer.h"

namespace Gameplay {

// Two marks on the ground: one where the player tapped, and one where the character runs to. Each plays once and
// disappears.
class MovementInputFeedbackVisualController final : public Platform::Behaviour {
public:
    void ShowTapFeedback(Platform::Vector3 position);
    // Doesn't restart the mark if it is at this position already.
    void ShowMovementTarget(Platform::Vector3 position);
    void Hide();

    void OnFrame() override;

    FIELDS(tapFeedback, moveFeedback)

private:
    Platform::Ref<Platform::ClipPlayer> tapFeedback, moveFeedback;
};

}  // namespace Gameplay
