/*
 * Chooses the one badge that a lineup entry shows.
 */
#include "ui/screens/cards/deck/LineupBadges.h"

#include "metagame/caches/CacheCollection.h"

namespace Marrowvale {

// New cards win over upgrades, and a count of zero gives no badge. With 2 new cards and 5 upgrades
// the result is "2" and true; with no new cards it is "5" and false.
std::optional<LineupBadge> LineupBadge::Of(const Metagame::CacheCollection& caches,
                                           std::optional<Metagame::ItemType> type) {
    const auto& inventory = caches.PlayerInventoryCache;
    if (const int32_t news = inventory.GetNewCardsCount(type)) return LineupBadge{std::to_string(news), true};
    const int32_t upgrades = inventory.GetUpgradesAvailable(caches.PlayerCache.SoftCurrency(), type);
    if (upgrades) return LineupBadge{std::to_string(upgrades), false};
    return {};
}

}  // namespace Marrowvale
