#include "screens/hub/home/UIMainMenuButtonCycle.h"

#include "platform/loop/Engine.h"

namespace Marrowvale {

using Platform::Vector3;

UIMainMenuButtonCycle::UIMainMenuButtonCycle(Platform::RectTransform& button, State initialState, Vector3 startPosition,
                                             Vector3 finalPosition, Durations durations)
    : buttonTransform(&button), startPosition(startPosition), finalPosition(finalPosition), durations(durations) {
    Enter(initialState);
}

void UIMainMenuButtonCycle::Update(float deltaTime) {
    currentStateTimeLeft -= deltaTime;
    if (currentStateTimeLeft <= 0.0f) Enter(GetNextState(currentState));
}

void UIMainMenuButtonCycle::Enter(State state) {
    currentState = state;
    currentStateTimeLeft = GetStateDuration(state);
    StartAnimationIfNeeded();
}

MainMenuButtonCycleState UIMainMenuButtonCycle::GetNextState(State state) {
    switch (state) {
        case State::Hidden: return State::Entering;
        case State::Exposed: return State::Hiding;
        case State::Hiding: return State::Hidden;
        default: return State::Exposed;
    }
}

float UIMainMenuButtonCycle::GetStateDuration(State state) const {
    switch (state) {
        case State::Hidden: return durations.hidden;
        case State::Hiding: return durations.hiding;
        case State::Exposed: return durations.exposed;
        default: return durations.entering;
    }
}

void UIMainMenuButtonCycle::StartAnimationIfNeeded() {
    const bool isHiding = currentState == State::Hiding;
    if (!buttonTransform || (!isHiding && currentState != State::Entering)) return;
    const Vector3 from = isHiding ? finalPosition : startPosition, to = isHiding ? startPosition : finalPosition;
    Platform::RectTransform& button = *buttonTransform;
    const auto place = [&button](Vector3 position) { button.Object().transform.SetPosition(position); };
    auto& tweens = button.GetEngine().tweens;
    // Stop the button's previous animation. It may belong to an older cycle that this cycle has replaced.
    tweens.Kill(button);
    place(from);
    tweens.FromTo(from, to, GetStateDuration(currentState), place).SetObject(button);
}

}  // namespace Marrowvale
