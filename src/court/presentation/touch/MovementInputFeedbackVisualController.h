#pragma once

#include "platform/data/Fields.h"
#include "stage/animation/ClipPlayer.h"

namespace Gameplay {

// Two marks on the ground: one where the player tapped, and one at the place to which the character runs. Each mark
// plays its animation once and disappears.
class MovementInputFeedbackVisualController final : public Platform::Behaviour {
public:
    void ShowTapFeedback(Platform::Vector3 position);
    // Marks the place to which the character runs. If the mark is already there, its animation doesn't start again.
    void ShowMovementTarget(Platform::Vector3 position);
    void Hide();

    void OnFrame() override;

    FIELDS(tapFeedback, moveFeedback)

private:
    Platform::Ref<Platform::ClipPlayer> tapFeedback, moveFeedback;
};

}  // namespace Gameplay
