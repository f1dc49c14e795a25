#pragma once

#include "stage/ui/layout/UiBehaviour.h"
#include "ui/animation/UIFxEffect.h"
#include "ui/animation/UIFxEffects.h"

class UIFxActionPlayer;

// A step of an animation. It plays an effect on this element after a delay. The step belongs to the closest
// UIFxActionPlayer on this element or on one of its ancestors, unless the template names another player:
//
//   + UIFxAction effect=Scale from=0.7 ease=OutBack seconds=0.25 delay=0.1
class UIFxAction final : public Platform::UiBehaviour {
public:
    enum class ActionState { Uninitialized, Idle, Playing, Completed };

    std::shared_ptr<const UIFxEffect> singleEffect;
    Platform::Ref<UIFxActionPlayer> player;
    Platform::Ref<Platform::SceneObject> moveTowardsOrigin, moveTowardsTarget;
    bool loop = false;
    bool revert = false;             // plays the effect from its end to its start
    bool playOnRevert = true;        // whether to play the step if the animation runs backwards
    float delay = 0.0f;              // in seconds, from the start of the animation
    float delayBetweenLoops = 0.0f;  // in seconds, before each run
    float duration = 0.3f;           // length of one run, in seconds
    std::function<void(double)> onActionStartWithDelay;

    ActionState State() const { return state; }

    // Only UIFxActionPlayer calls the next functions. SetInitialState() resets the step. If `backwards` is true, the
    // step will be played in the opposite direction.
    void SetInitialState(bool backwards);
    void PrepareToPlay();
    void Step(double seconds);
    void CompleteAction();
    // Completes the effect, then restores the element's original look.
    void Reset();

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("player", self.player, Platform::MayBeMissing);
        visit("seconds", self.duration);
        visit("delay", self.delay);
        visit("loop", self.loop);
        visit("pause", self.delayBetweenLoops);
        visit("reversed", self.revert);
        visit("backwards", self.playOnRevert);
        visit("origin", self.moveTowardsOrigin, Platform::MayBeMissing);
        visit("target", self.moveTowardsTarget, Platform::MayBeMissing);
        auto kind = UIFxEffectKind::Alpha;
        visit("effect", kind);
        self.singleEffect = ReadUIFxEffect(kind, visit);
    }

private:
    ActionState state = ActionState::Uninitialized;
    bool reverted = false;
    bool skipped = false;
    double elapsedTime = 0.0;
    double elapsedTimeBetweenLoops = 0.0;  // seconds since PrepareToPlay()
    std::unique_ptr<IUIFxImplementation> effect;
};
