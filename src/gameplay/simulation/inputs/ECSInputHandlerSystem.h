#pragma once

#include "gameplay/simulation/gestures/GestureRecognizerController.h"
#include "gameplay/simulation/inputs/Hosting.h"
#include "gameplay/simulation/inputs/SwipeCaptureSystems.h"
#include "platform/random/UniformRandom.h"

namespace Gameplay {

// Brings what the player did on the screen since the last step into the match. When he does nothing for long,
// it swipes for him.
class ECSInputHandlerSystem final : public Ecs::IExecuteSystem {
public:
    ECSInputHandlerSystem(GestureRecognizerController& gestures, Hosting& hosting, Contexts& contexts);
    void Execute() override;

private:
    void AddTouch(const RawInput& sample);
    void AutoInput();
    // Whether the local player is to swipe now, and if so, to what side of the middle: a range in pixels.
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
    // A fast forward in between would take away what became an input at once.
    std::vector<Platform::Vector2> taps;
    Platform::Subscription tapped, doubleTapped;
};

}  // namespace Gameplay
