#pragma once

#include <optional>
#include <variant>

#include "flight/NetHitBallTrajectory.h"
#include "platform/math/Rect.h"

namespace Gameplay {

// The ball's flight as the match keeps it, with all that the net does to it. Built once for each stroke or toss
// and never changed; two machines that build it from the same numbers hold the same flight.
class NewTennisBallTrajectory final : public IBallTrajectory {
public:
    NewTennisBallTrajectory(float netHeight, Vector3 initialPosition, Vector3 initialVelocity, Vector3 restitution,
                            const RealisticLetMath::BallParameters& ballParameters,
                            const RealisticLetMath::LetCollisionParameters& collisionParameters,
                            const TrajectoryMath::WorldConstants& constants, const Platform::Rect& netMeshBounds);

    Vector3 TerminalVelocity() const override { return Flight().TerminalVelocity(); }
    Vector3 PositionAtTime(float time) const override { return Flight().PositionAtTime(time); }
    Vector3 VelocityAtTime(float time) const override { return Flight().VelocityAtTime(time); }
    float TimeTillNthBounce(int n) const override { return Flight().TimeTillNthBounce(n); }
    float TimeTillBallOutOfGame() const override { return Flight().TimeTillBallOutOfGame(); }

    // Passes the net line above the cord.
    bool ClearsNet() const { return clearsNet; }
    // Infinite when the ball never reaches the net line.
    float CrossNetTime() const { return crossNetTime; }
    bool CrossedNetAtTime(float time) const { return crossNetTime < time; }
    // Clips the cord and goes over.
    bool IsLet() const { return isLet; }
    // Reaches the other half over the net.
    bool CrossNet() const;
    // Ends in the net.
    bool IsNet() const;
    // What the ball touched of the net; nothing when it clears it or never reaches it.
    const std::optional<NetContact>& GetCollision() const { return collision; }

    Vector3 BouncePosition(int n) const { return PositionAtTime(TimeTillNthBounce(n)); }
    TrajectoryMath::PlaneBasis Plane(float time) const;
    // When the ball is at the position's z, between the two given times in which it flies one way along z.
    float TimeAtPosition(Vector3 position, float initialX0, float initialX1, float maxDiff, int maxIterations) const;

private:
    const IBallTrajectory& Flight() const;

    bool isLet = false;
    bool clearsNet;
    bool collidesNetMesh;
    float crossNetTime;
    std::optional<NetContact> collision;
    std::variant<BallTrajectory, NetHitBallTrajectory> flight;
};

}  // namespace Gameplay
