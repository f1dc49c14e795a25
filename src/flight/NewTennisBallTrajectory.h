#pragma once

#include <optional>
#include <variant>

#include "flight/NetHitBallTrajectory.h"
#include "platform/math/Rect.h"

namespace Gameplay {

// The ball's flight in a match, including its contact with the net. Created for each stroke or toss and never changed.
// Equal arguments give the same flight on every machine.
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
    // Returns infinity if the ball never reaches the net line.
    float CrossNetTime() const { return crossNetTime; }
    bool CrossedNetAtTime(float time) const { return crossNetTime < time; }
    // Returns true if the ball clips the top of the net. It may still fall back to the striker's side.
    bool IsLet() const { return isLet; }
    // Returns true if the ball gets over the net, whether it touches the net or not.
    bool CrossNet() const;
    // Returns true if the ball flies into the net before its first bounce.
    bool IsNet() const;
    // Returns the ball's contact with the net, or nothing if the ball clears the net or never reaches it.
    const std::optional<NetContact>& GetCollision() const { return collision; }

    Vector3 BouncePosition(int n) const { return PositionAtTime(TimeTillNthBounce(n)); }
    TrajectoryMath::PlaneBasis Plane(float time) const;
    // Returns the time between initialX0 and initialX1 at which the ball's z equals that of the position, with an error
    // of at most maxDiff metres. The ball must not turn back along z between these times.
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
