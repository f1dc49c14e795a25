#pragma once

#include "modules/languages/LocalizationManager.h"

namespace Platform {
class Engine;
}

namespace App {

// Gives a program that has a Stage its texts, which its screens ask for from then on.
void ReadTexts(Platform::Engine& engine, Marrowvale::LocalizationManager& texts);

}  // namespace App
