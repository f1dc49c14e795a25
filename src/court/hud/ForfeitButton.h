#pragma once

#include "ecs/contexts/Contexts.h"

class UIBasicViewControllerFactory;
class UIGameplayViewController;

namespace Gameplay {

// Adds the forfeit button to the match's screen. The match is forfeited only after the player has confirmed this in a
// popup.
void AddForfeitButton(UIGameplayViewController& screen, UIBasicViewControllerFactory& popups, Contexts& match);

}  // namespace Gameplay
