#include "screens/events/tournaments/UITournamentRanking.h"

#include <algorithm>
#include <numeric>

namespace Marrowvale {

// Limits QualificationSize to the bracket's size, because a bracket that is still filling up can have fewer players
// than may qualify.
UITournamentRanking::UITournamentRanking(const Metagame::TournamentBracketInfo& bracket)
    : Entries(bracket.Players),
      PlayerId(bracket.PlayerEntry().Id),
      QualificationSize(std::min(bracket.QualificationZoneSize, bracket.Size())),
      HasQualificationZone(bracket.Round.RoundType() == Metagame::TournamentRoundType::Qualification),
      QualifiedPercentage(bracket.Round.QualifiedPercentage),
      MinMatches(bracket.Round.MinMatches) {}

int32_t UITournamentRanking::PlayerRow() const {
    const auto player = std::ranges::find(Entries, PlayerId, &Metagame::TournamentPlayerEntry::Id);
    return player == Entries.end() ? -1 : RowOf(static_cast<int32_t>(player - Entries.begin()));
}

std::vector<int32_t> UITournamentRanking::RowsBefore(int32_t previousRank) const {
    std::vector<int32_t> before(static_cast<size_t>(RowCount()));
    std::iota(before.begin(), before.end(), 0);
    const auto player = std::ranges::find(Entries, PlayerId, &Metagame::TournamentPlayerEntry::Id);
    if (player == Entries.end()) return before;
    const auto now = static_cast<int32_t>(player - Entries.begin());
    const int32_t then = std::min(previousRank - 1, static_cast<int32_t>(Entries.size()) - 1);
    for (int32_t entry = now; entry <= then; ++entry)
        before.at(static_cast<size_t>(RowOf(entry))) = RowOf(entry == now ? then : entry - 1);
    return before;
}

}  // namespace Marrowvale
