#pragma once

#include "court/sound/menu/MetagameAudioCollection.h"
#include "ui/views/ButtonAudioType.h"

namespace Audio::ButtonAudioPlayer {

// Makes all buttons and error messages play their sounds from now on.
void Init(Platform::Engine& engine);

void PlaySound(const MetagamePlayer& player, ButtonAudioType type);

}  // namespace Audio::ButtonAudioPlayer
