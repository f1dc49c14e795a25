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

// What there is to tell about a type. A new one is a row here, its art, its cards, and a place in the screens of decks.
struct ItemTypeTraits {
    const char* name;     // in events and messages
    const char* place;    // in a deck, to the back-end
    const char* file;     // with its cards, from the back-end
    const char* nameKey;  // of its name in the player's language
    const char* icon;
    AttributeIdentifierType strength;  // what its cards are mostly good for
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
static_assert(ItemTypes.size() == static_cast<size_t>(ItemType::Skin) + 1, "a row for each type, in their order");

// Those that have a place in a deck come first.
inline constexpr size_t DeckPlaces = static_cast<size_t>(ItemType::Skin);

inline constexpr ItemTypeTraits UnknownType = {
    "unknown", "", "", "Undefined", "players/two-friends", AttributeIdentifierType::Null};

// Also for a card whose type only a newer game knows.
constexpr const ItemTypeTraits& TraitsOf(ItemType type) {
    const auto index = static_cast<size_t>(type);
    return index < ItemTypes.size() ? ItemTypes[index] : UnknownType;
}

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
constexpr const char* GetString(ItemType type) { return TraitsOf(type).nameKey; }

}  // namespace ItemTypeExtension

}  // namespace Metagame
