#include "stage/sound/SoundData.h"

#include <SDL.h>

#include <algorithm>

#include "platform/data/DataError.h"

#define STB_VORBIS_HEADER_ONLY
#include <stb/stb_vorbis.h>

namespace Platform {

namespace {

// Converts samples to the mixer's format and sample rate.
void Convert(SoundData& sound, SDL_AudioFormat format, int rate, const uint8_t* bytes, size_t size) {
    SDL_AudioStream* stream = SDL_NewAudioStream(format, static_cast<uint8_t>(sound.channels), rate, AUDIO_S16SYS,
                                                 static_cast<uint8_t>(sound.channels), SoundData::Rate);
    if (!stream) throw DataError(SDL_GetError());
    SDL_AudioStreamPut(stream, bytes, static_cast<int>(size));
    SDL_AudioStreamFlush(stream);
    sound.samples.resize(static_cast<size_t>(SDL_AudioStreamAvailable(stream)) / sizeof(int16_t));
    SDL_AudioStreamGet(stream, sound.samples.data(), static_cast<int>(sound.samples.size() * sizeof(int16_t)));
    SDL_FreeAudioStream(stream);
}

// Changes the last 5 ms of a loop, so that its end leads smoothly back to its start. Otherwise, there would be a click
// at each repetition, because a compressed sound doesn't end exactly where it began.
void SmoothLoopEnd(SoundData& sound) {
    const auto channels = static_cast<size_t>(sound.channels);
    const size_t frames = std::min<size_t>(sound.Frames(), SoundData::Rate / 200);
    if (frames < 2) return;
    int16_t* end = sound.samples.data() + sound.samples.size();
    for (size_t channel = 0; channel < channels; ++channel) {
        const int last = end[channel - channels], before = end[channel - 2 * channels];
        const int gap = sound.samples[channel] - (last + last - before);
        for (size_t i = 0; i < frames; ++i) {
            int16_t& sample = end[channel - (i + 1) * channels];
            const int moved = sample + gap * static_cast<int>(frames - i) / static_cast<int>(frames);
            sample = static_cast<int16_t>(std::clamp(moved, -32768, 32767));
        }
    }
}

}  // namespace

std::shared_ptr<const SoundData> SoundData::Decode(std::string_view bytes, bool isLoop) {
    auto sound = std::make_shared<SoundData>();
    if (bytes.starts_with("OggS")) {
        short* samples = nullptr;
        int rate = 0;
        const int frames = stb_vorbis_decode_memory(reinterpret_cast<const unsigned char*>(bytes.data()),
                                                    static_cast<int>(bytes.size()), &sound->channels, &rate, &samples);
        if (frames <= 0 || sound->channels > 2) throw DataError("cannot decode the sound");
        const size_t size = static_cast<size_t>(frames) * static_cast<size_t>(sound->channels) * sizeof(short);
        Convert(*sound, AUDIO_S16SYS, rate, reinterpret_cast<const uint8_t*>(samples), size);
        std::free(samples);
        if (isLoop) SmoothLoopEnd(*sound);
        return sound;
    }
    SDL_AudioSpec spec;
    uint8_t* samples = nullptr;
    uint32_t size = 0;
    SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    if (!SDL_LoadWAV_RW(file, 1, &spec, &samples, &size)) throw DataError(SDL_GetError());
    sound->channels = spec.channels;
    Convert(*sound, spec.format, spec.freq, samples, size);
    SDL_FreeWAV(samples);
    return sound;
}

std::string SoundData::Encode() const {
    std::string file;
    const auto add = [&file](auto value) { file.append(reinterpret_cast<const char*>(&value), sizeof value); };
    const auto size = static_cast<uint32_t>(samples.size() * sizeof(int16_t));
    const auto frame = static_cast<uint16_t>(static_cast<size_t>(channels) * sizeof(int16_t));
    constexpr uint32_t HeaderSize = 36, FormatSize = 16;
    constexpr uint16_t Plain = 1;
    file += "RIFF";
    add(HeaderSize + size);
    file += "WAVEfmt ";
    add(FormatSize);
    add(Plain);
    add(static_cast<uint16_t>(channels));
    add(static_cast<uint32_t>(Rate));
    add(static_cast<uint32_t>(Rate) * frame);
    add(frame);
    add(static_cast<uint16_t>(8 * sizeof(int16_t)));
    file += "data";
    add(size);
    return file.append(reinterpret_cast<const char*>(samples.data()), size);
}

SoundStream::SoundStream(std::string file) : bytes(std::move(file)) {
    int error = 0;
    stb_vorbis* opened = stb_vorbis_open_memory(reinterpret_cast<const unsigned char*>(bytes.data()),
                                                static_cast<int>(bytes.size()), &error, nullptr);
    if (!opened || stb_vorbis_get_info(opened).sample_rate != SoundData::Rate) {
        if (opened) stb_vorbis_close(opened);
        throw DataError("music must be an Ogg Vorbis file with 44100 Hz");
    }
    decoder = opened;
}

SoundStream::~SoundStream() { stb_vorbis_close(static_cast<stb_vorbis*>(decoder)); }

void SoundStream::Read(int16_t* frames, int count) {
    auto* stream = static_cast<stb_vorbis*>(decoder);
    bool startedAgain = false;
    while (count > 0) {
        const int read = stb_vorbis_get_samples_short_interleaved(stream, 2, frames, count * 2);
        frames += read * 2;
        count -= read;
        if (read > 0) {
            startedAgain = false;
        } else if (startedAgain) {
            std::fill(frames, frames + count * 2, int16_t{0});
            return;
        } else {
            stb_vorbis_seek_start(stream);
            startedAgain = true;
        }
    }
}

}  // namespace Platform
