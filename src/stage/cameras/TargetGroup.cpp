/*
 * Averages the members' positions by weight; if the weights don't add up to more than 0, the
 * group's object stays where it is.
 */
#include "stage/cameras/TargetGroup.h"

namespace Platform {

void TargetGroup::UpdatePosition() {
    Vector3 sum;
    float weights = 0.0f;
    for (const Member& member : members) {
        if (!member.target) continue;
        sum += member.target->transform.Position() * member.weight;
        weights += member.weight;
    }
    if (weights > 0.0f) Object().transform.SetPosition(sum / weights);
}

}  // namespace Platform
