#include "screens/cards/characters/CharacterScreens.h"

#include "screens/UIViewControllerFactory.h"
#include "screens/cards/characters/UICharacterDeckViewController.h"

namespace Marrowvale {

void AddCharacterScreens(UIViewControllerFactory& screens) {
    screens.Add<EquipCharacterRequest, UICharacterDeckViewController>("CharacterDeckView");
}

}  // namespace Marrowvale
