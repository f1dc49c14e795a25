#pragma once

#include "stage/ui/layout/UiBehaviour.h"
#include "ui/animation/UIFxEffect.h"
#include "ui/animation/UIFxEffects.h"

class UIFxActionPlayer;

// A step of a UI animation: an effect on its own element, from a moment on. It is played by the closest player on this
// element or above, or by the one there that it names:
//
//   + UIFxAction effect=Scale from=0.7 ease=OutBack seconds=0.25 delay=0.1
class UIFxAction final : public Platform::UiBehaviour {
public:
    enum class ActionState { Uninitialized, Idle, Playing, Completed };

    std::shared_ptr<const UIFxEffect> singleEffect;
    Platform::Ref<UIFxActionPlayer> player;
    Platform::Ref<Platform::SceneObject> moveTowardsOrigin, moveTowardsTarget;
    bool loop = false;
    bool revert = false;             // from its end to its start
    bool playOnRevert = true;        // else it is left out when the whole animation plays backwards
    float delay = 0.0f;              // seconds on the player's clock
    float delayBetweenLoops = 0.0f;  // seconds at the start of each run
    float duration = 0.3f;           // seconds of one run
    std::function<void(double)> onActionStartWithDelay;

    ActionState State() const { return state; }

    // For the player. Each play begins anew, in its direction or backwards.
    void SetInitialState(bool backwards);
    void PrepareToPlay();
    void Step(double seconds);
    void CompleteAction();
    // To its end, and then back to how the element looked before.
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
    double elapsedTimeBetweenLoops = 0.0;  // since the run was prepared
    std::unique_ptr<IUIFxImplementation> effect;
};
