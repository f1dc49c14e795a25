#pragma once

#include <algorithm>
#include <cmath>

namespace Marrowvale {

// Calculates the position of several pages that are side by side, of which one is visible. Positions are in pages.
class PromotionPages {
public:
    int count = 0;
    int shown = 0;

    // Limits how far the pages can be dragged beyond the first and the last page.
    float Limit(float place) const {
        constexpr float Beyond = 0.15f;
        return std::clamp(place, -Beyond, static_cast<float>(count - 1) + Beyond);
    }
    // Selects the page to show after the player has released the pages at this position.
    void Release(float place) {
        constexpr float Turn = 0.3f;  // dragging by half of this turns the page
        const auto way = [place](int page) { return std::abs(place - static_cast<float>(page)); };
        if (way(shown) <= Turn / 2.0f) return;
        for (int page = 0; page < count; ++page) {
            if (page == shown || way(page) >= 1.0f - Turn / 2.0f) continue;
            shown = page;
            return;
        }
    }
    // Returns the position in the next frame, halfway to the page to show.
    float Follow(float place) const {
        constexpr float Close = 0.001f;
        const auto target = static_cast<float>(shown);
        const float next = place + (target - place) * 0.5f;
        return std::abs(target - next) < Close ? target : next;
    }
};

}  // namespace Marrowvale
