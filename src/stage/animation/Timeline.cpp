#include "stage/animation/Timeline.h"

#include <algorithm>

#include "platform/loop/Engine.h"
#include "stage/animation/TimelineAsset.h"

namespace Platform {

double Timeline::Duration() const {
    double end = 0.0;
    for (const Entry& entry : entries) end = std::max(end, entry.start + entry.duration);
    return end;
}

void TimelineDirector::Play(std::shared_ptr<const Timeline> newTimeline) {
    Stop();
    timeline = std::move(newTimeline);
    progress.assign(timeline->entries.size(), Progress::Before);
    time = 0.0;
    justStarted = true;
    const auto playing = timeline;
    for (const Timeline::Entry& entry : playing->entries) entry.clip->OnTimelineStart();
}

void TimelineDirector::Play(const TimelineAsset& asset) { Play(asset.Bind(Object())); }

void TimelineDirector::Finish(size_t entry) {
    if (std::exchange(progress[entry], Progress::Over) == Progress::Within) timeline->entries[entry].clip->OnClipStop();
}

void TimelineDirector::Stop() {
    if (!timeline) return;
    const auto stopped = timeline;
    for (size_t i = 0; i < stopped->entries.size() && timeline == stopped; ++i) Finish(i);
    if (timeline != stopped) return;
    timeline = nullptr;
    for (const Timeline::Entry& entry : stopped->entries) entry.clip->OnTimelineStop();
    onStopped();
}

void TimelineDirector::OnLateFrame() {
    if (!timeline) return;
    // In the first frame, don't advance the time, so that the start of the timeline is visible.
    if (!std::exchange(justStarted, false)) time += GetEngine().time.deltaTime;
    const auto playing = timeline;  // keep the timeline alive, because a clip might stop it or start another one
    for (size_t i = 0; i < playing->entries.size() && timeline == playing; ++i) {
        const Timeline::Entry& entry = playing->entries[i];
        if (time < entry.start) continue;
        if (time >= entry.start + entry.duration) {
            Finish(i);
            continue;
        }
        if (std::exchange(progress[i], Progress::Within) != Progress::Within) entry.clip->OnClipStart();
        entry.clip->OnClipFrame(time - entry.start, entry.duration);
    }
    if (timeline == playing && time >= playing->Duration()) Stop();
}

}  // namespace Platform
