#pragma once

#include <vector>

#include "platform/scene/Behaviour.h"
#include "ui/framework/animation/UIFxAction.h"

// Plays a list of effects on the elements of a screen: forwards when the screen comes, and backwards, twice as fast,
// when it goes.
class UIFxActionPlayer : public Platform::Behaviour {
public:
    bool blockInput = false;  // nothing can be touched while it plays
    bool autoPlay = false;    // whenever its object comes on
    std::vector<UIFxAction> actions;

    // After a delay in seconds. The callback runs once all steps are done, unless another play comes in between.
    void Play(double delay = 0.0, std::function<void()> onComplete = {});
    void PlayReverse(double delay = 0.0, std::function<void()> onComplete = {});
    // Brings every step to its end; the completion follows in this or the next frame.
    void Complete();

    // The end of the last step, in seconds, without loops.
    double GetDuration() const;
    bool IsPlaying() const { return playing; }
    void SetActionObjectsEnabled(bool active);

    void OnEnabled() override;
    void OnLateFrame() override;

private:
    void Start(bool backwards, double delay, std::function<void()> onComplete);
    bool IsDone() const;

    bool playing = false;
    double timeScale = 1.0;
    double elapsedTime = 0.0;
    std::function<void()> onCompleteCallback;
};
