#pragma once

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

// Plays sounds from named groups, with or without a position in the scene, and one playlist at a time. Without an audio
// device, everything works the same but is silent, so that callers needn't check.
class AudioManager {
public:
    // Starting this playlist stops the music.
    static constexpr const char* NoPlaylist = "[No Playlist]";

    // If useDevice is false, no sound can be heard.
    AudioManager(StageAssets& assets, bool useDevice);
    AudioManager(const AudioManager&) = delete;
    ~AudioManager();

    // Plays a random sound of a group, and returns 0 if too many of them are already playing. If there is a source, the
    // sound comes from its position and follows it. An unknown group is logged once, and a beep is played instead.
    SoundMixer::Voice PlaySound(const std::string& group, float volume = 1.0f, SceneObject* source = nullptr,
                                float pitch = 1.0f);
    void StopGroup(const std::string& group);
    bool IsPlaying(SoundMixer::Voice voice) const { return mixer.IsPlaying(voice); }

    // These functions affect all sounds except the music. Muted sounds continue silently.
    void MuteSounds() { mixer.SetSoundsMuted(true); }
    void UnmuteSounds() { mixer.SetSoundsMuted(false); }
    void StopSounds() { mixer.StopSounds(); }

    void StartPlaylist(const std::string& name);
    void StopAllPlaylists();
    // Plays the latest playlist from its start.
    void RestartAllPlaylists();
    void MuteAllPlaylists() { mixer.SetMusicMuted(true); }
    void UnmuteAllPlaylists() { mixer.SetMusicMuted(false); }
    void FadeAllPlaylistsTo(float volume, float seconds) { mixer.FadeMusic(volume * playlistVolume, seconds); }
    bool IsPlaylistControllerReady() const { return !library.playlists.empty(); }
    const std::string& CurrentPlaylist() const { return playlist; }

    void Pause(bool paused);
    // Decodes all sounds in the background, so that none is delayed when it is first played.
    void Prepare();

    // The object that hears the sounds. If null, the positions of sounds are ignored.
    Ref<SceneObject> listener;

    // Called once per frame. Adjusts the volumes of sounds to the positions of their sources.
    void Update(float seconds);
    // Fired in each frame while there is no audio device, or while it is paused. Passes the stereo sound that would
    // have been heard since the last frame.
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

    const SoundGroup* FindGroup(const std::string& name, int& index);
    std::shared_ptr<const SoundData> Load(const std::string& file, bool isLoop);
    Volumes Hear(const SceneObject& source, float volume) const;

    StageAssets& assets;
    SoundLibrary library;
    SoundMixer mixer;
    uint32_t device = 0;
    bool isPaused = false;
    std::map<std::string, std::shared_ptr<const SoundData>> loaded;
    std::set<std::string> unknown;  // names that have already been logged
    std::vector<Source> sources;
    std::string playlist = NoPlaylist;
    float playlistVolume = 1.0f;
    std::minstd_rand random;
    std::vector<int16_t> unheard;
    double time = 0.0;
};

}  // namespace Platform
