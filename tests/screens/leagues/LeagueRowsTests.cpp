#include "screens/leagues/LeagueRows.h"

#include <gmock/gmock.h>

using Marrowvale::LeagueRows;

namespace {

// Returns the rows from top to bottom as text. Entries are shown as their numbers, the promotion line as "^", and the
// demotion line as "v".
std::string Layout(const LeagueRows& rows) {
    std::string text;
    for (int row = 0; row < rows.Count(); ++row) {
        text += rows.IsPromotionLine(row) ? "^" : rows.IsDemotionLine(row) ? "v" : std::to_string(rows.EntryOf(row));
    }
    return text;
}

TEST(LeagueRowsTest, SeparatesPromotedAndDemotedPlayers) {
    EXPECT_EQ(Layout({10, 3, 2}), "012^34567v89");
    EXPECT_EQ(Layout({4, 0, 0}), "0123");
    EXPECT_EQ(Layout({4, 2, 0}), "01^23");
    EXPECT_EQ(Layout({4, 0, 1}), "012v3");
    EXPECT_EQ(Layout({0, 7, 7}), "");
    EXPECT_EQ(Layout({1, 7, 7}), "0^");
    EXPECT_EQ(Layout({9, 7, 7}), "0123456^v78");

    const LeagueRows rows(10, 3, 2);
    for (int entry = 0; entry < 10; ++entry) EXPECT_EQ(rows.EntryOf(rows.RowOf(entry)), entry);
}

}  // namespace
