#include <gtest/gtest.h>

#include "screens/events/tournaments/UITournamentRanking.h"

using namespace Marrowvale;

namespace {

// Returns a ranking in which the player has the given rank. `qualified` is the number of players who qualify for the
// next round. Without this number, the ranking has no separator row below the qualified players.
UITournamentRanking Make(int32_t size, int32_t rank, std::optional<int32_t> qualified) {
    UITournamentRanking ranking;
    for (int32_t i = 1; i <= size; ++i) ranking.Entries.push_back({.Rank = i, .Id = std::to_string(i)});
    ranking.PlayerId = std::to_string(rank);
    ranking.HasQualificationZone = qualified.has_value();
    ranking.QualificationSize = qualified.value_or(0);
    return ranking;
}

TEST(TournamentRanking, HasALineBelowQualifiedPlayers) {
    const UITournamentRanking ranking = Make(10, 6, 3);
    EXPECT_EQ(ranking.RowCount(), 11);
    EXPECT_TRUE(ranking.IsLine(3));
    EXPECT_EQ(ranking.EntryOf(2).Rank, 3);
    EXPECT_EQ(ranking.EntryOf(4).Rank, 4);
    EXPECT_TRUE(ranking.IsOut(4));
    EXPECT_EQ(ranking.PlayerRow(), 6);
    const UITournamentRanking final = Make(10, 6, std::nullopt);
    EXPECT_EQ(final.RowCount(), 10);
    EXPECT_EQ(final.PlayerRow(), 5);
    EXPECT_EQ(Make(10, 99, 3).PlayerRow(), -1);
}

// The player has climbed from rank 9 to rank 4. Row 5 is the separator below the qualified players, so it must not
// move.
TEST(TournamentRanking, FindsTheRowsBeforeThePlayerClimbed) {
    const UITournamentRanking ranking = Make(10, 4, 5);
    const std::vector<int32_t> before = ranking.RowsBefore(9);
    EXPECT_EQ(before, (std::vector<int32_t>{0, 1, 2, 9, 3, 5, 4, 6, 7, 8, 10}));
}

}  // namespace
