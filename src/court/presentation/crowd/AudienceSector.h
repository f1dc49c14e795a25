#pragma once

#include "court/presentation/crowd/AudienceGroup.h"
#include "court/presentation/crowd/AudienceSeat.h"

namespace Arenas {

// A part of the stands whose seats have one colour. An outer sector decides for those within.
class AudienceSector final : public Platform::Behaviour {
public:
    Platform::Color seatColor = Platform::Color::White;
    // For whoever fills the stands while an arena is made.
    std::shared_ptr<const AudienceGroup> group;
    float occupancy = 0.8f;

    void UpdateParams();

    void OnStart() override { UpdateParams(); }
};

}  // namespace Arenas
