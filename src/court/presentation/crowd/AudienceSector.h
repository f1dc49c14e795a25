#pragma once

#include "court/presentation/crowd/AudienceGroup.h"
#include "court/presentation/crowd/AudienceSeat.h"

namespace Arenas {

// A part of the stands whose seats have one colour. If sectors are nested, the outermost one sets the colour.
class AudienceSector final : public Platform::Behaviour {
public:
    Platform::Color seatColor = Platform::Color::White;
    // Settings for filling the stands with spectators when an arena is built.
    std::shared_ptr<const AudienceGroup> group;
    float occupancy = 0.8f;

    void UpdateParams();

    void OnStart() override { UpdateParams(); }
};

}  // namespace Arenas
