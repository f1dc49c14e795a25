#pragma once

#include <algorithm>

namespace Marrowvale {

// Maps the rows of a league's ranking to its entries. Two of the rows are dividing lines without an entry: one below
// the players who will be promoted, and one above the players who will be demoted.
class LeagueRows {
public:
    LeagueRows() = default;
    // `promotion` and `demotion` are the numbers of players who will be promoted and demoted. They can be greater than
    // `entries`, because a new league might have only a few players.
    LeagueRows(int entries, int promotion, int demotion)
        : entries(entries),
          promotion(std::min(promotion, entries)),
          demotion(std::min(demotion, entries - this->promotion)) {}

    int Count() const { return entries + HasPromotion() + HasDemotion(); }
    bool IsPromotionLine(int row) const { return HasPromotion() && row == promotion; }
    bool IsDemotionLine(int row) const { return HasDemotion() && !IsPromotionLine(row) && row == DemotionRow(); }
    bool IsLine(int row) const { return IsPromotionLine(row) || IsDemotionLine(row); }

    // Returns the index of the entry in this row. For the promotion line, returns the entry above the line. For the
    // demotion line, returns the entry below the line.
    int EntryOf(int row) const {
        if (HasPromotion() && row < promotion) return row;
        return row - HasPromotion() - (HasDemotion() && row > DemotionRow());
    }
    int RowOf(int entry) const {
        return entry + (HasPromotion() && entry >= promotion) + (HasDemotion() && entry >= entries - demotion);
    }

private:
    bool HasPromotion() const { return promotion > 0; }
    bool HasDemotion() const { return demotion > 0; }
    int DemotionRow() const { return HasPromotion() + entries - demotion; }

    int entries = 0, promotion = 0, demotion = 0;
};

}  // namespace Marrowvale
