#pragma once

#include "modules/languages/LocalizationManager.h"

namespace App {

// Gives a program its English texts, for whoever has no player who could choose.
Marrowvale::LocalizationManager& ReadTexts(Platform::Engine& engine);
// From now on screens speak this language.
void UseTexts(Platform::Engine& engine, Marrowvale::LocalizationManager& texts);

}  // namespace App
