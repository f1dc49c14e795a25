#pragma once

#include <optional>
#include <string>
#include <vector>

#include "model/cards/ItemTypes.h"

namespace Metagame {
class CacheCollection;
}

namespace Marrowvale {

// The badge with the number of the player's new cards. If there are none, it shows the number of cards that can be
// upgraded.
struct LineupBadge {
    std::string text;  // the number of cards
    bool isNews = false;

    // Returns the badge for cards of these types, or of all types if the list is empty. Returns nothing if there are
    // neither new cards nor possible upgrades.
    static std::optional<LineupBadge> Of(const Metagame::CacheCollection& caches,
                                         const std::vector<Metagame::ItemType>& types = {});
};

}  // namespace Marrowvale
