#pragma once

#include <vector>

#include "model/leagues/PlayerLeague.h"
#include "model/people/UIRankingEntry.h"

namespace Marrowvale {

// The worldwide ranking. It joins two lists: the best players, and the players around the local player.
struct GlobalRanking {
    using Rows = std::vector<Metagame::UIRankingEntry>;

    Rows entries;
    // The rank of the first player around the local player, minus the rank of the last of the best players. If the
    // result is greater than 1, `entries` lacks the players in between.
    int32_t rankingGap = 0;
    int lastGlobalIndex = 0;  // the index in `entries` of the last of the best players

    // Joins the best players and the players around the local player. Players who are in both lists appear only once.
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

    // Returns the entries in the form that UILeagueRankingScrollView needs.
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
