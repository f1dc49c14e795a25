#pragma once

#include <memory>
#include <vector>

#include "platform/loop/Event.h"
#include "platform/scene/Behaviour.h"

namespace Platform {

struct TimelineAsset;

// Something that happens during a part of a timeline. The director calls these functions in this order.
class ITimelineClip {
public:
    virtual ~ITimelineClip() = default;
    virtual void OnTimelineStart() {}
    virtual void OnClipStart() {}
    // Called in each frame with the seconds since the clip's start, and with the clip's length in seconds.
    virtual void OnClipFrame(double time, double duration) = 0;
    // Called when the clip ends, or when the timeline is stopped during the clip.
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

// Plays a timeline once. If a jump in time skips a whole clip, its OnClipStart, OnClipFrame and OnClipStop aren't
// called.
class TimelineDirector final : public Behaviour {
public:
    Event<> onStopped;  // fired at the end, and when the timeline is stopped

    // The timeline that Play() starts if no other is given.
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
