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
    Restart,       // each loop from the start
    BackAndForth,  // every second loop backwards
    Incremental,   // each loop goes on from where the last one ended
};

// What a Tween steers: its settings, its place in time and what it shows there.
class TweenNode {
public:
    virtual ~TweenNode() = default;

    float FullSeconds() const;
    bool IsOver() const { return playAnnounced && position >= FullSeconds(); }
    bool IsStopped() const { return killed || (parent && parent->IsStopped()); }
    bool HasLostObject() const { return hasObject && !object; }
    // Forwards with all callbacks on the way, or back without any.
    void MoveTo(double moment);
    // To before its beginning, as if it had never played.
    void Rewind();

    Tweens* service = nullptr;
    const TweenNode* parent = nullptr;  // the sequence that it belongs to
    float seconds = 0.0f;               // of one loop
    float delay = 0.0f;
    int loops = 1;  // negative: without end
    TweenLoop loop = TweenLoop::Restart;
    Easing easing;
    std::string id;
    Ref<const Tracked> object;
    bool hasObject = false;
    std::function<void()> onPlay, onUpdate, onComplete;

    double position = 0.0;  // seconds since the beginning of the delay
    double lastUpdate = 0.0;
    bool playing = true;
    bool playAnnounced = false;
    bool killed = false;
    bool isListed = false;

protected:
    // Before anything is shown for the first time: what the animation starts from.
    virtual void Begin() {}
    // Shows a moment of a loop, in seconds, or what there was before the first.
    virtual void Show(double moment, int loopNumber) {}
    static constexpr double Before = -1.0;

private:
    bool begun = false;
};

// Shows a value that runs from 0 to 1.
class ProgressNode : public TweenNode {
protected:
    virtual void Apply(float progress) = 0;
    void Show(double moment, int loopNumber) override;
};

template <class T>
class ValueNode final : public ProgressNode {
public:
    std::function<T()> get;  // none: from is set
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
            // The end exactly, not nearly.
            set(progress == 1.0f ? to : from + (to - from) * progress);
        }
    }
};

// Swings around the value that it finds, through the given offsets and back.
template <class T>
class SwingNode final : public ProgressNode {
public:
    std::function<T()> get;
    std::function<void(const T&)> set;
    std::vector<T> offsets;  // begins and ends with zero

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

    std::vector<Entry> entries;  // by their starts
    int shownLoop = 0;
    double shownMoment = 0.0;
};

}  // namespace Platform
