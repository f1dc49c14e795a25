#include "flight/RealisticLetMath.h"

#include "flight/FixedStep.h"

namespace Gameplay {

RealisticLetMath::RealisticLetMath(float netHeight, const BallParameters& ballParameters,
                                   const LetCollisionParameters& collisionParameters, const BallTrajectory& trajectory,
                                   float crossNetTime)
    : netHeight(netHeight),
      ball(ballParameters),
      net(collisionParameters),
      trajectory(trajectory),
      crossNetTime(crossNetTime),
      hit(FindCollision()) {}

NetContact RealisticLetMath::FindCollision() const {
    // When the ball's centre reaches the plane of the net, the ball usually overlaps the net already. Go back along the
    // flight until the ball doesn't touch the net, because SphereCast can only find the first contact from there.
    constexpr int StepsBack = 100;
    constexpr float MaxDistance = 5.0f;
    float time = crossNetTime;
    for (int step = 0; step <= StepsBack; ++step, time -= FixedStep::Seconds()) {
        const Vector3 direction = trajectory.VelocityAtTime(time).Normalized();
        const Vector3 position = trajectory.PositionAtTime(time);
        if (const auto contact = NetCollider::SphereCast(position, ball.radius, direction, MaxDistance)) {
            return *contact;
        }
    }
    return {};
}

bool RealisticLetMath::WillLet() const {
    const float height = trajectory.PositionAtTime(crossNetTime).y;
    return height - ball.radius < netHeight && height > netHeight;
}

Vector3 RealisticLetMath::Tangent(Vector3 incomingVelocity, Vector3 collisionNormal) {
    const float along = Dot(incomingVelocity, collisionNormal);
    if (along == 0.0f) return Vector3::Zero;
    return (incomingVelocity - collisionNormal * along).Normalized();
}

Vector3 RealisticLetMath::OutgoingVelocity() const {
    const Vector3 incoming = trajectory.VelocityAtTime(crossNetTime);
    const Vector3 reactive = hit.normal * (ball.mass * (-(1.0f + net.restitution) * Dot(incoming, hit.normal)));
    const Vector3 tangent = Tangent(incoming, hit.normal);
    const Vector3 friction = tangent * (-net.friction * reactive.Magnitude());
    const Vector3 outgoing = incoming + reactive / ball.mass + friction / ball.mass;
    // Friction can stop the ball from sliding along the net, but can't make it slide back.
    if (Dot(incoming, tangent) * Dot(tangent, outgoing) < 0.0f) {
        return outgoing - tangent * Dot(tangent, outgoing);
    }
    return outgoing;
}

}  // namespace Gameplay
