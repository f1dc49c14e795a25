#pragma once

#include "flight/BallTrajectory.h"
#include "flight/NetCollider.h"
#include "platform/data/Fields.h"

namespace Gameplay {

// Calculates how a ball bounces off the net, and whether it only clips the top of the net.
class RealisticLetMath {
public:
    struct BallParameters {
        float radius = 0.0f;
        float mass = 1.0f;

        template <class Self, class Visitor>
        static void Describe(Self& self, Visitor&& visit) {
            visit("radius", self.radius);  // the mass isn't stored, because it's the same for every ball
        }
        friend bool operator==(const BallParameters&, const BallParameters&) = default;
    };
    struct LetCollisionParameters {
        float restitution = 0.0f;
        float friction = 0.0f;

        FIELDS(restitution, friction)
        friend bool operator==(const LetCollisionParameters&, const LetCollisionParameters&) = default;
    };

    RealisticLetMath(float netHeight, const BallParameters& ballParameters,
                     const LetCollisionParameters& collisionParameters, const BallTrajectory& trajectory,
                     float crossNetTime);

    // Returns true if the ball's centre passes above the net while its lower part touches it.
    bool WillLet() const;
    Vector3 OutgoingVelocity() const;
    // Returns the ball's contact with the net. If the ball doesn't touch the net, the normal of the contact is zero.
    const NetContact& GetCollision() const { return hit; }

    static Vector3 Tangent(Vector3 incomingVelocity, Vector3 collisionNormal);

private:
    NetContact FindCollision() const;

    float netHeight;
    BallParameters ball;
    LetCollisionParameters net;
    const BallTrajectory& trajectory;
    float crossNetTime;
    NetContact hit;
};

}  // namespace Gameplay
