/*
 * Builds the flight in two stages: first as if there were no net, then, if the ball reaches the
 * net without clearing it, replaced by a flight that changes at the contact. The queries go
 * through Flight(), which picks whichever of the two is held. The flags about the net are settled
 * in the constructor and combined later by CrossNet and IsNet.
 */
#include "flight/NewTennisBallTrajectory.h"

#include <algorithm>

#include "flight/CrossNetFinder.h"

namespace Gameplay {

NewTennisBallTrajectory::NewTennisBallTrajectory(float netHeight, Vector3 initialPosition, Vector3 initialVelocity,
                                                 Vector3 restitution,
                                                 const RealisticLetMath::BallParameters& ballParameters,
                                                 const RealisticLetMath::LetCollisionParameters& collisionParameters,
                                                 const TrajectoryMath::WorldConstants& constants,
                                                 const Platform::Rect& netMeshBounds)
    : flight(BallTrajectory(initialPosition, initialVelocity, restitution, constants)) {
    const CrossNetFinder finder(netHeight, ballParameters.radius, initialPosition, initialVelocity, restitution,
                                constants);
    // This must be a copy, because emplace destroys the flight held in the variant before it
    // builds the new one from these values.
    const BallTrajectory untouched = std::get<BallTrajectory>(flight);
    clearsNet = finder.ClearsNet(untouched);
    crossNetTime = finder.CrossNetTime();
    if (!clearsNet && !std::isinf(crossNetTime)) {
        const RealisticLetMath letMath(netHeight, ballParameters, collisionParameters, untouched, crossNetTime);
        collision = letMath.GetCollision();
        isLet = letMath.WillLet();
        flight.emplace<NetHitBallTrajectory>(crossNetTime, untouched, initialVelocity, restitution, constants, letMath);
    }
    // Right at crossNetTime both kinds of flight still use the initial path, so a ball that hits
    // the net is checked at its contact position.
    const Vector3 atNet = PositionAtTime(crossNetTime);
    collidesNetMesh = netMeshBounds.Contains({atNet.x, atNet.y});
}

// The reference points into this object and is valid only as long as the object lives.
const IBallTrajectory& NewTennisBallTrajectory::Flight() const {
    if (const auto* plain = std::get_if<BallTrajectory>(&flight)) return *plain;
    return std::get<NetHitBallTrajectory>(flight);
}

bool NewTennisBallTrajectory::CrossNet() const {
    if (clearsNet) return true;
    // A let counts only if the first bounce is across the net from the launch: z = -11 and z = 3
    // give a negative product.
    return isLet && BouncePosition(1).z * PositionAtTime(0.0f).z < 0.0f;
}

bool NewTennisBallTrajectory::IsNet() const {
    // If the ball never reaches the net, crossNetTime is infinite and the comparison is false.
    return !clearsNet && TimeTillNthBounce(1) > crossNetTime && collidesNetMesh;
}

TrajectoryMath::PlaneBasis NewTennisBallTrajectory::Plane(float time) const {
    return TrajectoryMath::SetBitangentOrthonormalAxis(TerminalVelocity(), VelocityAtTime(time));
}

float NewTennisBallTrajectory::TimeAtPosition(Vector3 position, float initialX0, float initialX1, float maxDiff,
                                              int maxIterations) const {
    float low = initialX0;
    float high = initialX1;
    float middle = low;
    // At least one step runs, even if maxIterations is 0. If the steps run out, the last middle is
    // returned, although it may miss by more than maxDiff.
    for (int i = std::max(maxIterations, 1); i > 0; --i) {
        middle = (high + low) * 0.5f;
        const float zMiddle = PositionAtTime(middle).z;
        if (std::abs(zMiddle - position.z) < maxDiff) break;
        const float travelled = zMiddle - PositionAtTime(low).z;
        // The later half is kept if the ball is still on its way to the target. If z runs evenly
        // from -10 to 10 between times 0 and 1 and the target is 5, the middle 0.5 has z = 0, so
        // low becomes 0.5, and the next middle, 0.75, hits it.
        const bool further = zMiddle > position.z ? travelled < 0.0f : zMiddle < position.z && travelled > 0.0f;
        (further ? low : high) = middle;
    }
    return middle;
}

}  // namespace Gameplay
