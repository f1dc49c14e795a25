#pragma once

#include "court/presentation/touch/MovementInputFeedbackVisualController.h"
#include "court/presentation/touch/MovementLineVisualController.h"

namespace Gameplay {

// Where a player was sent: lines along his way and the one that he goes after it, an arrow at its end, and a mark
// for each tap. Lines take turns, marks are used again.
class MovementInputVisualSequenceController final : public Platform::Behaviour {
public:
    // It destroys the line.
    void AddLineVisual(MovementLineVisualController& line);
    // Becomes the arrow.
    void AddMoveInputFeedback(MovementInputFeedbackVisualController& feedback);

    void ShowTapFeedbackVisual(Platform::Vector3 position);
    void ShowMovementArrowVisual(Platform::Vector3 position);

    void SetCurrentMovement(Platform::Vector3 source, Platform::Vector3 target) {
        Line(0).SetSourceAndTarget(source, target);
    }
    void SetNextMovement(Platform::Vector3 source, Platform::Vector3 target) {
        Line(1).SetSourceAndTarget(source, target);
    }
    // The next movement becomes the current one.
    void HideCurrentMovement();
    void HideEveryNotCurrentMovement();

    // Whether a line that is shown ends there.
    bool IsPositionAnyOfActiveSequenceTarget(Platform::Vector3 position) const;
    // On the ground.
    static bool BelowDistanceThreshold(Platform::Vector3 a, Platform::Vector3 b);

    void OnDestroyed() override;

private:
    MovementLineVisualController& Line(size_t ahead) const { return *lines[(currentMovement + ahead) % lines.size()]; }
    MovementInputFeedbackVisualController& GetTapFeedback();
    MovementInputFeedbackVisualController& AddTapFeedback();

    std::vector<Platform::Ref<MovementLineVisualController>> lines;
    std::vector<Platform::Ref<MovementInputFeedbackVisualController>> tapFeedback;
    Platform::Ref<MovementInputFeedbackVisualController> arrow;
    size_t currentMovement = 0;  // counts those that have ended
};

}  // namespace Gameplay
