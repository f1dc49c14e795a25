#include "court/presentation/touch/MovementInputVisualSequenceController.h"

#include <algorithm>

#include "court/presentation/CourtTemplates.h"

namespace Gameplay {

using Platform::Vector3;

void MovementInputVisualSequenceController::AddLineVisual(MovementLineVisualController& line) {
    line.TurnOff();
    lines.push_back(&line);
}

void MovementInputVisualSequenceController::AddMoveInputFeedback(MovementInputFeedbackVisualController& feedback) {
    arrow = &feedback;
    feedback.Object().SetParent(Object());
    feedback.Object().SetActive(false);
    AddTapFeedback();
}

MovementInputFeedbackVisualController& MovementInputVisualSequenceController::AddTapFeedback() {
    auto& made =
        CourtTemplates(GetEngine()).Get("MoveInputFeedback").Create<MovementInputFeedbackVisualController>(Object());
    made.Object().SetActive(false);
    tapFeedback.push_back(&made);
    return made;
}

MovementInputFeedbackVisualController& MovementInputVisualSequenceController::GetTapFeedback() {
    const auto free =
        std::ranges::find_if(tapFeedback, [](const auto& feedback) { return !feedback->Object().IsActive(); });
    return free == tapFeedback.end() ? AddTapFeedback() : **free;
}

void MovementInputVisualSequenceController::ShowTapFeedbackVisual(Vector3 position) {
    MovementInputFeedbackVisualController& feedback = GetTapFeedback();
    feedback.Object().SetActive(true);
    feedback.ShowTapFeedback(position);
}

void MovementInputVisualSequenceController::ShowMovementArrowVisual(Vector3 position) {
    arrow->Object().SetActive(true);
    arrow->ShowMovementTarget(position);
}

void MovementInputVisualSequenceController::HideCurrentMovement() {
    Line(0).TurnOff();
    arrow->Hide();
    ++currentMovement;
}

void MovementInputVisualSequenceController::HideEveryNotCurrentMovement() {
    for (size_t ahead = 1; ahead < lines.size(); ++ahead) Line(ahead).TurnOff();
}

bool MovementInputVisualSequenceController::IsPositionAnyOfActiveSequenceTarget(Vector3 position) const {
    return std::ranges::any_of(lines, [position](const auto& line) {
        return line->Object().IsActiveInHierarchy() && BelowDistanceThreshold(line->Target(), position);
    });
}

bool MovementInputVisualSequenceController::BelowDistanceThreshold(Vector3 a, Vector3 b) {
    constexpr float Near = 0.1f;
    const Vector3 way = a - b;
    return way.x * way.x + way.z * way.z < Near * Near;
}

void MovementInputVisualSequenceController::OnDestroyed() {
    for (const auto& line : lines) {
        if (line) line->Object().Destroy();
    }
}

}  // namespace Gameplay
