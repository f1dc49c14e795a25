/*
 * Looks up the assets of cards and decides which equipment is shown together with a skin. A search
 * without a result returns a value that the caller can test or use, such as null, INT_MAX or the
 * given name. OnLoaded must run before the lookups, because some of them rely on lists that aren't
 * empty.
 */
#include "model/cards/ItemAssets.h"

#include <algorithm>

#include "model/cards/ItemConfigCollection.h"
#include "model/cards/SkinAsset.h"
#include "platform/data/DataError.h"

namespace Metagame {

bool CharacterEquippedAssets::HasSpecialRacket() const { return SkinAsset && SkinAsset->OverridesRacket; }

bool CharacterEquippedAssets::HasWristband() const {
    return Wristband && !(SkinAsset && SkinAsset->OverridesWristband);
}

// The armband's texture belongs to the wristband's asset, so there is no armband without a
// wristband. A skin can still hide one and show the other.
bool CharacterEquippedAssets::HasArmband() const {
    return Wristband && !Wristband->ArmbandTextureName.empty() && !(SkinAsset && SkinAsset->OverridesArmband);
}

bool CharacterEquippedAssets::HasShoes() const { return Shoes && !(SkinAsset && SkinAsset->OverridesShoes); }

// The pointers lead into the collection's own lists, so they are valid only as long as those lists
// don't change.
std::vector<const ItemAsset*> ItemAssetsCollection::GetAllItems() const {
    std::vector<const ItemAsset*> all;
    const auto add = [&all](const auto& assets) {
        for (const ItemAsset& asset : assets) all.push_back(&asset);
    };
    add(characters);
    add(diets);
    add(workouts);
    add(grips);
    add(rackets);
    add(shoes);
    add(wristbands);
    add(strings);
    return all;
}

// Unlike the searches in a single list, this one doesn't replace an empty ID with the first asset.
// If two lists contain the same ID, the order in GetAllItems decides.
const ItemAsset* ItemAssetsCollection::GetItemAssetById(const std::string& itemId) const {
    const auto all = GetAllItems();
    const auto found = std::ranges::find(all, itemId, &ItemAsset::ItemId);
    return found == all.end() ? nullptr : *found;
}

// Types beyond the end of the list get the last fallback. The list must not be empty, because
// size() - 1 would wrap around.
const ItemAsset& ItemAssetsCollection::FallbackOf(ItemType type) const {
    return fallbacks[std::min(static_cast<size_t>(type), fallbacks.size() - 1)];
}

int32_t ItemAssetsCollection::GetStringOrder(const std::string& stringId) const {
    const auto found = std::ranges::find(strings, stringId, &StringsItemAsset::ItemId);
    // INT_MAX puts unknown strings at the end, even after those with the default order of 999.
    return found == strings.end() ? INT_MAX : found->Order;
}

int32_t ItemAssetsCollection::GetStringOrderForPurchase(const std::string& stringId) const {
    return stringId == ItemConfigCollection::RookieStringId ? INT_MAX : GetStringOrder(stringId);
}

std::string ItemAssetsCollection::GetAbilitySprite(const std::string& iconName) const {
    const auto found = abilities.find(iconName);
    return found == abilities.end() ? iconName : found->second;
}

void ItemAssetsCollection::OnLoaded() const {
    // Find returns the front of a list for an empty ID, which is undefined if the list is empty.
    // Diets and workouts aren't searched that way, so they can be empty.
    if (characters.empty() || grips.empty() || rackets.empty() || shoes.empty() || wristbands.empty() ||
        strings.empty()) {
        throw Platform::DataError("a type of card has no assets");
    }
    if (fallbacks.size() <= static_cast<size_t>(ItemType::String)) {
        throw Platform::DataError("a type of card has no fallback assets");
    }
}

}  // namespace Metagame
