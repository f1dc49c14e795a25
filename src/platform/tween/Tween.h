#pragma once

#include <functional>
#include <memory>
#include <string>

#include "platform/tween/TweenNode.h"

namespace Platform {

// Controls an animation that Tweens has created. The animation starts automatically in the next update, and continues
// even if the Tween object is destroyed. A Tween can also outlive its animation. An empty Tween does nothing.
class Tween {
public:
    Tween() = default;
    explicit Tween(std::shared_ptr<TweenNode> node) : node(std::move(node)) {}

    // Call the setters below before the animation starts, and before you add it to a sequence.
    Tween& SetEase(Easing easing);
    Tween& SetDelay(float seconds);
    // A negative number repeats the animation endlessly.
    Tween& SetLoops(int loops, TweenLoop loop = TweenLoop::Restart);
    // The next two setters give the animation an id or an object, by which Tweens can find it later. If the object is
    // destroyed, the animation ends without calling its callbacks.
    Tween& SetId(std::string id);
    Tween& SetObject(const Tracked& object);
    // The callback runs when the animation starts, and when it continues after a pause.
    Tween& OnPlay(std::function<void()> callback);
    Tween& OnUpdate(std::function<void()> callback);
    Tween& OnComplete(std::function<void()> callback);

    void Play();
    void Pause();
    // Starts again from the beginning, even if the animation is complete.
    void Restart();
    // Jumps to the end, and calls all remaining callbacks before this function returns. An endless animation stops at
    // its current position instead.
    void Complete();
    // Stops the animation permanently at its current position, without calling callbacks.
    void Kill();
    // Jumps to a time and continues from there. The time is in seconds since the start of the delay.
    void GoTo(float moment);

    // Returns true until the animation is complete or killed.
    bool IsActive() const { return node && !node->IsStopped() && !node->IsOver(); }
    bool IsPlaying() const { return IsActive() && node->playing; }
    bool IsComplete() const { return node && node->IsOver(); }
    float Elapsed() const { return node ? static_cast<float>(node->position) : 0.0f; }
    // Returns the whole duration in seconds, including the delay and all loops.
    float Duration() const { return node ? node->FullSeconds() : 0.0f; }

protected:
    friend class Tweens;
    friend class TweenSequence;
    std::shared_ptr<TweenNode> node;
};

// A sequence of animations, pauses and callbacks, which run one after another or at the same time.
class TweenSequence : public Tween {
public:
    TweenSequence() = default;
    explicit TweenSequence(std::shared_ptr<SequenceNode> node) : Tween(std::move(node)) {}

    TweenSequence& Append(const Tween& tween);
    // Adds an animation that starts at the same time as the one that was added last.
    TweenSequence& Join(const Tween& tween);
    TweenSequence& Insert(float at, const Tween& tween);
    TweenSequence& AppendInterval(float seconds);
    TweenSequence& AppendCallback(std::function<void()> callback);
    TweenSequence& InsertCallback(float at, std::function<void()> callback);

private:
    SequenceNode& Sequence() const { return static_cast<SequenceNode&>(*node); }
};

}  // namespace Platform
