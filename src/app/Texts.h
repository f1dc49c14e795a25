#pragma once

#include "modules/languages/LocalizationManager.h"

namespace App {

// Loads the English texts and shows them on all screens. Use this in programs where the player can't choose a language.
Marrowvale::LocalizationManager& ReadTexts(Platform::Engine& engine);
// Makes all screens use these texts from now on.
void UseTexts(Platform::Engine& engine, Marrowvale::LocalizationManager& texts);

}  // namespace App
