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

// What players read about a character, whether it is theirs or not.
struct UICharacterDeckInfo {
    using Sprite = std::shared_ptr<const Platform::Sprite>;

    std::string ItemId, Name, PlayStyle, Description;
    int32_t Level = 0, MaxLevel = 0;  // as players count
    int32_t CopiesOwned = 0, CopiesToUpgrade = -1;
    int32_t UnlockTour = 0;
    int32_t MissingTour = 0;  // that the player has to reach before the shop has it; 0 once he has
    int32_t Order = 0;        // among those of its tour
    bool CanEquip = false;    // it is the player's
    bool IsEquipped = false, IsNew = false, IsMaxLevel = false;

    bool IsFemale = false, LeftHanded = false;
    int32_t Age = 0;
    std::string Height;

    Sprite Figure, Face;
    Platform::Gradient Color;
    Metagame::AttributeList Attributes, AttributesUpgrade, AttributesMaxLevel;

    UpgradeOffer Upgrade;
    bool CanUpgrade = false;  // now

    static UICharacterDeckInfo Of(const ScreenServices& services, const std::string& characterId);
};

}  // namespace Marrowvale
