#pragma once

#include "modules/languages/LocalizationManager.h"

namespace App {

// Loads the English texts, for programs without a player who could choose a language.
Marrowvale::LocalizationManager& ReadTexts(Platform::Engine& engine);
// Makes all screens use the language of these texts from now on.
void UseTexts(Platform::Engine& engine, Marrowvale::LocalizationManager& texts);

}  // namespace App
