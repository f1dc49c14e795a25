#pragma once

#include <map>
#include <string>
#include <vector>

#include "flight/CourtTerrainPropertiesAsset.h"
#include "platform/data/Fields.h"

namespace Gameplay {

// The names of the object templates for the dust that players raise when they run inside or outside the lines. An empty
// name means that there is no dust.
struct CourtTerrainSmokeTemplates {
    std::string insideCourt;
    std::string outsideCourt;

    FIELDS(insideCourt, outsideCourt)
};

// The surface of the court for each tour. Tours that aren't listed use the surface of the first tour.
class TourCourtPropertiesAsset {
public:
    CourtTerrainPropertiesAsset& GetCourtTerrainProperties(const std::string& tourId);
    const CourtTerrainSmokeTemplates& GetCourtTerrainSmokes(const std::string& tourId) const;

    // Throws a DataError if there are no tours, or if a tour refers to an unknown surface.
    void OnLoaded() const;

    FIELDS(surfaces, tours)

private:
    struct Surface {
        CourtTerrainPropertiesAsset terrain;
        CourtTerrainSmokeTemplates runSmokes;

        FIELDS(terrain, runSmokes)
    };
    struct Tour {
        std::string tourId;
        std::string surface;

        FIELDS(tourId, surface)
    };

    const std::string& SurfaceOf(const std::string& tourId) const;

    std::map<std::string, Surface> surfaces;
    std::vector<Tour> tours;
};

}  // namespace Gameplay
