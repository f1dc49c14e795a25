#pragma once

#include <cstdint>

#include "platform/data/Fields.h"
#include "platform/math/Vector3.h"

namespace Gameplay {

enum class TerrainType : int32_t { Grass, Clay, Hard };

// A court surface: how the ball falls through the air above it and bounces on it, and how fast players recover.
class CourtTerrainPropertiesAsset {
public:
    TerrainType Type() const { return type; }
    Platform::Vector3 TerminalVelocity() const { return terminalVelocity; }
    void SetTerminalVelocity(Platform::Vector3 value) { terminalVelocity = value; }
    float RecoverTimeMultiplier() const { return recoverTimeMultiplier; }
    void SetRecoverTimeMultiplier(float value) { recoverTimeMultiplier = value; }

    // The factors of a bounce for the vertical speed before it: faster balls keep less of it.
    Platform::Vector3 GetRestitution(float yVelBeforeContact) const;

    FIELDS(type, terminalVelocity, recoverTimeMultiplier, horizontalRestitution, aVerticalRestitutionCoefficient,
           bVerticalRestitutionCoefficient)

private:
    TerrainType type = TerrainType::Grass;
    Platform::Vector3 terminalVelocity;
    float recoverTimeMultiplier = 0.0f;
    float horizontalRestitution = 0.7f;
    float aVerticalRestitutionCoefficient = 0.13f;
    float bVerticalRestitutionCoefficient = 0.5f;
};

}  // namespace Gameplay
