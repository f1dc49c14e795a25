#pragma once

#include <cmath>
#include <functional>
#include <limits>
#include <memory>
#include <string>
#include <vector>

#include "platform/scene/Ref.h"
#include "platform/tween/Easing.h"

namespace Platform {

class Tweens;

enum class TweenLoop {
    Restart,       // each loop starts from the beginning
    BackAndForth,  // every second loop runs backwards
    Incremental,   // each loop starts where the last one ended
};

// The animation that a Tween controls: its settings, its position in time, and the code that shows it.
class TweenNode {
public:
    virtual ~TweenNode() = default;

    float FullSeconds() const;
    bool IsOver() const { return playAnnounced && position >= FullSeconds(); }
    bool IsStopped() const { return killed || (parent && parent->IsStopped()); }
    bool HasLostObject() const { return hasObject && !object; }
    // Moves the animation to a time in seconds. When moving forwards, calls all callbacks on the way. When moving
    // backwards, calls none.
    void MoveTo(double moment);
    // Restores the state from before the animation started.
    void Rewind();

    Tweens* service = nullptr;
    const TweenNode* parent = nullptr;  // the sequence that contains this animation
    float seconds = 0.0f;               // duration of one loop
    float delay = 0.0f;
    int loops = 1;  // a negative number means endless
    TweenLoop loop = TweenLoop::Restart;
    Easing easing;
    std::string id;
    Ref<const Tracked> object;
    bool hasObject = false;
    std::function<void()> onPlay, onUpdate, onComplete;

    double position = 0.0;  // seconds since the start of the delay
    double lastUpdate = 0.0;
    bool playing = true;
    bool playAnnounced = false;
    bool killed = false;
    bool isListed = false;

protected:
    // Called before the animation is shown for the first time, to read the initial value.
    virtual void Begin() {}
    // Shows the animation's state after `moment` seconds of a loop. If `moment` is `Before`, shows the state from
    // before the first loop.
    virtual void Show(double moment, int loopNumber) {}
    static constexpr double Before = -1.0;

private:
    bool begun = false;
};

// An animation that depends only on its progress from 0 to 1.
class ProgressNode : public TweenNode {
protected:
    virtual void Apply(float progress) = 0;
    void Show(double moment, int loopNumber) override;
};

template <class T>
class ValueNode final : public ProgressNode {
public:
    std::function<T()> get;  // returns the initial value; if empty, `from` is used
    std::function<void(const T&)> set;
    T from{};
    T to{};
    bool relative = false;

protected:
    void Begin() override {
        if (get) from = get();
        if (relative) to = from + to;
    }
    void Apply(float progress) override {
        if constexpr (std::is_integral_v<T>) {
            set(from + static_cast<T>(std::lround(static_cast<double>(to - from) * progress)));
        } else {
            // At the end, set exactly the target value, without rounding errors.
            set(progress == 1.0f ? to : from + (to - from) * progress);
        }
    }
};

// Moves a value away from its initial value and back, through a list of offsets.
template <class T>
class SwingNode final : public ProgressNode {
public:
    std::function<T()> get;
    std::function<void(const T&)> set;
    std::vector<T> offsets;  // the first and the last one are zero

protected:
    void Begin() override { origin = get(); }
    void Apply(float progress) override {
        const float place = progress * static_cast<float>(offsets.size() - 1);
        const size_t index = std::min(static_cast<size_t>(std::max(place, 0.0f)), offsets.size() - 2);
        const float between = Easing(Ease::InOutQuad)(place - static_cast<float>(index));
        set(origin + offsets[index] + (offsets[index + 1] - offsets[index]) * between);
    }

private:
    T origin{};
};

class SequenceNode final : public TweenNode {
public:
    void Insert(float at, std::shared_ptr<TweenNode> child);
    float lastStart = 0.0f;

protected:
    void Show(double moment, int loopNumber) override;

private:
    struct Entry {
        float start;
        std::shared_ptr<TweenNode> child;
    };
    void Walk(double moment);

    std::vector<Entry> entries;  // sorted by their start
    int shownLoop = 0;
    double shownMoment = 0.0;
};

}  // namespace Platform
