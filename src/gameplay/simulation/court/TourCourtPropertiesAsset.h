#pragma once

#include <map>
#include <string>
#include <vector>

#include "gameplay/flight/CourtTerrainPropertiesAsset.h"

namespace Gameplay {

// The templates of the dust that runners raise inside and outside the lines; empty where there is none.
struct CourtTerrainSmokeTemplates {
    std::string insideCourt;
    std::string outsideCourt;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("insideCourt", self.insideCourt);
        visit("outsideCourt", self.outsideCourt);
    }
};

// The surface that each tour is played on. A tour that is not listed is played on that of the first.
class TourCourtPropertiesAsset {
public:
    CourtTerrainPropertiesAsset& GetCourtTerrainProperties(const std::string& tourId);
    const CourtTerrainSmokeTemplates& GetCourtTerrainSmokes(const std::string& tourId) const;

    // Throws a DataError when a tour names no known surface.
    void OnLoaded() const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("surfaces", self.surfaces);
        visit("tours", self.tours);
    }

private:
    struct Surface {
        CourtTerrainPropertiesAsset terrain;
        CourtTerrainSmokeTemplates runSmokes;

        template <class Self, class Visitor>
        static void Describe(Self& self, Visitor&& visit) {
            visit("terrain", self.terrain);
            visit("runSmokes", self.runSmokes);
        }
    };
    struct Tour {
        std::string tourId;
        std::string surface;

        template <class Self, class Visitor>
        static void Describe(Self& self, Visitor&& visit) {
            visit("tourId", self.tourId);
            visit("surface", self.surface);
        }
    };

    const std::string& SurfaceOf(const std::string& tourId) const;

    std::map<std::string, Surface> surfaces;
    std::vector<Tour> tours;
};

}  // namespace Gameplay
