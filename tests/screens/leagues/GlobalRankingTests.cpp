#include "screens/leagues/GlobalRanking.h"

#include <gmock/gmock.h>

using Marrowvale::GlobalRanking;

namespace {

GlobalRanking::Rows Ranks(int32_t first, int32_t last) {
    GlobalRanking::Rows rows;
    for (int32_t rank = first; rank <= last; ++rank) rows.push_back({.Rank = rank});
    return rows;
}

TEST(GlobalRankingTest, AppendsThePlayersNeighboursToTheTopRanks) {
    const struct {
        GlobalRanking::Rows best, around;
        size_t count;
        int32_t gap;
    } cases[] = {
        {Ranks(1, 50), Ranks(120, 130), 61, 70},
        {Ranks(1, 50), Ranks(51, 60), 60, 1},
        {Ranks(1, 50), Ranks(48, 58), 58, -2},
        {Ranks(1, 50), Ranks(20, 30), 50, -30},
        {Ranks(1, 50), {}, 50, 0},
        {{}, Ranks(1, 3), 0, 0},
    };
    for (const auto& [best, around, count, gap] : cases) {
        const auto ranking = GlobalRanking::Join(best, around);
        ASSERT_EQ(ranking.entries.size(), count);
        EXPECT_EQ(ranking.rankingGap, gap);
        for (size_t i = 1; i < count; ++i) EXPECT_GT(ranking.entries[i].Rank, ranking.entries[i - 1].Rank);
    }
}

}  // namespace
