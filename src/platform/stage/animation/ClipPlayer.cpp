#include "platform/stage/animation/ClipPlayer.h"

#include "platform/loop/Engine.h"

namespace Platform {

bool ClipPlayer::Play(std::string_view name) {
    playing = clips->Find(name);
    time = 0.0f;
    return playing != nullptr;
}

void ClipPlayer::Show(std::string_view name, float at) {
    if (const AnimationClip* clip = clips->Find(name)) writer.Write(Object(), clip->tracks, at);
}

void ClipPlayer::OnLateFrame() {
    if (!playing) return;
    const AnimationClip& clip = *playing;
    const auto speed = speeds.find(clip.name);
    const float before = time;
    time += GetEngine().time.deltaTime * (speed == speeds.end() ? 1.0f : speed->second);
    writer.Write(Object(), clip.tracks, clip.loop ? clip.Wrap(time) : time);
    // Whoever hears an event may play another clip, or this one again.
    if (!clip.loop && time >= clip.length) playing = nullptr;
    clip.ForEachEvent(before, time, [this](const ClipEvent& event) { onClipEvent(event.name); });
}

}  // namespace Platform
