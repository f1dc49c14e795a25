/*
 * Moves animations to a moment and shows their state there. MoveTo deals with the delay, loops and
 * callbacks and passes the moment within a loop to Show. ProgressNode turns that into an eased
 * progress, while SequenceNode walks its children and calls their MoveTo or Rewind. Callbacks can
 * stop a node midway, so IsStopped is checked again after them.
 */
#include "platform/tween/TweenNode.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "platform/math/Mathf.h"

namespace Platform {

float TweenNode::FullSeconds() const {
    // A delay of 1 and 3 loops of 2 seconds make 7: the delay counts once.
    return loops < 0 ? std::numeric_limits<float>::infinity() : delay + seconds * static_cast<float>(loops);
}

void TweenNode::Rewind() {
    position = 0.0;
    playAnnounced = false;
    if (begun && !HasLostObject() && !IsStopped()) Show(Before, 0);
}

void TweenNode::MoveTo(double moment) {
    if (HasLostObject() || IsStopped()) return;
    const bool forwards = moment >= position;
    if (forwards && IsOver()) return;
    position = std::min<double>(moment, FullSeconds());
    if (position < delay) {
        if (begun && !forwards) Show(Before, 0);
        return;
    }
    if (forwards && !std::exchange(playAnnounced, true) && onPlay) {
        onPlay();
        if (IsStopped()) return;
    }
    if (!std::exchange(begun, true)) Begin();

    const double active = position - delay;
    const bool over = IsOver();
    if (seconds <= 0.0f) {
        Show(0.0, 0);
    } else if (over) {
        // At 6 of 6 seconds with 2 per loop, floor would give the start of a fourth loop; this
        // stays at the end of the third.
        Show(seconds, loops - 1);
    } else {
        const double loopNumber = std::floor(active / seconds);
        Show(active - loopNumber * seconds, static_cast<int>(loopNumber));
    }
    if (!forwards || IsStopped()) return;
    if (onUpdate) onUpdate();
    if (over && !IsStopped() && onComplete) onComplete();
}

void ProgressNode::Show(double moment, int loopNumber) {
    float progress = seconds > 0.0f ? Mathf::Clamp01(static_cast<float>(moment / seconds)) : moment < 0.0 ? 0.0f : 1.0f;
    if (loop == TweenLoop::BackAndForth && loopNumber % 2 == 1) progress = 1.0f - progress;
    progress = easing(progress);
    // Added after easing, so that each loop goes on where the last one ended.
    if (loop == TweenLoop::Incremental) progress += static_cast<float>(loopNumber);
    Apply(progress);
}

void SequenceNode::Insert(float at, std::shared_ptr<TweenNode> child) {
    if (child->loops < 0) throw std::logic_error("An endless animation cannot be part of a sequence");
    child->parent = this;
    lastStart = at;
    seconds = std::max(seconds, at + child->FullSeconds());
    // Strictly later, so children with the same start keep the order they were added in.
    const auto later = std::ranges::find_if(entries, [&](const Entry& entry) { return entry.start > at; });
    entries.insert(later, {at, std::move(child)});
}

void SequenceNode::Show(double moment, int loopNumber) {
    if (loopNumber < shownLoop) {
        Walk(Before);
        shownLoop = 0;
    }
    const auto isBackwards = [&] { return loop == TweenLoop::BackAndForth && shownLoop % 2 == 1; };
    while (shownLoop < loopNumber && !IsStopped()) {
        Walk(isBackwards() ? 0.0 : seconds);
        // Rewinds the children for the next loop; back and forth, they already stand where it
        // begins.
        if (loop != TweenLoop::BackAndForth) Walk(Before);
        ++shownLoop;
    }
    Walk(isBackwards() ? seconds - moment : moment);
}

void SequenceNode::Walk(double moment) {
    if (moment >= shownMoment) {
        // At the end, complete all animations. Because of rounding errors, some of them might be slightly longer than
        // the sequence.
        const bool isEnd = moment >= seconds;
        for (size_t i = 0; i < entries.size() && !IsStopped(); ++i) {
            // A copy, since a callback may add entries and move the ones in place.
            const auto [start, child] = entries[i];
            if (start <= moment) child->MoveTo(isEnd ? child->FullSeconds() : moment - start);
        }
    } else {
        // In reverse, so that where children change the same thing, the earliest one's start
        // remains.
        for (size_t i = entries.size(); i-- > 0;) {
            const auto& [start, child] = entries[i];
            if (moment <= start) {
                child->Rewind();
            } else if (moment - start < child->position) {
                child->MoveTo(moment - start);
            }
        }
    }
    shownMoment = moment;
}

}  // namespace Platform
