#pragma once

#include "ecs/contexts/Contexts.h"

class UIBasicViewControllerFactory;
class UIGameplayViewController;

namespace Gameplay {

// Adds a button to the match's screen with which the player can forfeit, after confirming it in a popup.
void AddForfeitButton(UIGameplayViewController& screen, UIBasicViewControllerFactory& popups, Contexts& match);

}  // namespace Gameplay
