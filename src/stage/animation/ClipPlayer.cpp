#include "stage/animation/ClipPlayer.h"

#include <algorithm>

#include "platform/loop/Engine.h"

namespace Platform {

void ClipPlayer::SetClips(std::shared_ptr<const AnimationClips> newClips) {
    Stop();
    clips = std::move(newClips);
}

bool ClipPlayer::Play(std::string_view name) {
    Stop();
    return Blend(name, {});
}

bool ClipPlayer::Blend(std::string_view name, Share share) {
    const AnimationClip* clip = clips ? clips->Find(name) : nullptr;
    if (!clip) return false;
    Stop(name);
    const auto above = std::ranges::find_if(playing, [&](const Playing& one) { return one.share.layer > share.layer; });
    playing.insert(above, {clip, share});
    // Show the clip's first values immediately, because an object that was just activated might be drawn before its
    // first OnLateFrame.
    Write();
    return true;
}

void ClipPlayer::Stop(std::string_view name) {
    std::erase_if(playing, [&](const Playing& one) { return one.clip->name == name; });
}

bool ClipPlayer::IsPlaying(std::string_view name) const {
    return std::ranges::any_of(playing, [&](const Playing& one) { return one.clip->name == name; });
}

void ClipPlayer::Show(std::string_view name, float at) {
    if (const AnimationClip* clip = clips->Find(name)) writer.Write(Object(), clip->tracks, at);
}

void ClipPlayer::OnStart() {
    if (!playOnStart.empty()) Play(playOnStart);
}

void ClipPlayer::Write() {
    const auto timeOf = [](const Playing& one) { return one.clip->loop ? one.clip->Wrap(one.time) : one.time; };
    if (playing.size() == 1) return writer.Write(Object(), playing[0].clip->tracks, timeOf(playing[0]));

    // A property that several clips are changing at the same time.
    struct Mixed {
        const PropertyTrack* track;
        int layer;
        float below, sum = 0.0f, weight = 0.0f;
        float Value() const { return weight > 0.0f ? Mathf::Lerp(below, sum / weight, weight) : below; }
    };
    std::vector<Mixed> mixed;
    for (const Playing& one : playing) {
        for (const PropertyTrack& track : one.clip->tracks) {
            const float value = track.curve.Evaluate(timeOf(one));
            auto known = std::ranges::find_if(mixed, [&](const Mixed& other) {
                return other.track->path == track.path && other.track->property == track.property;
            });
            if (known == mixed.end()) {
                known = mixed.insert(known, {&track, one.share.layer, value});
            } else if (known->layer != one.share.layer) {
                *known = {known->track, one.share.layer, known->Value()};
            }
            known->sum += value * one.share.weight;
            known->weight += one.share.weight;
        }
    }
    for (const Mixed& one : mixed) writer.Write(Object(), *one.track, one.Value());
}

void ClipPlayer::OnLateFrame() {
    if (playing.empty()) return;
    for (Playing& one : playing) {
        const auto speed = speeds.find(one.clip->name);
        one.before = one.time;
        one.time += GetEngine().time.deltaTime * (speed == speeds.end() ? 1.0f : speed->second);
    }
    Write();
    // Event handlers might start, stop or replace clips. So iterate over a copy, and keep the current clips alive.
    const std::vector<Playing> told = playing;
    const auto held = clips;
    std::erase_if(playing, [](const Playing& one) { return !one.clip->loop && one.time >= one.clip->length; });
    for (const Playing& one : told) {
        one.clip->ForEachEvent(one.before, one.time, [this](const ClipEvent& event) { onClipEvent(event.name); });
    }
}

}  // namespace Platform
