#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "model/cards/ItemTypes.h"
#include "platform/data/Fields.h"

namespace Metagame {

// The text and picture that the shop uses for cards of one rarity.
struct CardRarityAsset {
    ItemRarity rarity = ItemRarity::Common;
    std::string nameKey;
    std::string sprite;  // the name of the picture

    FIELDS(rarity, nameKey, sprite)
};

struct CardRarityAssetsCollection {
    std::vector<CardRarityAsset> singleCard;
    std::vector<CardRarityAsset> multipleCards;

    // Returns null if this rarity has no picture.
    const CardRarityAsset* GetCardRarityAsset(ItemRarity rarity, int32_t quantity) const {
        const auto& assets = quantity < 2 ? singleCard : multipleCards;
        const auto found = std::ranges::find(assets, rarity, &CardRarityAsset::rarity);
        return found == assets.end() ? nullptr : &*found;
    }

    FIELDS(singleCard, multipleCards)
};

}  // namespace Metagame
