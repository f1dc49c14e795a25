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

// Plays sounds and music. Sounds belong to named groups, and can have a position in the scene. Music belongs to
// playlists, of which one is played at a time. Without an audio device, everything works in the same way, but nothing
// can be heard.
class AudioManager {
public:
    // To stop the music, start this playlist.
    static constexpr const char* NoPlaylist = "[No Playlist]";

    // If useDevice is false, sounds are played silently.
    AudioManager(StageAssets& assets, bool useDevice);
    AudioManager(const AudioManager&) = delete;
    ~AudioManager();

    // Plays a random sound of a group. If there is a source, the sound comes from the source's position, even when it
    // moves. Returns 0 if too many sounds of the group are already playing. If the group is unknown, logs this once and
    // plays a beep.
    SoundMixer::Voice PlaySound(const std::string& group, float volume = 1.0f, SceneObject* source = nullptr,
                                float pitch = 1.0f);
    void StopGroup(const std::string& group);
    bool IsPlaying(SoundMixer::Voice voice) const { return mixer.IsPlaying(voice); }

    // The next three functions affect all sounds, but not the music. Muted sounds continue silently.
    void MuteSounds() { mixer.SetSoundsMuted(true); }
    void UnmuteSounds() { mixer.SetSoundsMuted(false); }
    void StopSounds() { mixer.StopSounds(); }

    void StartPlaylist(const std::string& name);
    void StopAllPlaylists();
    // Restarts the playlist that was started most recently, even if it has been stopped.
    void RestartAllPlaylists();
    void MuteAllPlaylists() { mixer.SetMusicMuted(true); }
    void UnmuteAllPlaylists() { mixer.SetMusicMuted(false); }
    void FadeAllPlaylistsTo(float volume, float seconds) { mixer.FadeMusic(volume * playlistVolume, seconds); }
    bool IsPlaylistControllerReady() const { return !library.playlists.empty(); }
    const std::string& CurrentPlaylist() const { return playlist; }

    // Fades all sound out and closes the audio device, so that a paused game uses less power. If `paused` is false,
    // opens the device again.
    void Pause(bool paused);
    // Decodes all sounds in the background, so that a sound isn't delayed when it is played for the first time.
    void Prepare();

    // The object from whose position the sounds are heard. If this is null, the positions of sounds are ignored.
    Ref<SceneObject> listener;

    // Call this once per frame. It adjusts the volumes of sounds to the current positions of their sources.
    void Update(float seconds);
    // Raised in each frame while there is no audio device or while it is paused. The argument contains the stereo sound
    // that a device would have played since the last frame.
    Event<std::span<const int16_t>> onUnplayedSound;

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
    uint32_t device = 0;        // SDL's id of the audio device; 0 while it is closed
    bool hasBeenHeard = false;  // whether an audio device was ever open
    bool isPaused = false;
    float untilSwitched = INFINITY;  // seconds until the device closes for a pause, or opens after one
    std::map<std::string, std::shared_ptr<const SoundData>> loaded;
    std::set<std::string> unknown;  // the unknown names that were already logged
    std::vector<Source> sources;
    std::string playlist = NoPlaylist;
    float playlistVolume = 1.0f;
    std::minstd_rand random;
    std::vector<int16_t> unheard;
    double time = 0.0;
};

}  // namespace Platform
