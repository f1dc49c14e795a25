#pragma once

#include <optional>
#include <variant>

#include "flight/NetHitBallTrajectory.h"
#include "platform/math/Rect.h"

namespace Gameplay {

// The flight of a ball in a match, including its contact with the net. Each stroke or toss creates a new object, which
// never changes. The same arguments give the same flight on every device.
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

    // Returns true if the ball passes above the net without touching it.
    bool ClearsNet() const { return clearsNet; }
    // Returns the time at which the ball reaches the plane of the net, or infinity if it never does.
    float CrossNetTime() const { return crossNetTime; }
    bool CrossedNetAtTime(float time) const { return crossNetTime < time; }
    // Returns true if the ball clips the top of the net. Such a ball can still fall back on the striker's side.
    bool IsLet() const { return isLet; }
    // Returns true if the ball gets over the net, even if it touches the net.
    bool CrossNet() const;
    // Returns true if the ball flies into the net before its first bounce.
    bool IsNet() const;
    // Returns the ball's contact with the net, or nothing if the ball clears the net or never reaches it.
    const std::optional<NetContact>& GetCollision() const { return collision; }

    Vector3 BouncePosition(int n) const { return PositionAtTime(TimeTillNthBounce(n)); }
    TrajectoryMath::PlaneBasis Plane(float time) const;
    // Returns the time at which the ball has the same z coordinate as `position`. Searches between the times initialX0
    // and initialX1 until the difference is less than maxDiff metres. The ball must not reverse its direction along z
    // between these two times.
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
