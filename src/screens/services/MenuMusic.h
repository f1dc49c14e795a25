#pragma once

#include "core/tasks/Singleton.h"
#include "court/sound/menu/MetagameAudioCollection.h"

namespace Marrowvale {

// What is played while the player does this. Music that plays already goes on.
inline void PlayMusic(Platform::Engine& engine, Audio::MusicState state) {
    if (!engine.IsQuitting()) ServiceOf<Audio::MetagamePlayer>(engine).PlayMusic(state);
}

}  // namespace Marrowvale
