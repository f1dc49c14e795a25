#pragma once

#include "court/sound/menu/MetagameAudioCollection.h"
#include "ui/views/ButtonAudioType.h"

namespace Audio::ButtonAudioPlayer {

// Buttons and popups are heard from then on.
void Init(Platform::Engine& engine);

void PlaySound(const MetagamePlayer& player, ButtonAudioType type);

}  // namespace Audio::ButtonAudioPlayer
