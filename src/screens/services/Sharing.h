#pragma once

#include <string>

#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

// Hands a text to friends outside of the game. Where there is no sheet to choose them from, the player pastes it
// himself.
void Share(const UIViewControllerFactory& screens, const std::string& text);

}  // namespace Marrowvale
