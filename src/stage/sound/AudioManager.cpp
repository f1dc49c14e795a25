#include "stage/sound/AudioManager.h"

#include <SDL.h>

#include <cmath>
#include <utility>

#include "core/logging/Logger.h"
#include "platform/scene/SceneObject.h"
#include "stage/StageAssets.h"

namespace Platform {

namespace {

constexpr int UsualAtOnce = 8;
constexpr float RetrySeconds = 3.0f;  // between two attempts to open an audio device that was lost
// The distance in metres up to which sounds keep their full volume. It is large enough that players can be heard well
// from the camera of a match.
constexpr float ClearDistance = 25.0f;

// Returns a beep, which is played instead of a missing sound.
std::shared_ptr<const SoundData> Beep() {
    auto sound = std::make_shared<SoundData>();
    constexpr int Length = SoundData::Rate / 8;
    for (int i = 0; i < Length; ++i) {
        sound->samples.push_back(
            static_cast<int16_t>(5000.0 * std::sin(i * 880.0 * 2.0 * Mathf::Pi / SoundData::Rate)));
    }
    return sound;
}

}  // namespace

AudioManager::AudioManager(StageAssets& assets, bool useDevice) : assets(assets), usesDevice(useDevice) {
    try {
        library = assets.ReadData<SoundLibrary>("Sounds.json");
    } catch (const DataError& error) {
        Logger::LogError(error, "Cannot load the list of sounds");
    }
    if (usesDevice) OpenDevice();
}

AudioManager::~AudioManager() { CloseDevice(); }

void AudioManager::OpenDevice() {
    SDL_AudioSpec wanted{};
    wanted.freq = SoundData::Rate;
    wanted.format = AUDIO_S16SYS;
    wanted.channels = 2;
    wanted.samples = 512;
    wanted.userdata = &mixer;
    wanted.callback = [](void* user, uint8_t* bytes, int size) {
        static_cast<SoundMixer*>(user)->Mix(reinterpret_cast<int16_t*>(bytes),
                                            size / static_cast<int>(2 * sizeof(int16_t)));
    };
    const bool available = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
    if (available) device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (device) {
        hasBeenHeard = true;
        SDL_PauseAudioDevice(device, 0);
        return;
    }
    Logger::LogInfo("No audio device: {Reason}", SDL_GetError());
    if (available) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void AudioManager::CloseDevice() {
    if (!device) return;
    SDL_CloseAudioDevice(std::exchange(device, 0));
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

const SoundGroup* AudioManager::FindGroup(const std::string& name, int& index) {
    for (index = 0; index < static_cast<int>(library.groups.size()); ++index) {
        if (library.groups[static_cast<size_t>(index)].name == name) {
            return &library.groups[static_cast<size_t>(index)];
        }
    }
    if (unknown.insert(name).second) Logger::LogError("There is no sound group {Name}", name);
    return nullptr;
}

std::shared_ptr<const SoundData> AudioManager::Load(const std::string& file, bool isLoop) {
    auto& sound = loaded[file];
    if (sound) return sound;
    try {
        sound = SoundData::Decode(assets.Read(file), isLoop);
    } catch (const DataError& error) {
        Logger::LogError(error, "Cannot load the sound {File}", file);
        sound = Beep();
    }
    return sound;
}

void AudioManager::Prepare() {
    for (const SoundGroup& group : library.groups) {
        for (const std::string& file : group.files) {
            const auto decode = [file, isLoop = group.loop.value_or(false),
                                 files = assets.GetFiles()]() -> std::shared_ptr<const SoundData> {
                try {
                    return SoundData::Decode(ReadAsset(*files, file), isLoop);
                } catch (const DataError&) {
                    return nullptr;  // the error is logged when the sound is played
                }
            };
            assets.background.Load(decode, [this, file](std::shared_ptr<const SoundData> sound) {
                auto& known = loaded[file];
                if (!known) known = std::move(sound);
            });
        }
    }
}

AudioManager::Volumes AudioManager::Hear(const SceneObject& source, float volume) const {
    if (!listener) return {volume, volume};
    const Vector3 place = listener->transform.ToLocal(source.transform.Position());
    const float distance = place.Magnitude();
    volume *= distance > ClearDistance ? ClearDistance / distance : 1.0f;
    // Pan sounds only halfway to the left or right, because on a narrow screen nothing is far from the middle.
    const float side = distance > 0.1f ? 0.5f * place.x / distance : 0.0f;
    return {volume * std::sqrt(1.0f - side), volume * std::sqrt(1.0f + side)};
}

SoundMixer::Voice AudioManager::PlaySound(const std::string& name, float volume, SceneObject* source, float pitch) {
    int index = 0;
    const SoundGroup* group = FindGroup(name, index);
    SoundMixer::Playing sound;
    sound.group = group ? index : -1;
    if (mixer.Count(sound.group) >= (group ? group->atOnce.value_or(UsualAtOnce) : 1)) return 0;
    const float spread = group ? group->pitchSpread.value_or(0.0f) : 0.0f;
    sound.pitch = pitch * (1.0f + std::uniform_real_distribution<float>(-spread, spread)(random));
    sound.loop = group && group->loop.value_or(false);
    sound.hushesMusic = group && group->hushesMusic.value_or(false);
    sound.data =
        group && !group->files.empty() ? Load(group->files[random() % group->files.size()], sound.loop) : Beep();
    volume *= group ? group->volume.value_or(1.0f) : 1.0f;
    const Volumes heard = source ? Hear(*source, volume) : Volumes{volume, volume};
    sound.left = heard.left;
    sound.right = heard.right;
    Logger::LogVerbose("At {Seconds} s, playing {Sound} with volume {Volume}", time, name, volume);
    const SoundMixer::Voice voice = mixer.Play(sound);
    if (source) sources.push_back({voice, source, volume});
    return voice;
}

void AudioManager::StopGroup(const std::string& name) {
    int index = 0;
    if (FindGroup(name, index)) mixer.StopGroup(index);
}

void AudioManager::StartPlaylist(const std::string& name) {
    playlist = name;
    if (name == NoPlaylist) return mixer.PlayMusic(nullptr, 0.0f);
    for (const Playlist& known : library.playlists) {
        if (known.name != name) continue;
        playlistVolume = known.volume.value_or(1.0f);
        try {
            return mixer.PlayMusic(std::make_shared<SoundStream>(assets.Read(known.file)), playlistVolume);
        } catch (const DataError& error) {
            Logger::LogError(error, "Cannot load the music {File}", known.file);
        }
        return mixer.PlayMusic(nullptr, 0.0f);
    }
    if (unknown.insert(name).second) Logger::LogError("There is no playlist {Name}", name);
}

void AudioManager::StopAllPlaylists() { mixer.PlayMusic(nullptr, 0.0f); }

void AudioManager::RestartAllPlaylists() { StartPlaylist(playlist); }

void AudioManager::Pause(bool paused) {
    if (!usesDevice) return;
    if (paused != isPaused) untilSwitched = paused ? SoundMixer::HushSeconds : 0.0f;
    isPaused = paused;
    mixer.SetHushed(paused);
}

void AudioManager::SwitchDevice() {
    untilSwitched = INFINITY;
    if (isPaused) {
        CloseDevice();
    } else if (!device) {
        OpenDevice();
        if (!device && hasBeenHeard) untilSwitched = RetrySeconds;
    }
}

void AudioManager::Update(float seconds) {
    time += seconds;
    std::erase_if(sources, [this](const Source& source) { return !source.object || !mixer.IsPlaying(source.voice); });
    for (const Source& source : sources) {
        const Volumes heard = Hear(*source.object, source.volume);
        mixer.SetVolume(source.voice, heard.left, heard.right);
    }
    // If the desktop's sound server has ended, connect to the next one as soon as it has started. Otherwise, the game
    // would stay silent.
    if (device && SDL_GetAudioDeviceStatus(device) == SDL_AUDIO_STOPPED) {
        CloseDevice();
        untilSwitched = RetrySeconds;
    }
    // After a pause, open the audio device only in the second frame, because opening it takes a moment and would delay
    // the first frame.
    if (untilSwitched < 0.0f) SwitchDevice();
    untilSwitched -= seconds;
    if (device) return;
    // Advance all sounds while the audio device is missing or paused. Otherwise, they would all be played at once when
    // the device resumes.
    const int frames = Mathf::RoundToInt(std::min(seconds, 0.5f) * SoundData::Rate);
    unheard.resize(static_cast<size_t>(frames) * 2);
    mixer.Mix(unheard.data(), frames);
    onUnplayedSound(unheard);
}

}  // namespace Platform
