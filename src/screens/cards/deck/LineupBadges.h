#pragma once

#include <optional>
#include <string>
#include <vector>

#include "model/cards/ItemTypes.h"

namespace Metagame {
class CacheCollection;
}

namespace Marrowvale {

// What there is to do about the player's cards: to look at new ones, else to upgrade some.
struct LineupBadge {
    std::string text;  // how many
    bool isNews = false;

    // Of the cards of some types, or of all. None when there is nothing to do.
    static std::optional<LineupBadge> Of(const Metagame::CacheCollection& caches,
                                         const std::vector<Metagame::ItemType>& types = {});
};

}  // namespace Marrowvale
