#pragma once

#include <functional>
#include <memory>
#include <string>

#include "platform/tween/TweenNode.h"

namespace Platform {

// Steers an animation that Tweens has made. The animation plays by itself, from the next update on; it needs no
// Tween to live, and a Tween may outlive it. An empty one does nothing.
class Tween {
public:
    Tween() = default;
    explicit Tween(std::shared_ptr<TweenNode> node) : node(std::move(node)) {}

    // Settings, given before it plays and before it becomes part of a sequence.
    Tween& SetEase(Easing easing);
    Tween& SetDelay(float seconds);
    // A negative number: without end.
    Tween& SetLoops(int loops, TweenLoop loop = TweenLoop::Restart);
    // By what Tweens finds it. It ends, silently, with its object.
    Tween& SetId(std::string id);
    Tween& SetObject(const Tracked& object);
    // When it begins to play, and when it goes on after a pause.
    Tween& OnPlay(std::function<void()> callback);
    Tween& OnUpdate(std::function<void()> callback);
    Tween& OnComplete(std::function<void()> callback);

    void Play();
    void Pause();
    // From the beginning; also once it is complete.
    void Restart();
    // To its end, with all callbacks on the way, inside this call. One without end stops where it is.
    void Complete();
    // Ends it where it is, for good and without callbacks.
    void Kill();
    // Jumps to a moment, in seconds since the beginning of the delay, and goes on from there.
    void GoTo(float moment);

    // Neither complete nor killed.
    bool IsActive() const { return node && !node->IsStopped() && !node->IsOver(); }
    bool IsPlaying() const { return IsActive() && node->playing; }
    bool IsComplete() const { return node && node->IsOver(); }
    float Elapsed() const { return node ? static_cast<float>(node->position) : 0.0f; }
    // With delay and loops.
    float Duration() const { return node ? node->FullSeconds() : 0.0f; }

protected:
    friend class Tweens;
    friend class TweenSequence;
    std::shared_ptr<TweenNode> node;
};

// Animations, waits and callbacks one after another and side by side.
class TweenSequence : public Tween {
public:
    TweenSequence() = default;
    explicit TweenSequence(std::shared_ptr<SequenceNode> node) : Tween(std::move(node)) {}

    TweenSequence& Append(const Tween& tween);
    // Together with what was added last.
    TweenSequence& Join(const Tween& tween);
    TweenSequence& Insert(float at, const Tween& tween);
    TweenSequence& AppendInterval(float seconds);
    TweenSequence& AppendCallback(std::function<void()> callback);
    TweenSequence& InsertCallback(float at, std::function<void()> callback);

private:
    SequenceNode& Sequence() const { return static_cast<SequenceNode&>(*node); }
};

}  // namespace Platform
