#pragma once

#include <string>

#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

// Copies a text to the clipboard, so that the player can send it to friends, and shows a message about it.
void Share(const UIViewControllerFactory& screens, const std::string& text);

}  // namespace Marrowvale
