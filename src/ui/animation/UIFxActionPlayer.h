#pragma once

#include <vector>

#include "stage/ui/widgets/ScrollArea.h"
#include "ui/animation/UIFxAction.h"
#include "ui/widgets/UIBackdropInputBlock.h"

// Plays an animation that consists of the UIFxAction steps on its own object and on its descendants. Screens play it
// forwards when they open, and backwards at double speed when they close.
class UIFxActionPlayer final : public Platform::Behaviour {
public:
    bool blockInput = false;                                        // blocks all touches while it plays
    bool autoPlay = false;                                          // plays whenever its object is activated
    std::vector<Platform::Ref<Platform::ScrollArea>> blockScrolls;  // disabled while the animation plays

    // Starts the animation after a delay in seconds. PlayReverse() plays it backwards at double speed. onComplete is
    // called once all steps are done and the result has been drawn. It isn't called if the animation is restarted
    // before that.
    void Play(double delay = 0.0, std::function<void()> onComplete = {});
    void PlayReverse(double delay = 0.0, std::function<void()> onComplete = {});
    // Completes all steps immediately. onComplete is still called only after the result has been drawn.
    void Complete();

    bool IsPlaying() const { return playing; }
    // Returns the seconds from the start of the animation to the end of its last step. Repetitions of looped steps
    // don't count.
    double GetDuration() const;
    void SetActionObjectsEnabled(bool active);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    void OnDestroyed() override { RemoveBlocker(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("blockInput", self.blockInput);
        visit("autoPlay", self.autoPlay);
        visit("blockScrolls", self.blockScrolls, Platform::MayBeMissing);
    }

private:
    // Finds all steps that currently belong to this player, in the order of the object tree.
    std::vector<Platform::Ref<UIFxAction>> FindActions() const;
    void Start(bool backwards, double delay, std::function<void()> onComplete);
    bool IsDone() const;
    Platform::Task<> TellOnceDrawn();
    void SetScrollsEnabled(bool enabled);
    void RemoveBlocker();

    std::vector<Platform::Ref<UIFxAction>> actions;  // steps of the animation that is playing
    bool playing = false;
    double timeScale = 1.0;
    double elapsedTime = 0.0;
    std::function<void()> onCompleteCallback;
    Platform::Ref<UIBackdropInputBlock> inputBlocker;
};
