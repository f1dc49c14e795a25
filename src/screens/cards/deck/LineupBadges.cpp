#include "screens/cards/deck/LineupBadges.h"

#include <numeric>

#include "metagame/caches/CacheCollection.h"

namespace Marrowvale {

std::optional<LineupBadge> LineupBadge::Of(const Metagame::CacheCollection& caches,
                                           const std::vector<Metagame::ItemType>& types) {
    const auto& inventory = caches.PlayerInventoryCache;
    const auto count = [&](auto&& countOf) {
        if (types.empty()) return countOf(std::nullopt);
        return std::accumulate(types.begin(), types.end(), 0, [&](int sum, auto type) { return sum + countOf(type); });
    };
    using Type = std::optional<Metagame::ItemType>;
    if (const int32_t news = count([&](Type type) { return inventory.GetNewCardsCount(type); }))
        return LineupBadge{std::to_string(news), true};
    const int64_t coins = caches.PlayerCache.SoftCurrency();
    const int32_t upgrades = count([&](Type type) { return inventory.GetUpgradesAvailable(coins, type); });
    if (upgrades) return LineupBadge{std::to_string(upgrades), false};
    return {};
}

}  // namespace Marrowvale
