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

// What a card says about an item.
struct ItemCardData {
    Metagame::ItemRarity Rarity = Metagame::ItemRarity::Common;
    std::shared_ptr<const Platform::Sprite> Image;
    std::string Name;
    int32_t Level = 0;  // as players count
    bool IsMaxLevel = false;

    // Nothing for an item that this game does not know, as another player may have.
    static ItemCardData Of(const ScreenServices& services, const Metagame::ServerItem& item);
};

// What a card says about strings.
struct ConsumableCardData {
    std::shared_ptr<const Platform::Sprite> Image;
    std::string Name;
    int32_t Quantity = 0;
    bool IsConsumable = true;  // it is used up by playing; of others there is no end

    static ConsumableCardData Of(const ScreenServices& services, const Metagame::PlayerItemInfo& string);
};

}  // namespace Marrowvale
