#pragma once

#include "metagame/caches/events/PlayerTournamentInfo.h"

namespace Marrowvale {

// A bracket as lists show it. In a round of qualification a line parts those who go on from the others.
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
    // -1 when he is not in it.
    int32_t PlayerRow() const;

    // Where each row stood before the player came from this rank to the one that he has now.
    std::vector<int32_t> RowsBefore(int32_t previousRank) const;
};

}  // namespace Marrowvale
