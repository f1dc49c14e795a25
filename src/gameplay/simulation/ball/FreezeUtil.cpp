/*
 * Plans a contact in two stages. SolveCharacterBallIntersection first works on the ground plane:
 * it cuts the ball's path with the circle of the player's reach, takes the middle of the part
 * inside, and reads the height there from the trajectory. FindFixedSteppedStrokePoint then moves
 * this point back to a position that the ball has at a tick, by repeating the steps of the
 * movement system on copies. The entities themselves aren't changed.
 */
#include "gameplay/simulation/ball/FreezeUtil.h"

#include "core/util/VectorExtensionUtil.h"
#include "ecs/generated/components/core.h"
#include "flight/FixedStep.h"
#include "gameplay/simulation/ball/BallTrajectoryUtil.h"
#include "gameplay/simulation/ball/ECSBallParametricMovementSystem.h"
#include "gameplay/simulation/geometry/MathUtil.h"
#include "gameplay/simulation/players/CharacterUtil.h"
#include "gameplay/simulation/strokes/StrokeUtil.h"

namespace Gameplay::FreezeUtil {

using Utils::VectorExtensionUtil::To2d;
using Utils::VectorExtensionUtil::To3d;

std::optional<ECSStrokeContactComponent> SolveCharacterBallIntersection(float timeScaleFactor,
                                                                        const GameEntity& ballEntity,
                                                                        Vector3 playerPosition,
                                                                        const GameplayAttributes& attributes,
                                                                        int32_t& extraTicks) {
    const Vector3 center = CharacterUtil::CharacterReachCenter(attributes, playerPosition);
    const float maxReach = CharacterUtil::MaxReach(attributes.Reach());
    const ECSFlightStateComponent& flight = ballEntity.eCSFlightState();
    const NewTennisBallTrajectory& trajectory = flight.Trajectory();
    const float now = ballEntity.eCSBall().ParametricTime;
    const Vector3 ball = trajectory.PositionAtTime(now);
    // This tests the ball's current position, so a ball that is still on its way into the reach
    // gives no contact yet.
    if (!InsideSemiCapsule(maxReach, ball, center)) return std::nullopt;

    const Vector3 velocity = trajectory.VelocityAtTime(now);
    // The ball is passed relative to the center, so the results are offsets from it. With a reach
    // of 2 m and a ball that flies along z, 1 m to the side, the path enters and leaves at z =
    // -1.73 and 1.73, and the median point is 1 m to the side at z = 0.
    const auto crossing =
        MathUtil::GetIntersectionMedianPoint(velocity.z < 0.0f ? -1 : 1, To2d(ball - center), To2d(velocity), maxReach);
    if (!crossing) return std::nullopt;

    // A ball can't be struck after its second bounce. If it would leave the player's reach only after that, plan the
    // contact before the bounce.
    Platform::Vector2 meeting = To2d(center) + crossing->medianPoint;
    if (BallTrajectoryUtil::XZPositionAfter2ndBounce(trajectory, To2d(center) + crossing->outgoingIntersectionPoint)) {
        // The bounce takes the place of the outgoing point. If the ball enters the reach at z =
        // -1.8 and bounces at z = 0.6, both relative to the center, the meeting point is at z =
        // -0.6.
        const Platform::Vector2 bounce = To2d(trajectory.BouncePosition(2) - center);
        meeting = To2d(center) + (crossing->incomingIntersectionPoint + bounce) * 0.5f;
    }

    ECSStrokeContactComponent contact{};
    // The flag has to match the side of the first bounce on which the meeting point lies.
    // Otherwise the height would come from the wrong part of the flight.
    contact.StrokePoint = BallTrajectoryUtil::GetBallPositionForXZPosition(
        flight.Constants, trajectory, meeting, BallTrajectoryUtil::XZPositionAfter1stBounce(trajectory, meeting));
    // The circle ignores height, and a high ball can cross it above the hemisphere, so the planned
    // point is tested again in three dimensions.
    if (!InsideSemiCapsule(maxReach, contact.StrokePoint, center)) return std::nullopt;
    // The approximate point is passed by value, so the same field can receive the result. If the
    // function returns 0, the approximate point stays in place.
    extraTicks = FindFixedSteppedStrokePoint(timeScaleFactor, contact.StrokePoint, ballEntity, contact.StrokePoint);

    // The step back to a tick can move the contact from behind the first bounce to before it, so
    // this is determined again for the final point.
    const bool bounced = BallTrajectoryUtil::XZPositionAfter1stBounce(trajectory, To2d(contact.StrokePoint));
    const Vector3 velocityThere =
        BallTrajectoryUtil::BallVelocityAtXZPosition(flight.Constants, trajectory, meeting, bounced);
    contact.StrokeType = StrokeUtil::AddDefaultStrokeTypeStrenght(
        StrokeUtil::GetStrokeContactStrokeType(attributes.LeftHanded(), false, !bounced, attributes.Reach(), center,
                                               contact.StrokePoint, To3d(To2d(velocity))));
    // The trajectory's velocity is per second of flight time. Multiplying by the power gives the
    // speed in play: 20 m/s at a power of 1.5 counts as 30 m/s. Only horizontal speed is included.
    contact.ScoreVariables = {
        .StrokeDistance = CharacterUtil::GetReachVector(contact.StrokePoint, center).Magnitude(),
        .BallSpeedAtStrokePosition = flight.Constants.Power * To2d(velocityThere).Magnitude(),
        .BallHeight = contact.StrokePoint.y,
        .BallRelativeHeight = contact.StrokePoint.y / attributes.Height(),
        .Accuracy = StrokeUtil::GetAccuracy(contact.StrokeType, attributes),
    };
    return contact;
}

bool InsideSemiCapsule(float maxReach, Vector3 ballPosition, Vector3 reachCenter) {
    // The net is at z = 0, so the product is positive only if ball and player are on the same
    // side. A ball exactly above the net is out of reach.
    if (!(ballPosition.z * reachCenter.z > 0.0f)) return false;
    const Vector3 distance = ballPosition - reachCenter;
    // With a reach of 2 m and a center 1 m high, a ball 1.5 m to the side is in reach at a height
    // of 0.5 m. At 2.5 m it isn't, because 1.5² + 1.5² = 4.5 exceeds 4.
    const bool inCylinder = ballPosition.y >= 0.0f && ballPosition.y <= reachCenter.y &&
                            distance.x * distance.x + distance.z * distance.z <= maxReach * maxReach;
    return inCylinder || (distance.y >= 0.0f && distance.SqrMagnitude() <= maxReach * maxReach);
}

int32_t FindFixedSteppedStrokePoint(float timeScaleFactor, Vector3 approximateStrokePoint, const GameEntity& ballEntity,
                                    Vector3& strokePosition) {
    const ECSFlightStateComponent& flight = ballEntity.eCSFlightState();
    const NewTennisBallTrajectory& trajectory = flight.Trajectory();
    float time = ballEntity.eCSBall().ParametricTime;
    TrajectoryMath::WorldConstants constants = flight.Constants;
    Vector3 position = trajectory.PositionAtTime(time);
    // A result of 0 or 1 means that the ball is at the point or already beyond it.
    if (BallTrajectoryUtil::ComparePointsIntoPrincipalSpace(position, approximateStrokePoint, trajectory) >= 0)
        return 0;

    constexpr int32_t MostTicks = 10;
    for (int32_t tick = 1; tick <= MostTicks; ++tick) {
        // `time` and `constants` are local copies. They also follow the return to normal speed at
        // the net, as in the real flight.
        AdvanceAlongFlight(trajectory, FixedStep::Seconds() * timeScaleFactor, time, constants);
        const Vector3 next = trajectory.PositionAtTime(time);
        // The product is zero or negative once the point lies between the two positions along z.
        // For a point at 9.4 and a step from 9.0 to 9.6, it is -0.4 * 0.2 = -0.08, and the result
        // is the position at 9.0.
        if ((position.z - approximateStrokePoint.z) * (next.z - approximateStrokePoint.z) <= 0.0f) {
            strokePosition = position;
            return tick;
        }
        position = next;
    }
    return 0;
}

bool IsEarlyPoint(const GameEntity& ballEntity, const GameEntity& playerEntity) {
    const NewTennisBallTrajectory& trajectory = ballEntity.eCSFlightState().Trajectory();
    const float time = ballEntity.eCSBall().ParametricTime;
    const float past = trajectory.PositionAtTime(time).z - playerEntity.eCSPosition().Position.z;
    // The sign follows the flight direction. For a player at z = 10 and a ball at z = 11.5, the
    // ball is 1.5 m past if it flies towards larger z, but still 1.5 m short if it flies the other
    // way.
    return (trajectory.VelocityAtTime(time).z >= 0.0f ? past : -past) > 1.0f;
}

}  // namespace Gameplay::FreezeUtil
