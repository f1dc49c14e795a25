/*
 * Ties the request for equipping a character to the controller that answers it and the view it is
 * shown in.
 */
#include "ui/screens/cards/characters/CharacterScreens.h"

#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/cards/characters/UICharacterDeckViewController.h"

namespace Marrowvale {

void AddCharacterScreens(UIViewControllerFactory& screens) {
    screens.Add<EquipCharacterRequest, UICharacterDeckViewController>("CharacterDeckView");
}

}  // namespace Marrowvale
