#pragma once

#include <map>
#include <string>
#include <vector>

#include "flight/CourtTerrainPropertiesAsset.h"
#include "platform/data/Fields.h"

namespace Gameplay {

// The templates of the dust that runners raise inside and outside the lines; empty where there is none.
struct CourtTerrainSmokeTemplates {
    std::string insideCourt;
    std::string outsideCourt;

    FIELDS(insideCourt, outsideCourt)
};

// The surface that each tour is played on. A tour that is not listed is played on that of the first.
class TourCourtPropertiesAsset {
public:
    CourtTerrainPropertiesAsset& GetCourtTerrainProperties(const std::string& tourId);
    const CourtTerrainSmokeTemplates& GetCourtTerrainSmokes(const std::string& tourId) const;

    // Throws a DataError when a tour names no known surface.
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
