#pragma once

#include <memory>
#include <string>

#include "model/cards/attributes/UIItemAttributeData.h"
#include "platform/math/Gradient.h"
#include "screens/cards/widgets/UpgradeOffer.h"

namespace Platform {
struct Sprite;
}

namespace Marrowvale {

struct ScreenServices;

// Everything that the character screen shows about a single character, whether or not the player owns the character.
struct UICharacterDeckInfo {
    using Sprite = std::shared_ptr<const Platform::Sprite>;

    std::string ItemId, Name, PlayStyle, Description;
    int32_t Level = 0, MaxLevel = 0;  // as displayed to players; internally, levels start at 0
    int32_t CopiesOwned = 0, CopiesToUpgrade = -1;
    int32_t UnlockTour = 0;
    int32_t MissingTour = 0;  // the number of the arena that unlocks the character; 0 if the player has reached it
    int32_t Order = 0;        // the position among the characters of the same arena
    bool CanEquip = false;    // whether the player owns the character
    bool IsEquipped = false, IsNew = false, IsMaxLevel = false;

    bool IsFemale = false, LeftHanded = false;
    int32_t Age = 0;
    std::string Height;

    Sprite Figure, Face;
    Platform::Gradient Color;
    Metagame::AttributeList Attributes, AttributesUpgrade, AttributesMaxLevel;

    UpgradeOffer Upgrade;
    bool CanUpgrade = false;  // whether the player has enough coins and copies for the next level

    static UICharacterDeckInfo Of(const ScreenServices& services, const std::string& characterId);
};

}  // namespace Marrowvale
