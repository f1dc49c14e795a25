#pragma once

#include <vector>

#include "stage/ui/widgets/ScrollArea.h"
#include "ui/animation/UIFxAction.h"
#include "ui/widgets/UIBackdropInputBlock.h"

// Plays the steps below it: forwards when a screen comes, and backwards, twice as fast, when it goes.
class UIFxActionPlayer final : public Platform::Behaviour {
public:
    bool blockInput = false;                                        // nothing can be touched while it plays
    bool autoPlay = false;                                          // whenever its object comes on
    std::vector<Platform::Ref<Platform::ScrollArea>> blockScrolls;  // stand still while it plays

    // After a delay in seconds. The callback runs once all steps are done and drawn, unless another play comes in
    // between.
    void Play(double delay = 0.0, std::function<void()> onComplete = {});
    void PlayReverse(double delay = 0.0, std::function<void()> onComplete = {});
    // Brings every step to its end; the completion follows with the next frame step.
    void Complete();

    bool IsPlaying() const { return playing; }
    // The end of the last step, in seconds, without loops.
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
    // Those that there are now, in the order of the tree.
    std::vector<Platform::Ref<UIFxAction>> FindActions() const;
    void Start(bool backwards, double delay, std::function<void()> onComplete);
    bool IsDone() const;
    Platform::Task<> TellOnceDrawn();
    void SetScrollsEnabled(bool enabled);
    void RemoveBlocker();

    std::vector<Platform::Ref<UIFxAction>> actions;  // of the current play
    bool playing = false;
    double timeScale = 1.0;
    double elapsedTime = 0.0;
    std::function<void()> onCompleteCallback;
    Platform::Ref<UIBackdropInputBlock> inputBlocker;
};
