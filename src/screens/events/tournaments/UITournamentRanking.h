#pragma once

#include "metagame/caches/events/PlayerTournamentInfo.h"

namespace Marrowvale {

// The ranking of a bracket, as rows for a list. In a qualification round, a line separates the players who qualify from
// the others.
struct UITournamentRanking {
    std::vector<Metagame::TournamentPlayerEntry> Entries;
    std::string PlayerId;
    int32_t QualificationSize = 0;
    bool HasQualificationZone = false;
    float QualifiedPercentage = 0.0f;
    int32_t MinMatches = 0;

    UITournamentRanking() = default;
    explicit UITournamentRanking(const Metagame::TournamentBracketInfo& bracket);

    int32_t RowCount() const { return static_cast<int32_t>(Entries.size()) + HasQualificationZone; }
    bool IsLine(int32_t row) const { return HasQualificationZone && row == QualificationSize; }
    bool IsOut(int32_t row) const { return HasQualificationZone && row > QualificationSize; }
    const Metagame::TournamentPlayerEntry& EntryOf(int32_t row) const {
        return Entries.at(static_cast<size_t>(row - IsOut(row)));
    }
    int32_t RowOf(int32_t entry) const { return entry + (HasQualificationZone && entry >= QualificationSize); }
    // Returns the local player's row, or -1 if the player isn't in the bracket.
    int32_t PlayerRow() const;

    // Returns the former row of each player, indexed by their current row. This is where the players were before the
    // local player rose from `previousRank` to their current rank.
    std::vector<int32_t> RowsBefore(int32_t previousRank) const;
};

}  // namespace Marrowvale
