#pragma once

#include <cstdint>
#include <string>

namespace Marrowvale {
class Localization;
}

namespace Metagame {

enum class ItemType : int32_t { Character, Racket, Shoes, Grip, Wristband, Trainer, Workout, String, Skin };

enum class ItemRarity : int32_t { Common, Rare, Epic, Unique, Unknown };

// Flags.
enum class ItemCategoryEnum : int32_t { EquipableItem = 1, UpgradableItem = 2, ConsumableItem = 4, RewardableItem = 8 };

// A card and how often it was upgraded.
struct ServerItem {
    std::string Id;
    int32_t Level = 0;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("id", self.Id);
        visit("level", self.Level);
    }
    friend bool operator==(const ServerItem&, const ServerItem&) = default;
};

namespace ItemRarityExtensions {

std::string GetString(ItemRarity rarity, const Marrowvale::Localization& texts);
// The back-end's words: "common", "rare", "epic" and "unique".
ItemRarity GetRarity(const std::string& stringId);
std::string GetStringId(ItemRarity rarity);

}  // namespace ItemRarityExtensions

// For maps of which it is the key.
inline void KeyFromName(const std::string& name, ItemRarity& rarity) { rarity = ItemRarityExtensions::GetRarity(name); }

namespace ItemTypeExtension {

// The key of the type's name in the player's language.
const char* GetString(ItemType type);

}  // namespace ItemTypeExtension

}  // namespace Metagame
