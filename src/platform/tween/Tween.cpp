/*
 * Passes calls on a Tween to the node that holds the animation's state, and does nothing when
 * there is none. Setters return the Tween itself for chaining. Sequences turn pauses and callbacks
 * into tweens from the service's Wait, so that everything enters through Insert.
 */
#include "platform/tween/Tween.h"

#include "platform/tween/Tweens.h"

namespace Platform {

Tween& Tween::SetEase(Easing easing) {
    if (node) node->easing = std::move(easing);
    return *this;
}

Tween& Tween::SetDelay(float seconds) {
    if (node) node->delay = seconds;
    return *this;
}

Tween& Tween::SetLoops(int loops, TweenLoop loop) {
    if (node) {
        node->loops = loops;
        node->loop = loop;
    }
    return *this;
}

Tween& Tween::SetId(std::string id) {
    if (node) node->id = std::move(id);
    return *this;
}

Tween& Tween::SetObject(const Tracked& object) {
    if (node) {
        node->object = &object;
        node->hasObject = true;
    }
    return *this;
}

Tween& Tween::OnPlay(std::function<void()> callback) {
    if (node) node->onPlay = std::move(callback);
    return *this;
}

Tween& Tween::OnUpdate(std::function<void()> callback) {
    if (node) node->onUpdate = std::move(callback);
    return *this;
}

Tween& Tween::OnComplete(std::function<void()> callback) {
    if (node) node->onComplete = std::move(callback);
    return *this;
}

void Tween::Play() {
    if (!IsActive() || node->playing) return;
    node->playing = true;
    // Lets MoveTo call onPlay again when it next goes forwards.
    node->playAnnounced = false;
}

void Tween::Pause() {
    if (node) node->playing = false;
}

void Tween::Restart() {
    // Not IsActive, since a completed animation may start again.
    if (!node || node->killed) return;
    node->Rewind();
    node->playing = true;
    node->service->List(node);
}

void Tween::Complete() {
    if (!IsActive()) return;
    // An endless animation has no end to move to: its FullSeconds is infinite.
    if (node->loops < 0) return Kill();
    // Callbacks may clear or destroy this Tween, so the copy keeps the node alive while MoveTo
    // runs.
    const auto kept = node;
    kept->MoveTo(kept->FullSeconds());
}

void Tween::Kill() {
    if (node) node->killed = true;
}

void Tween::GoTo(float moment) {
    if (!node || node->killed) return;
    const auto kept = node;
    kept->MoveTo(moment);
    kept->service->List(kept);
}

// The new child starts where the latest one ends: after children of 2 and 1 seconds in turn, it
// starts at 3, while Join would start it at 2.
TweenSequence& TweenSequence::Append(const Tween& tween) { return Insert(node ? node->seconds : 0.0f, tween); }

TweenSequence& TweenSequence::Join(const Tween& tween) { return Insert(node ? Sequence().lastStart : 0.0f, tween); }

TweenSequence& TweenSequence::Insert(float at, const Tween& tween) {
    if (node && tween.node) Sequence().Insert(at, tween.node);
    return *this;
}

TweenSequence& TweenSequence::AppendInterval(float seconds) {
    if (node) Append(node->service->Wait(seconds));
    return *this;
}

TweenSequence& TweenSequence::AppendCallback(std::function<void()> callback) {
    return InsertCallback(node ? node->seconds : 0.0f, std::move(callback));
}

TweenSequence& TweenSequence::InsertCallback(float at, std::function<void()> callback) {
    if (node) Insert(at, node->service->Wait(0.0f, std::move(callback)));
    return *this;
}

}  // namespace Platform
