/*
 * Turns the ball's falling speed into bounce factors, with the vertical one held between 0.05 and
 * 0.95.
 */
#include "flight/CourtTerrainPropertiesAsset.h"

#include <cmath>

namespace Gameplay {

Platform::Vector3 CourtTerrainPropertiesAsset::GetRestitution(float yVelBeforeContact) const {
    // With the default coefficients, a speed of 9 gives 1 - 0.13 * 3 = 0.61.
    float vertical =
        1.0f - aVerticalRestitutionCoefficient * std::pow(std::abs(yVelBeforeContact), bVerticalRestitutionCoefficient);
    if (vertical > 0.95f) vertical = 0.95f;
    if (vertical < 0.05f) vertical = 0.05f;
    return {horizontalRestitution, vertical, horizontalRestitution};
}

}  // namespace Gameplay
