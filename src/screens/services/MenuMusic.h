#pragma once

#include "core/tasks/Singleton.h"
#include "court/sound/menu/MetagameAudioCollection.h"

namespace Marrowvale {

// Plays the music for this part of the game. Doesn't restart the music if it's already playing.
inline void PlayMusic(Platform::Engine& engine, Audio::MusicState state) {
    if (!engine.IsQuitting()) ServiceOf<Audio::MetagamePlayer>(engine).PlayMusic(state);
}

}  // namespace Marrowvale
