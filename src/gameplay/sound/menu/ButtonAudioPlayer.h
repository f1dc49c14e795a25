#pragma once

#include "gameplay/sound/menu/MetagameAudioCollection.h"
#include "ui/framework/views/ButtonAudioType.h"

namespace Audio::ButtonAudioPlayer {

// Buttons and popups are heard from then on.
void Init(Platform::Engine& engine);

void PlaySound(const MetagamePlayer& player, ButtonAudioType type);

}  // namespace Audio::ButtonAudioPlayer
