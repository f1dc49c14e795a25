#pragma once

#include "gameplay/sound/MusicState.h"
#include "platform/stage/Stage.h"

namespace Marrowvale {

// What is played while the player does this. Music that plays already goes on.
inline void PlayMusic(Platform::Engine& engine, Audio::MusicState state) {
    using Audio::MusicState;
    Platform::AudioManager& audio = Platform::Stage::Of(engine)->audio;
    const char* playlist = state == MusicState::None                   ? Platform::AudioManager::NoPlaylist
                           : state == MusicState::SearchingForOpponent ? "SearchingForOpponent"
                                                                       : "MainMenu";
    if (audio.CurrentPlaylist() != playlist) audio.StartPlaylist(playlist);
}

}  // namespace Marrowvale
