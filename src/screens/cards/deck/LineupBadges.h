#pragma once

#include <optional>
#include <string>
#include <vector>

#include "model/cards/ItemTypes.h"

namespace Metagame {
class CacheCollection;
}

namespace Marrowvale {

// A badge with the number of the player's new cards, or, if there are none, of the cards that can be upgraded.
struct LineupBadge {
    std::string text;  // the number of cards
    bool isNews = false;

    // Counts the cards of these types, or of all types if the list is empty. Returns nothing if there is nothing new
    // and nothing to upgrade.
    static std::optional<LineupBadge> Of(const Metagame::CacheCollection& caches,
                                         const std::vector<Metagame::ItemType>& types = {});
};

}  // namespace Marrowvale
