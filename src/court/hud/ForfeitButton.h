#pragma once

#include "ecs/contexts/Contexts.h"

class UIBasicViewControllerFactory;
class UIGameplayViewController;

namespace Gameplay {

// Adds a button to the match's screen. With this button, the player can forfeit the match, after confirming it in a
// popup.
void AddForfeitButton(UIGameplayViewController& screen, UIBasicViewControllerFactory& popups, Contexts& match);

}  // namespace Gameplay
