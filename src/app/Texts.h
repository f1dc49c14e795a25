#pragma once

#include "modules/languages/LocalizationManager.h"

namespace App {

// Loads the English texts. Use this if there is no player who could choose a language.
Marrowvale::LocalizationManager& ReadTexts(Platform::Engine& engine);
// Makes all screens use these texts from now on.
void UseTexts(Platform::Engine& engine, Marrowvale::LocalizationManager& texts);

}  // namespace App
