#pragma once

#include <cstdint>

#include "ecs/components/Team.h"

namespace Gameplay {

// Decides which service box the next serve must land in.
class IServeSideRule {
public:
    virtual ~IServeSideRule() = default;
    virtual CourtSide GetServeSide(int32_t scoreTeamA, int32_t scoreTeamB) const = 0;
};

class AdDeuceServeSideRule : public IServeSideRule {
public:
    CourtSide GetServeSide(int32_t scoreTeamA, int32_t scoreTeamB) const override {
        return (scoreTeamA + scoreTeamB) % 2 == 0 ? CourtSide::DeuceCourt : CourtSide::AdCourt;
    }
};

class DeuceServeSideRule : public IServeSideRule {
public:
    CourtSide GetServeSide(int32_t, int32_t) const override { return CourtSide::DeuceCourt; }
};

// Decides which half of the court each team plays on.
class IHalfCourtSideRule {
public:
    virtual ~IHalfCourtSideRule() = default;
    virtual HalfCourtSide GetTeamACourtSide() const = 0;
    virtual HalfCourtSide GetTeamBCourtSide() const = 0;

    // For Team::None, both GetCourtSide and GetOpponentCourtSide return team A's half.
    HalfCourtSide GetCourtSide(Team team) const { return team == Team::B ? GetTeamBCourtSide() : GetTeamACourtSide(); }
    HalfCourtSide GetOpponentCourtSide(Team team) const {
        return team == Team::A ? GetTeamBCourtSide() : GetTeamACourtSide();
    }
};

class FixedCourtSideRule : public IHalfCourtSideRule {
public:
    HalfCourtSide GetTeamACourtSide() const override { return HalfCourtSide::Negative; }
    HalfCourtSide GetTeamBCourtSide() const override { return HalfCourtSide::Positive; }
};

}  // namespace Gameplay
