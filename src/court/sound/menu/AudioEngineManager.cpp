#include "court/sound/menu/AudioEngineManager.h"

#include "stage/Stage.h"

namespace Audio {

void AudioEngineManager::SetEnableSFX(bool value) {
    enableSFX = value;
    Platform::AudioManager& audio = Platform::Stage::Of(GetEngine())->audio;
    if (value) return audio.UnmuteSounds();
    audio.MuteSounds();
    audio.StopSounds();
}

void AudioEngineManager::SetEnableMusic(bool value) {
    enableMusic = value;
    Platform::AudioManager& audio = Platform::Stage::Of(GetEngine())->audio;
    if (value) {
        if (IsPlaylistControllerReady()) audio.RestartAllPlaylists();
        audio.UnmuteAllPlaylists();
    } else {
        if (IsPlaylistControllerReady()) audio.StopAllPlaylists();
        audio.MuteAllPlaylists();
    }
}

bool AudioEngineManager::IsPlaylistControllerReady() const {
    return Platform::Stage::Of(GetEngine())->audio.IsPlaylistControllerReady();
}

}  // namespace Audio
