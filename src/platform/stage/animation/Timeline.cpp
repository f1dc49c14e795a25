#include "platform/stage/animation/Timeline.h"

#include <algorithm>

#include "platform/loop/Engine.h"

namespace Platform {

double Timeline::Duration() const {
    double end = 0.0;
    for (const Entry& entry : entries) end = std::max(end, entry.start + entry.duration);
    return end;
}

void TimelineDirector::Play(std::shared_ptr<const Timeline> newTimeline) {
    Stop();
    timeline = std::move(newTimeline);
    started.assign(timeline->entries.size(), false);
    time = 0.0;
    justStarted = true;
    const auto playing = timeline;
    for (const Timeline::Entry& entry : playing->entries) entry.clip->OnTimelineStart();
}

void TimelineDirector::Stop() {
    if (!timeline) return;
    const auto stopped = std::exchange(timeline, nullptr);
    for (const Timeline::Entry& entry : stopped->entries) entry.clip->OnTimelineStop();
    onStopped();
}

void TimelineDirector::OnLateFrame() {
    if (!timeline) return;
    // The first frame shows the beginning.
    if (!std::exchange(justStarted, false)) time += GetEngine().time.deltaTime;
    const auto playing = timeline;  // a clip may stop the director or play something else
    for (size_t i = 0; i < playing->entries.size() && timeline == playing; ++i) {
        const Timeline::Entry& entry = playing->entries[i];
        if (time < entry.start || time >= entry.start + entry.duration) continue;
        if (!started[i]) entry.clip->OnClipStart();
        started[i] = true;
        entry.clip->OnClipFrame(time - entry.start, entry.duration);
    }
    if (timeline == playing && time >= playing->Duration()) Stop();
}

}  // namespace Platform
