#include "model/cards/ItemTypes.h"

#include <algorithm>
#include <iterator>

#include "core/util/Localization.h"

namespace Metagame {

namespace {

constexpr const char* RarityIds[] = {"common", "rare", "epic", "unique"};
// Unique cards are characters.
constexpr const char* RarityNames[] = {"rarity_common_name", "rarity_rare_name", "rarity_epic_name",
                                       "type_character_string"};
constexpr const char* TypeNames[] = {"type_character_string", "type_racket_string",        "type_shoes_string",
                                     "type_grip_string",      "type_wristband_string",     "type_diet_string",
                                     "type_workout_string",   "shop_section_strings_title"};

}  // namespace

std::string ItemRarityExtensions::GetString(ItemRarity rarity, const Marrowvale::Localization& texts) {
    const auto index = static_cast<size_t>(rarity);
    return index < std::size(RarityNames) ? texts.GetLocalizedString(RarityNames[index]) : "";
}

ItemRarity ItemRarityExtensions::GetRarity(const std::string& stringId) {
    return static_cast<ItemRarity>(std::ranges::find(RarityIds, stringId) - RarityIds);
}

std::string ItemRarityExtensions::GetStringId(ItemRarity rarity) {
    const auto index = static_cast<size_t>(rarity);
    return index < std::size(RarityIds) ? RarityIds[index] : "";
}

const char* ItemTypeExtension::GetString(ItemType type) {
    const auto index = static_cast<size_t>(type);
    return index < std::size(TypeNames) ? TypeNames[index] : "Undefined";
}

}  // namespace Metagame
