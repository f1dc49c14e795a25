#pragma once

#include <cstdint>

#include "platform/data/Fields.h"
#include "platform/math/Vector3.h"

namespace Gameplay {

enum class TerrainType : int32_t { Grass, Clay, Hard };

// The properties of a court's surface: how the ball falls and bounces, and how fast players recover.
class CourtTerrainPropertiesAsset {
public:
    TerrainType Type() const { return type; }
    Platform::Vector3 TerminalVelocity() const { return terminalVelocity; }
    void SetTerminalVelocity(Platform::Vector3 value) { terminalVelocity = value; }
    float RecoverTimeMultiplier() const { return recoverTimeMultiplier; }
    void SetRecoverTimeMultiplier(float value) { recoverTimeMultiplier = value; }

    // Returns the factors by which a bounce changes the three components of the ball's velocity. The faster the ball
    // falls, the smaller the vertical factor.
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
