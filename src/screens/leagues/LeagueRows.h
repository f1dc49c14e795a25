#pragma once

#include <algorithm>

namespace Marrowvale {

// The rows of a league's ranking: a line parts those who go up from the others, and another one those who go down.
class LeagueRows {
public:
    LeagueRows() = default;
    // A league that has just begun may have fewer players than go up and down.
    LeagueRows(int entries, int promotion, int demotion)
        : entries(entries),
          promotion(std::min(promotion, entries)),
          demotion(std::min(demotion, entries - this->promotion)) {}

    int Count() const { return entries + HasPromotion() + HasDemotion(); }
    bool IsPromotionLine(int row) const { return HasPromotion() && row == promotion; }
    bool IsDemotionLine(int row) const { return HasDemotion() && !IsPromotionLine(row) && row == DemotionRow(); }
    bool IsLine(int row) const { return IsPromotionLine(row) || IsDemotionLine(row); }

    // The entry that a row shows; of a line the one above it, or below that of those who go down.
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
