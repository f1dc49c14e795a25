#pragma once

#include <algorithm>
#include <cmath>

namespace Marrowvale {

// Pages side by side, of which one is on show. Places are counted in pages.
class PromotionPages {
public:
    int count = 0;
    int shown = 0;

    // Where the pages stay while a finger has them.
    float Limit(float place) const {
        constexpr float Beyond = 0.15f;
        return std::clamp(place, -Beyond, static_cast<float>(count - 1) + Beyond);
    }
    // The page on show when the finger lets go of them there.
    void Release(float place) {
        constexpr float Turn = 0.3f;  // the share of half a page that still leads back
        const auto way = [place](int page) { return std::abs(place - static_cast<float>(page)); };
        if (way(shown) <= Turn / 2.0f) return;
        for (int page = 0; page < count; ++page) {
            if (page == shown || way(page) >= 1.0f - Turn / 2.0f) continue;
            shown = page;
            return;
        }
    }
    // The next place on the way to the page on show.
    float Follow(float place) const {
        constexpr float Close = 0.001f;
        const auto target = static_cast<float>(shown);
        const float next = place + (target - place) * 0.5f;
        return std::abs(target - next) < Close ? target : next;
    }
};

}  // namespace Marrowvale
