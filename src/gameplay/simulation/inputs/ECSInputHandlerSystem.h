#pragma once

#include "gameplay/simulation/gestures/GestureRecognizerController.h"
#include "gameplay/simulation/inputs/Hosting.h"
#include "gameplay/simulation/inputs/SwipeCaptureSystems.h"
#include "platform/random/UniformRandom.h"

namespace Gameplay {

// Creates inputs from all taps and swipes that the player has made since the last step. If auto-play is on because the
// player has been idle for too long, creates swipes automatically.
class ECSInputHandlerSystem final : public Ecs::IExecuteSystem {
public:
    ECSInputHandlerSystem(GestureRecognizerController& gestures, Hosting& hosting, Contexts& contexts);
    void Execute() override;

private:
    void AddTouch(const RawInput& sample);
    void AutoInput();
    // The horizontal range in which an automatic swipe ends, in pixels from the middle of the screen. Negative values
    // are to the left.
    struct Spread {
        float left, right;
    };
    // Returns nullopt if the local player shouldn't swipe now.
    std::optional<Spread> AutoSwipeRange() const;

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
    // Taps since the last step. Their inputs are created only after the client has resimulated past ticks, because the
    // resimulation would consume them.
    std::vector<Platform::Vector2> taps;
    Platform::Subscription tapped, doubleTapped;
};

}  // namespace Gameplay
