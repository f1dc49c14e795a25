#pragma once

#include <string>

#include "ui/framework/animation/UIFxEffect.h"

// A step of a UI animation: an effect on an element, from a moment on.
class UIFxAction {
public:
    enum class ActionState { Uninitialized, Idle, Playing, Completed };

    std::string actionName;
    std::shared_ptr<const UIFxEffect> singleEffect;
    Platform::Ref<Platform::SceneObject> boundTransform, moveTowardsOrigin, moveTowardsTarget;
    bool loop = false;
    bool revert = false;             // from its end to its start
    bool playOnRevert = true;        // else it is left out when the whole animation plays backwards
    double delay = 0.0;              // seconds on the player's clock
    double delayBetweenLoops = 0.0;  // seconds at the start of each run
    double duration = 0.0;           // seconds of one run
    std::function<void(double)> onActionStartWithDelay;

    ActionState State() const { return state; }

    // For the player. Each play begins anew, in its direction or backwards.
    void SetInitialState(bool backwards);
    void PrepareToPlay();
    void Step(double seconds);
    void CompleteAction();
    // To its end, and then back to how the element looked before.
    void Reset();

private:
    // An element may go while its step plays; then there is nothing left to do.
    bool HasElement() const { return effect && boundTransform; }

    ActionState state = ActionState::Uninitialized;
    bool reverted = false;
    bool skipped = false;
    double elapsedTime = 0.0;
    double elapsedTimeBetweenLoops = 0.0;  // since the run was prepared
    std::unique_ptr<IUIFxImplementation> effect;
};
