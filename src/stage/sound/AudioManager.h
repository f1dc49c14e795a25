#pragma once

#include <cmath>
#include <map>
#include <random>
#include <set>
#include <span>
#include <string>

#include "platform/loop/Event.h"
#include "platform/scene/Ref.h"
#include "stage/sound/SoundLibrary.h"
#include "stage/sound/SoundMixer.h"

namespace Platform {

class SceneObject;
class StageAssets;

// Plays named groups of sounds, flat or from a place in the scene, and one playlist at a time. Without a device it
// plays on in silence, so that nobody needs to ask.
class AudioManager {
public:
    // The playlist that stands for silence.
    static constexpr const char* NoPlaylist = "[No Playlist]";

    // Without a device nothing is heard.
    AudioManager(StageAssets& assets, bool useDevice);
    AudioManager(const AudioManager&) = delete;
    ~AudioManager();

    // A sound of the group, at a share of its volume. With a source it is heard from there and follows it; an unknown
    // group is logged once and beeps.
    SoundMixer::Voice PlaySound(const std::string& group, float volume = 1.0f, SceneObject* source = nullptr,
                                float pitch = 1.0f);
    void StopGroup(const std::string& group);
    bool IsPlaying(SoundMixer::Voice voice) const { return mixer.IsPlaying(voice); }

    // All sounds but the music. Muted ones go on unheard.
    void MuteSounds() { mixer.SetSoundsMuted(true); }
    void UnmuteSounds() { mixer.SetSoundsMuted(false); }
    void StopSounds() { mixer.StopSounds(); }

    void StartPlaylist(const std::string& name);
    void StopAllPlaylists();
    // The latest one from its start.
    void RestartAllPlaylists();
    void MuteAllPlaylists() { mixer.SetMusicMuted(true); }
    void UnmuteAllPlaylists() { mixer.SetMusicMuted(false); }
    void FadeAllPlaylistsTo(float volume, float seconds) { mixer.FadeMusic(volume * playlistVolume, seconds); }
    bool IsPlaylistControllerReady() const { return !library.playlists.empty(); }
    const std::string& CurrentPlaylist() const { return playlist; }

    // Fades out and then closes the device, whose thread would otherwise wake up 86 times a second; or opens it again.
    void Pause(bool paused);
    // Unpacks all sounds in the background, so that none has to be waited for.
    void Prepare();

    // Who hears; none: every sound is flat.
    Ref<SceneObject> listener;

    // Moves the sounds with their sources; once a frame.
    void Update(float seconds);
    // Without a device: what would have been heard since the last frame, in stereo.
    Event<std::span<const int16_t>> onUnheard;

    SoundMixer& Mixer() { return mixer; }

private:
    struct Source {
        SoundMixer::Voice voice;
        Ref<SceneObject> object;
        float volume;
    };
    struct Volumes {
        float left, right;
    };

    void OpenDevice();
    void CloseDevice();
    void SwitchDevice();
    const SoundGroup* FindGroup(const std::string& name, int& index);
    std::shared_ptr<const SoundData> Load(const std::string& file, bool isLoop);
    Volumes Hear(const SceneObject& source, float volume) const;

    StageAssets& assets;
    SoundLibrary library;
    SoundMixer mixer;
    const bool usesDevice;
    uint32_t device = 0;  // none while it is paused
    bool isPaused = false;
    float untilSwitched = INFINITY;  // seconds until the device closes for a pause, or opens after one
    std::map<std::string, std::shared_ptr<const SoundData>> loaded;
    std::set<std::string> unknown;  // reported already
    std::vector<Source> sources;
    std::string playlist = NoPlaylist;
    float playlistVolume = 1.0f;
    std::minstd_rand random;
    std::vector<int16_t> unheard;
    double time = 0.0;
};

}  // namespace Platform
