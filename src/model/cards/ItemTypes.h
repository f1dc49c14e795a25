#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "model/cards/attributes/AttributeIdentifierType.h"

namespace Marrowvale {
class Localization;
}

namespace Metagame {

enum class ItemType : int32_t { Character, Racket, Shoes, Grip, Wristband, Trainer, Workout, String, Skin };

// The properties of a type of card. To add a type, you need a new row in the table below, pictures, cards, and a slot
// on each screen that shows decks.
struct ItemTypeTraits {
    const char* name;     // name in analytics events and messages
    const char* place;    // name that the back-end uses for the type's slot in a deck
    const char* file;     // name that the back-end uses for the file with the cards
    const char* nameKey;  // text key of the type's name
    const char* icon;
    AttributeIdentifierType strength;  // main attribute of the cards
};

inline constexpr std::array ItemTypes = [] {
    using enum AttributeIdentifierType;
    return std::to_array<ItemTypeTraits>({
        {"character", "character", "characters", "type_character_string", "players/two-friends", Null},
        {"racket", "racquet", "racquets", "type_racket_string", "racket-club", Forehand},
        {"shoes", "shoe", "shoes", "type_shoes_string", "shoes-canvas", Speed},
        {"grip", "grip", "grips", "type_grip_string", "grip-cotton", Backhand},
        {"wristband", "coach", "coaches", "type_wristband_string", "wristband-plain", Volley},
        {"trainer", "trainer", "trainers", "type_diet_string", "trainer-school", Stamina},
        {"workout", "exercise", "exercises", "type_workout_string", "players/jogging", Serve},
        {"string", "string", "strings", "shop_section_strings_title", "string-plain", Null},
        {"skin", "skin", "skins", "Undefined", "players/two-friends", Null},
    });
}();
static_assert(ItemTypes.size() == static_cast<size_t>(ItemType::Skin) + 1,
              "ItemTypes must have a row for each ItemType");

// The number of card types that have a slot in a deck. These types come first in the enumeration.
inline constexpr size_t DeckSlotCount = static_cast<size_t>(ItemType::Skin);

inline constexpr ItemTypeTraits UnknownType = {
    "unknown", "", "", "Undefined", "players/two-friends", AttributeIdentifierType::Null};

// Returns the properties of a type of card. Returns UnknownType if only newer versions of the game know the type.
constexpr const ItemTypeTraits& TraitsOf(ItemType type) {
    const auto index = static_cast<size_t>(type);
    return index < ItemTypes.size() ? ItemTypes[index] : UnknownType;
}

enum class ItemRarity : int32_t { Common, Rare, Epic, Unique, Unknown };

// The possible uses of a card. A card can combine several of these flags.
enum class ItemCategoryEnum : int32_t { EquipableItem = 1, UpgradableItem = 2, ConsumableItem = 4, RewardableItem = 8 };

// A card as the back-end stores it: its ID and the number of upgrades.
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
// Converts the back-end's name for a rarity: "common", "rare", "epic" or "unique".
ItemRarity GetRarity(const std::string& stringId);
std::string GetStringId(ItemRarity rarity);

}  // namespace ItemRarityExtensions

// Called by SimpleJson, so that it can read maps with rarities as keys.
inline void KeyFromName(const std::string& name, ItemRarity& rarity) { rarity = ItemRarityExtensions::GetRarity(name); }

namespace ItemTypeExtension {

// Returns the text key for the name of this type of card.
constexpr const char* GetString(ItemType type) { return TraitsOf(type).nameKey; }

}  // namespace ItemTypeExtension

}  // namespace Metagame
