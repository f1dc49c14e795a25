#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "model/cards/ItemTypes.h"

namespace Platform {
struct Sprite;
}
namespace Metagame {
struct PlayerItemInfo;
}

namespace Marrowvale {

struct ScreenServices;

// Everything that the card of an item shows.
struct ItemCardData {
    Metagame::ItemRarity Rarity = Metagame::ItemRarity::Common;
    std::shared_ptr<const Platform::Sprite> Image;
    std::string Name;
    int32_t Level = 0;  // as displayed to players; internally, levels start at 0
    bool IsMaxLevel = false;

    // Returns empty data if the item is unknown. This can happen because another player may have an item from a newer
    // version of the game.
    static ItemCardData Of(const ScreenServices& services, const Metagame::ServerItem& item);
};

// Everything that the card of a racket string shows.
struct ConsumableCardData {
    std::shared_ptr<const Platform::Sprite> Image;
    std::string Name;
    int32_t Quantity = 0;
    bool IsConsumable = true;  // if false, the racket string never runs out

    static ConsumableCardData Of(const ScreenServices& services, const Metagame::PlayerItemInfo& string);
};

}  // namespace Marrowvale
