#pragma once

#include "gameplay/simulation/gestures/GestureRecognizerController.h"
#include "gameplay/simulation/inputs/Hosting.h"
#include "gameplay/simulation/inputs/SwipeCaptureSystems.h"
#include "platform/random/UniformRandom.h"

namespace Gameplay {

// Adds the player's taps and swipes since the last step to the match. Swipes automatically if the player has been idle
// for too long.
class ECSInputHandlerSystem final : public Ecs::IExecuteSystem {
public:
    ECSInputHandlerSystem(GestureRecognizerController& gestures, Hosting& hosting, Contexts& contexts);
    void Execute() override;

private:
    void AddTouch(const RawInput& sample);
    void AutoInput();
    // Returns nothing if the local player shouldn't swipe now. Otherwise, returns the range in which an automatic swipe
    // may end, in pixels from the middle of the screen.
    struct Spread {
        float left, right;
    };
    std::optional<Spread> IsDue() const;

    GestureRecognizerController& gestures;
    Hosting& hosting;
    InputContext& input;
    ECSSwipeCaptureSystem capture;
    const Ecs::Group<RemoteStateEntity>& serverStates;
    const Ecs::Group<GameEntity>& strokesUnderWay;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& localPlayers;
    const Ecs::Group<GameEntity>& opponents;
    Platform::UniformRandom random{hosting.Random};
    // Taps wait here for the next step. If they became inputs at once, ticks that are simulated again in between would
    // use them up.
    std::vector<Platform::Vector2> taps;
    Platform::Subscription tapped, doubleTapped;
};

}  // namespace Gameplay
