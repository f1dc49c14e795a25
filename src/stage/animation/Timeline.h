#pragma once

#include <memory>
#include <vector>

#include "platform/loop/Event.h"
#include "platform/scene/Behaviour.h"

namespace Platform {

struct TimelineAsset;

// Something that happens during a part of a timeline. The functions are called in the order in which they are declared.
class ITimelineClip {
public:
    virtual ~ITimelineClip() = default;
    virtual void OnTimelineStart() {}
    virtual void OnClipStart() {}
    // Called in each frame. `time` is the number of seconds since the clip's start, and `duration` is the clip's
    // length.
    virtual void OnClipFrame(double time, double duration) = 0;
    // Called when the clip ends, or when the timeline is stopped while the clip is running.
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

// Plays a timeline once. If a slow frame or SetTime skips a whole clip, the clip's OnClipStart, OnClipFrame and
// OnClipStop aren't called.
class TimelineDirector final : public Behaviour {
public:
    Event<> onStopped;  // raised when the timeline ends or is stopped

    // The timeline that Play() starts if it is called without an argument.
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
