#pragma once

#include <memory>
#include <vector>

#include "platform/loop/Event.h"
#include "platform/scene/Behaviour.h"

namespace Platform {

struct TimelineAsset;

// What happens during a stretch of a timeline. The director calls it in this order.
class ITimelineClip {
public:
    virtual ~ITimelineClip() = default;
    virtual void OnTimelineStart() {}
    virtual void OnClipStart() {}
    // Seconds since the clip's start, and its whole length.
    virtual void OnClipFrame(double time, double duration) = 0;
    // Its stretch is over, or the timeline stops within it.
    virtual void OnClipStop() {}
    virtual void OnTimelineStop() {}
};

struct Timeline {
    struct Entry {
        double start = 0.0;
        double duration = 0.0;
        std::shared_ptr<ITimelineClip> clip;
    };
    std::vector<Entry> entries;

    double Duration() const;
};

// Plays a timeline once. A clip whose stretch is over is no longer called; one that a jump leaves out is not
// called at all.
class TimelineDirector final : public Behaviour {
public:
    Event<> onStopped;  // at its end, or by Stop

    // What Play and clips begin with when nothing else is named.
    std::shared_ptr<const TimelineAsset> timelineAsset;

    void Play(std::shared_ptr<const Timeline> newTimeline);
    void Play(const TimelineAsset& asset);
    void Play() {
        if (timelineAsset) Play(*timelineAsset);
    }
    void Stop();
    bool IsPlaying() const { return timeline != nullptr; }
    double Time() const { return time; }
    void SetTime(double newTime) { time = newTime; }
    double Duration() const { return timeline ? timeline->Duration() : 0.0; }

    void OnLateFrame() override;
    void OnDisabled() override { Stop(); }
    int Order() const override { return -1000; }

private:
    std::shared_ptr<const Timeline> timeline;
    enum class Progress : uint8_t { Before, Within, Over };
    void Finish(size_t entry);

    std::vector<Progress> progress;
    double time = 0.0;
    bool justStarted = false;
};

}  // namespace Platform
