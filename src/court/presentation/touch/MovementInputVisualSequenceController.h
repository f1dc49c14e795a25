#pragma once

#include "court/presentation/touch/MovementInputFeedbackVisualController.h"
#include "court/presentation/touch/MovementLineVisualController.h"

namespace Gameplay {

// Shows where the player has sent the character: a line for the current movement, a line for the next one, an arrow at
// the destination, and a mark for each tap.
class MovementInputVisualSequenceController final : public Platform::Behaviour {
public:
    // Adds a line for a movement. The line is destroyed together with this object.
    void AddLineVisual(MovementLineVisualController& line);
    // Sets the arrow that is shown at the destination.
    void AddMoveInputFeedback(MovementInputFeedbackVisualController& feedback);

    void ShowTapFeedbackVisual(Platform::Vector3 position);
    void ShowMovementArrowVisual(Platform::Vector3 position);

    void SetCurrentMovement(Platform::Vector3 source, Platform::Vector3 target) {
        Line(0).SetSourceAndTarget(source, target);
    }
    void SetNextMovement(Platform::Vector3 source, Platform::Vector3 target) {
        Line(1).SetSourceAndTarget(source, target);
    }
    // Hides the line and the arrow of the current movement. The next movement becomes the current one.
    void HideCurrentMovement();
    void HideEveryNotCurrentMovement();

    // Returns whether a visible line ends at this position.
    bool IsPositionAnyOfActiveSequenceTarget(Platform::Vector3 position) const;
    // Returns whether the points are less than 0.1 m apart on the ground.
    static bool BelowDistanceThreshold(Platform::Vector3 a, Platform::Vector3 b);

    void OnDestroyed() override;

private:
    MovementLineVisualController& Line(size_t ahead) const { return *lines[(currentMovement + ahead) % lines.size()]; }
    MovementInputFeedbackVisualController& GetTapFeedback();
    MovementInputFeedbackVisualController& AddTapFeedback();

    std::vector<Platform::Ref<MovementLineVisualController>> lines;
    std::vector<Platform::Ref<MovementInputFeedbackVisualController>> tapFeedback;
    Platform::Ref<MovementInputFeedbackVisualController> arrow;
    size_t currentMovement = 0;  // modulo lines.size(), the index of the current line
};

}  // namespace Gameplay
