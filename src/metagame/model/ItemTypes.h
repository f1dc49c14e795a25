#pragma once

#include <cstdint>
#include <string>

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

}  // namespace Metagame
