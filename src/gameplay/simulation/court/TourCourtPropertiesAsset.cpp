#include "gameplay/simulation/court/TourCourtPropertiesAsset.h"

#include <algorithm>

#include "platform/data/DataError.h"

namespace Gameplay {

void TourCourtPropertiesAsset::OnLoaded() const {
    if (tours.empty()) throw Platform::DataError("the list of tours is empty");
    for (const Tour& tour : tours) {
        if (!surfaces.contains(tour.surface)) {
            throw Platform::DataError(tour.tourId + " uses the unknown surface \"" + tour.surface + "\"");
        }
    }
}

const std::string& TourCourtPropertiesAsset::SurfaceOf(const std::string& tourId) const {
    const auto tour = std::ranges::find(tours, tourId, &Tour::tourId);
    return (tour == tours.end() ? tours.front() : *tour).surface;
}

CourtTerrainPropertiesAsset& TourCourtPropertiesAsset::GetCourtTerrainProperties(const std::string& tourId) {
    return surfaces.at(SurfaceOf(tourId)).terrain;
}

const CourtTerrainSmokeTemplates& TourCourtPropertiesAsset::GetCourtTerrainSmokes(const std::string& tourId) const {
    return surfaces.at(SurfaceOf(tourId)).runSmokes;
}

}  // namespace Gameplay
