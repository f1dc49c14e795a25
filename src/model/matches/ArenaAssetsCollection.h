#pragma once

#include <algorithm>
#include <vector>

#include "model/matches/ArenaCourtAssets.h"

namespace Metagame {

// The assets of a tour's arena, and its colours, written like "#1761A5".
struct TourArenaAssets : Gameplay::ArenaCourtAssets {
    std::string TourId;
    std::string MainColor;
    std::string LightColor;
    std::string DarkColor;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("tourId", self.TourId);
        ArenaCourtAssets::Describe(self, visit);
        visit("mainColor", self.MainColor);
        visit("lightColor", self.LightColor);
        visit("darkColor", self.DarkColor);
    }
};

struct ArenaAssetsCollection {
    std::vector<TourArenaAssets> ArenaAssets;

    // Returns null if the tour doesn't have its own arena.
    const TourArenaAssets* GetTourAssetsById(const std::string& tourId) const {
        const auto found = std::ranges::find(ArenaAssets, tourId, &TourArenaAssets::TourId);
        return found == ArenaAssets.end() ? nullptr : &*found;
    }
    // Returns the tour's arena. If this version of the game has none, because the tour was added after its release,
    // returns the last arena.
    const TourArenaAssets& ArenaFor(const std::string& tourId) const {
        const TourArenaAssets* own = GetTourAssetsById(tourId);
        return own ? *own : ArenaAssets.back();
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("arenaAssets", self.ArenaAssets);
    }
};

}  // namespace Metagame
