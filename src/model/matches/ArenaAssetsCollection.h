#pragma once

#include <algorithm>
#include <vector>

#include "model/matches/ArenaCourtAssets.h"

namespace Metagame {

// The arena of a tour, with its colours as in "#1761A5".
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

    // Nothing for a tour without an arena.
    const TourArenaAssets* GetTourAssetsById(const std::string& tourId) const {
        const auto found = std::ranges::find(ArenaAssets, tourId, &TourArenaAssets::TourId);
        return found == ArenaAssets.end() ? nullptr : &*found;
    }
    // A tour that is newer than this game has the arena of the last one that it knows.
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
