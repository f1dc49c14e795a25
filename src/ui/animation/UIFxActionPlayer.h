#pragma once

#include <vector>

#include "stage/ui/widgets/ScrollArea.h"
#include "ui/animation/UIFxAction.h"
#include "ui/widgets/UIBackdropInputBlock.h"

// Plays all steps on or below its object: forwards when a screen opens, and backwards at double speed when it closes.
class UIFxActionPlayer final : public Platform::Behaviour {
public:
    bool blockInput = false;                                        // blocks all touches while it plays
    bool autoPlay = false;                                          // plays whenever its object is activated
    std::vector<Platform::Ref<Platform::ScrollArea>> blockScrolls;  // can't be scrolled while it plays

    // Starts the animation after a delay in seconds. Calls onComplete once all steps are done and drawn, unless the
    // animation is restarted before that.
    void Play(double delay = 0.0, std::function<void()> onComplete = {});
    void PlayReverse(double delay = 0.0, std::function<void()> onComplete = {});
    // Completes all steps at once. The completion callback still waits until the result has been drawn.
    void Complete();

    bool IsPlaying() const { return playing; }
    // Returns the time from the start to the end of the last step, in seconds. Ignores loops.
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
    // Returns all steps that belong to this UIFxActionPlayer now, in the order of the tree.
    std::vector<Platform::Ref<UIFxAction>> FindActions() const;
    void Start(bool backwards, double delay, std::function<void()> onComplete);
    bool IsDone() const;
    Platform::Task<> TellOnceDrawn();
    void SetScrollsEnabled(bool enabled);
    void RemoveBlocker();

    std::vector<Platform::Ref<UIFxAction>> actions;  // steps of the current animation
    bool playing = false;
    double timeScale = 1.0;
    double elapsedTime = 0.0;
    std::function<void()> onCompleteCallback;
    Platform::Ref<UIBackdropInputBlock> inputBlocker;
};
