#pragma once

#include <algorithm>
#include <cmath>

namespace Marrowvale {

// Calculates how pages that are arranged side by side move while the player swipes. Positions are measured in pages: 0
// shows the first page, and 0.5 is halfway to the second one.
class PromotionPages {
public:
    int count = 0;
    int shown = 0;

    // Limits how far the player can drag the pages beyond the first and the last page.
    float Limit(float place) const {
        constexpr float Beyond = 0.15f;
        return std::clamp(place, -Beyond, static_cast<float>(count - 1) + Beyond);
    }
    // Selects the page to show when the player lifts the finger at this position.
    void Release(float place) {
        constexpr float Turn = 0.3f;  // in pages; a drag must be longer than half of this to turn the page
        const auto way = [place](int page) { return std::abs(place - static_cast<float>(page)); };
        if (way(shown) <= Turn / 2.0f) return;
        for (int page = 0; page < count; ++page) {
            if (page == shown || way(page) >= 1.0f - Turn / 2.0f) continue;
            shown = page;
            return;
        }
    }
    // Returns the position for the next frame. Each frame covers half of the remaining distance to the selected page.
    float Follow(float place) const {
        constexpr float Close = 0.001f;
        const auto target = static_cast<float>(shown);
        const float next = place + (target - place) * 0.5f;
        return std::abs(target - next) < Close ? target : next;
    }
};

}  // namespace Marrowvale
