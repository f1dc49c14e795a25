/*
 * Converts rarities to and from text with two tables that are indexed by the value of ItemRarity,
 * so their rows must keep the order of that enumeration.
 */
#include "model/cards/ItemTypes.h"

#include <algorithm>
#include <iterator>

#include "core/util/Localization.h"

namespace Metagame {

namespace {

constexpr const char* RarityIds[] = {"common", "rare", "epic", "unique"};
// Players see the rarity "unique" as "character", because all unique cards are characters.
constexpr const char* RarityNames[] = {"rarity_common_name", "rarity_rare_name", "rarity_epic_name",
                                       "type_character_string"};

}  // namespace

std::string ItemRarityExtensions::GetString(ItemRarity rarity, const Marrowvale::Localization& texts) {
    // The cast turns a negative value into a huge index, so one comparison rejects both ends.
    // Unknown is 4 and gives an empty string.
    const auto index = static_cast<size_t>(rarity);
    return index < std::size(RarityNames) ? texts.GetLocalizedString(RarityNames[index]) : "";
}

ItemRarity ItemRarityExtensions::GetRarity(const std::string& stringId) {
    // If nothing matches, the search ends behind the last of the four entries, and the difference
    // 4 is exactly ItemRarity::Unknown.
    return static_cast<ItemRarity>(std::ranges::find(RarityIds, stringId) - RarityIds);
}

std::string ItemRarityExtensions::GetStringId(ItemRarity rarity) {
    const auto index = static_cast<size_t>(rarity);
    return index < std::size(RarityIds) ? RarityIds[index] : "";
}

}  // namespace Metagame
