#pragma once

#include <vector>

#include "model/leagues/PlayerLeague.h"
#include "model/people/UIRankingEntry.h"

namespace Marrowvale {

// The ranking of the whole world: its best players, and those around the player.
struct GlobalRanking {
    using Rows = std::vector<Metagame::UIRankingEntry>;

    Rows entries;
    // From the last of the best to the first of the others; above 1 there are players between them.
    int32_t rankingGap = 0;
    int lastGlobalIndex = 0;  // of the best

    // Those who are in both stand there once.
    static GlobalRanking Join(Rows best, const Rows& around) {
        if (best.empty()) return {};
        const int32_t last = best.back().Rank;
        GlobalRanking ranking{std::move(best)};
        ranking.lastGlobalIndex = static_cast<int>(ranking.entries.size()) - 1;
        if (!around.empty()) ranking.rankingGap = around.front().Rank - last;
        for (const auto& entry : around) {
            if (entry.Rank > last) ranking.entries.push_back(entry);
        }
        return ranking;
    }

    // As lists of rankings show them.
    std::vector<Metagame::LeaguePlayerEntry> Shown() const {
        std::vector<Metagame::LeaguePlayerEntry> shown;
        for (const auto& entry : entries) {
            shown.push_back({.PublicId = entry.PublicId,
                             .Name = entry.Name,
                             .Rank = entry.Rank,
                             .Earnings = entry.Trophies,
                             .IsPlayer = entry.IsPlayer,
                             .ProviderUserPicUrl = entry.ProviderUserPicURL,
                             .RegionFlag = entry.RegionFlag});
        }
        return shown;
    }
};

}  // namespace Marrowvale
