#pragma once

#include "platform/math/Vector3.h"
#include "stage/ui/layout/RectTransform.h"

namespace Marrowvale {

enum class MainMenuButtonCycleState { Hidden, Hiding, Exposed, Entering, Null };

// Slides a button in and out repeatedly, with pauses in between.
class UIMainMenuButtonCycle {
public:
    using State = MainMenuButtonCycleState;
    struct Durations {  // in seconds
        float hidden = 0.0f, hiding = 0.0f, exposed = 0.0f, entering = 0.0f;
    };
    // The positions are in world space. The button is hidden at startPosition and visible at finalPosition.
    UIMainMenuButtonCycle(Platform::RectTransform& button, State initialState, Platform::Vector3 startPosition,
                          Platform::Vector3 finalPosition, Durations durations);

    void Update(float deltaTime);

    State CurrentState() const { return currentState; }
    static State GetNextState(State state);
    float GetStateDuration(State state) const;

private:
    void Enter(State state);
    void StartAnimationIfNeeded();

    Platform::Ref<Platform::RectTransform> buttonTransform;
    Platform::Vector3 startPosition, finalPosition;
    Durations durations;
    State currentState = State::Null;
    float currentStateTimeLeft = 0.0f;
};

}  // namespace Marrowvale
