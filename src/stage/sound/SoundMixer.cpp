#include "stage/sound/SoundMixer.h"

#include <algorithm>
#include <cmath>

namespace Platform {

namespace {

constexpr float CrossFadeSeconds = 0.8f;
constexpr float MusicReturnSeconds = 1.5f;   // how long the music takes to return after a sound that hushed it
constexpr float VolumeStep = 1.0f / 256.0f;  // per audio frame, so that a new volume is reached within milliseconds

float MoveTo(float value, float target, float step) {
    return value < target ? std::min(value + step, target) : std::max(value - step, target);
}

// Compresses loud peaks, because clipping them would distort the sound.
int16_t Limit(float sample) {
    constexpr float Knee = 24000.0f, Room = 32767.0f - Knee;
    const float size = std::abs(sample);
    if (size > Knee) sample = std::copysign(Knee + Room * std::tanh((size - Knee) / Room), sample);
    return static_cast<int16_t>(sample);
}

}  // namespace

SoundMixer::Voice SoundMixer::Play(const Playing& sound) {
    if (!sound.data || sound.data->Frames() == 0) return 0;
    const std::lock_guard lock(mutex);
    ActiveVoice voice;
    static_cast<Playing&>(voice) = sound;
    voice.id = ++lastId;
    voice.shownLeft = soundsMuted ? 0.0f : sound.left;
    voice.shownRight = soundsMuted ? 0.0f : sound.right;
    voices.push_back(std::move(voice));
    return lastId;
}

void SoundMixer::SetVolume(Voice id, float left, float right) {
    const std::lock_guard lock(mutex);
    const auto voice = std::ranges::find(voices, id, &ActiveVoice::id);
    if (voice == voices.end()) return;
    voice->left = left;
    voice->right = right;
}

void SoundMixer::SetPitch(Voice id, float pitch) {
    const std::lock_guard lock(mutex);
    const auto voice = std::ranges::find(voices, id, &ActiveVoice::id);
    if (voice != voices.end()) voice->pitch = pitch;
}

void SoundMixer::Stop(Voice id) {
    const std::lock_guard lock(mutex);
    std::erase_if(voices, [&](const ActiveVoice& voice) { return voice.id == id; });
}

void SoundMixer::StopGroup(int group) {
    const std::lock_guard lock(mutex);
    std::erase_if(voices, [&](const ActiveVoice& voice) { return voice.group == group; });
}

void SoundMixer::StopSounds() {
    const std::lock_guard lock(mutex);
    voices.clear();
}

int SoundMixer::Count(int group) const {
    const std::lock_guard lock(mutex);
    return static_cast<int>(std::ranges::count(voices, group, &ActiveVoice::group));
}

bool SoundMixer::IsPlaying(Voice id) const {
    const std::lock_guard lock(mutex);
    return std::ranges::find(voices, id, &ActiveVoice::id) != voices.end();
}

void SoundMixer::PlayMusic(std::shared_ptr<SoundStream> stream, float volume) {
    const std::lock_guard lock(mutex);
    const float step = 1.0f / (CrossFadeSeconds * SoundData::Rate);
    for (Music& earlier : music) {
        earlier.target = 0.0f;
        earlier.step = step;
        earlier.leaving = true;
    }
    if (stream) music.push_back({std::move(stream), 0.0f, volume, step, false});
}

void SoundMixer::FadeMusic(float volume, float seconds) {
    const std::lock_guard lock(mutex);
    if (music.empty() || music.back().leaving) return;
    Music& current = music.back();
    current.target = volume;
    current.step = std::abs(volume - current.volume) / std::max(1.0f, seconds * SoundData::Rate);
}

void SoundMixer::SetSoundsMuted(bool muted) {
    const std::lock_guard lock(mutex);
    soundsMuted = muted;
}

void SoundMixer::SetMusicMuted(bool muted) {
    const std::lock_guard lock(mutex);
    musicMuted = muted;
}

void SoundMixer::SetHushed(bool hushed) {
    const std::lock_guard lock(mutex);
    isHushed = hushed;
}

void SoundMixer::Scale(float& volume, float target, float step) {
    if (volume == 1.0f && target == 1.0f) return;
    for (size_t i = 0; i < sum.size(); i += 2) {
        volume = MoveTo(volume, target, step);
        sum[i] *= volume;
        sum[i + 1] *= volume;
    }
}

void SoundMixer::MixAllMusic(int count) {
    const bool isHushing = !soundsMuted && std::ranges::any_of(voices, &ActiveVoice::hushesMusic);
    // Pause music that can't be heard. It then continues where it stopped, and a minimised game needs much less
    // computing time.
    const bool isSilent = (isHushed && loudness == 0.0f) || (isHushing && musicLoudness == 0.0f);
    for (Music& piece : music) {
        if (isSilent) {
            piece.volume = piece.target;
        } else {
            MixMusic(piece, count);
        }
    }
    Scale(musicLoudness, isHushing ? 0.0f : 1.0f,
          1.0f / ((isHushing ? HushSeconds : MusicReturnSeconds) * SoundData::Rate));
}

void SoundMixer::Hush() {
    Scale(loudness, isHushed ? 0.0f : 1.0f, isHushed ? 1.0f / (HushSeconds * SoundData::Rate) : VolumeStep);
}

void SoundMixer::MixVoice(ActiveVoice& voice, int count) {
    const SoundData& data = *voice.data;
    const size_t frames = data.Frames();
    const auto channels = static_cast<size_t>(data.channels);
    for (int i = 0; i < count; ++i) {
        const auto at = static_cast<size_t>(voice.position);
        if (at >= frames) return;
        const size_t next = at + 1 < frames ? at + 1 : voice.loop ? 0 : at;
        const auto part = static_cast<float>(voice.position - static_cast<double>(at));
        const auto sample = [&](size_t channel) {
            const float a = data.samples[at * channels + channel], b = data.samples[next * channels + channel];
            return a + (b - a) * part;
        };
        voice.shownLeft = MoveTo(voice.shownLeft, soundsMuted ? 0.0f : voice.left, VolumeStep);
        voice.shownRight = MoveTo(voice.shownRight, soundsMuted ? 0.0f : voice.right, VolumeStep);
        sum[static_cast<size_t>(i) * 2] += sample(0) * voice.shownLeft;
        sum[static_cast<size_t>(i) * 2 + 1] += sample(channels - 1) * voice.shownRight;
        voice.position += voice.pitch;
        if (voice.loop && voice.position >= static_cast<double>(frames)) {
            voice.position -= static_cast<double>(frames);
        }
    }
}

void SoundMixer::MixMusic(Music& piece, int count) {
    read.resize(static_cast<size_t>(count) * 2);
    piece.stream->Read(read.data(), count);
    for (size_t i = 0; i < read.size(); i += 2) {
        piece.volume = MoveTo(piece.volume, piece.target, piece.step);
        const float volume = musicMuted ? 0.0f : piece.volume;
        sum[i] += read[i] * volume;
        sum[i + 1] += read[i + 1] * volume;
    }
}

void SoundMixer::Mix(int16_t* frames, int count) {
    const std::lock_guard lock(mutex);
    sum.assign(static_cast<size_t>(count) * 2, 0.0f);
    MixAllMusic(count);  // before the other sounds, because a tune silences only the music
    for (ActiveVoice& voice : voices) MixVoice(voice, count);
    Hush();
    std::ranges::transform(sum, frames, Limit);
    std::erase_if(voices,
                  [](const ActiveVoice& voice) { return voice.position >= static_cast<double>(voice.data->Frames()); });
    std::erase_if(music, [](const Music& piece) { return piece.leaving && piece.volume == 0.0f; });
}

}  // namespace Platform
