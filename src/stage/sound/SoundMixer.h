#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "stage/sound/SoundData.h"

namespace Platform {

// Mixes all sounds and music that are currently playing. The audio device calls Mix on a thread of its own.
class SoundMixer {
public:
    using Voice = uint32_t;  // identifies a playing sound; 0 means none

    struct Playing {
        std::shared_ptr<const SoundData> data;
        int group = 0;
        float left = 1.0f, right = 1.0f;  // the volumes of the left and the right channel
        float pitch = 1.0f;
        bool loop = false;
        bool hushesMusic = false;
    };

    Voice Play(const Playing& sound);
    void SetVolume(Voice voice, float left, float right);
    void SetPitch(Voice voice, float pitch);
    void Stop(Voice voice);
    void StopGroup(int group);
    void StopSounds();
    int Count(int group) const;
    bool IsPlaying(Voice voice) const;

    // Cross-fades to another piece of music, or fades out the current one if the stream is null.
    void PlayMusic(std::shared_ptr<SoundStream> stream, float volume);
    void FadeMusic(float volume, float seconds);

    void SetSoundsMuted(bool muted);
    void SetMusicMuted(bool muted);

    // Fades all sounds and music out, or back in.
    static constexpr float HushSeconds = 0.3f;
    void SetHushed(bool hushed);

    // Mixes the next `count` stereo frames, and writes them to `frames`.
    void Mix(int16_t* frames, int count);

private:
    struct ActiveVoice : Playing {
        Voice id = 0;
        double position = 0.0;
        float shownLeft = 0.0f, shownRight = 0.0f;  // the current volumes; they change gradually, to avoid clicks
    };
    struct Music {
        std::shared_ptr<SoundStream> stream;
        float volume = 0.0f;
        float target = 1.0f;
        float step = 0.0f;  // how much the volume changes per audio frame
        bool leaving = false;
    };

    void MixVoice(ActiveVoice& voice, int count);
    void MixMusic(Music& music, int count);
    void MixAllMusic(int count);
    // Scales `sum` by a volume, which moves towards the target by this step per audio frame.
    void Scale(float& volume, float target, float step);
    void Hush();

    mutable std::mutex mutex;
    std::vector<ActiveVoice> voices;
    std::vector<Music> music;
    std::vector<float> sum;
    std::vector<int16_t> read;
    Voice lastId = 0;
    bool soundsMuted = false, musicMuted = false;
    bool isHushed = false;
    float loudness = 1.0f;       // the overall volume; moves to 0 while isHushed is set
    float musicLoudness = 1.0f;  // moves to 0 while a sound hushes the music
};

}  // namespace Platform
