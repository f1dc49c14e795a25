#pragma once

#include "court/presentation/crowd/AudienceGroup.h"
#include "court/presentation/crowd/AudienceSeat.h"

namespace Arenas {

// A part of the stands in which all seats have the same colour. If sectors are nested, the outermost sector sets the
// colour.
class AudienceSector final : public Platform::Behaviour {
public:
    Platform::Color seatColor = Platform::Color::White;
    // The next two settings are used when an arena is built and its stands are filled with spectators.
    std::shared_ptr<const AudienceGroup> group;
    float occupancy = 0.8f;

    void UpdateParams();

    void OnStart() override { UpdateParams(); }
};

}  // namespace Arenas
