#pragma once

#include "ecs/contexts/Contexts.h"

class UIBasicViewControllerFactory;
class UIGameplayViewController;

namespace Gameplay {

// A button on the match's screen with which the player gives up, once he has said so twice.
void AddForfeitButton(UIGameplayViewController& screen, UIBasicViewControllerFactory& popups, Contexts& match);

}  // namespace Gameplay
