/*
 * Averages the positions of the sources that still have a target, and falls back to a rest
 * position relative to the parent when their weights don't add up to more than 0.
 */
#include "stage/cameras/PositionConstraint.h"

namespace Platform {

void PositionConstraint::UpdatePosition() {
    Vector3 sum;
    float weights = 0.0f;
    for (const Source& source : sources) {
        if (!source.target) continue;
        sum += source.target->transform.Position() * source.weight;
        weights += source.weight;
    }
    if (weights > 0.0f) {
        Object().transform.SetPosition(sum / weights + translationOffset);
    } else {
        Object().transform.localPosition = translationAtRest;
    }
}

}  // namespace Platform
