#include "gameplay/simulation/strokes/StrokeUtil.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "gameplay/simulation/players/CharacterUtil.h"
#include "gameplay/simulation/strokes/StrokeTypeExtensionUtil.h"
#include "platform/math/Mathf.h"

namespace Gameplay::StrokeUtil {

using namespace StrokeTypeExtensionUtil;

namespace {

constexpr float ForwardAngle = 75.0f;

StrokeType SmashType(bool leftHanded, bool volley, float reach, Vector3 reachCenter, Vector3 strokePoint,
                     Vector3 ballIncomingDirection) {
    StrokeType type = StrokeType::Smash;
    if (volley) type |= StrokeType::Volley;
    if (CharacterUtil::HasStepBackSmashHeight(strokePoint.y, reach, reachCenter.y)) {
        return type | StrokeType::Stepback | StrokeType::Forehand;
    }
    const bool forehand = CharacterUtil::IsSmashForehand(leftHanded, reachCenter, ballIncomingDirection);
    return type | (forehand ? StrokeType::Forehand : StrokeType::Backhand);
}

StrokeType SwingType(bool leftHanded, bool volley, float reach, Vector3 reachCenter, Vector3 strokePoint,
                     Vector3 ballIncomingDirection) {
    StrokeType type;
    if (CharacterUtil::IsBodyStroke(strokePoint, reachCenter, reach)) {
        type = StrokeType::Body | StrokeType::Backhand;
    } else {
        const bool forehand =
            CharacterUtil::IsUsingForehand(leftHanded, reachCenter, strokePoint, ballIncomingDirection);
        type = forehand ? StrokeType::Forehand : StrokeType::Backhand;
    }
    type |= GetStrokeDistance(strokePoint, reachCenter, reach);
    if (IsFarOrFurther(type) && IsForward(reachCenter, strokePoint)) type |= StrokeType::Forward;
    type |= GetStrokeHeight(strokePoint, reachCenter.y);
    if (volley) type |= StrokeType::Volley;
    return IsGround(type) ? type | StrokeType::Ground : type;
}

}  // namespace

StrokeType GetStrokeContactStrokeType(bool leftHanded, bool serving, bool volley, float reach, Vector3 reachCenter,
                                      Vector3 strokePoint, Vector3 ballIncomingDirection) {
    if (serving) return StrokeType::Service | StrokeType::Body;
    const auto classify = CharacterUtil::IsSmash(strokePoint, reachCenter) ? SmashType : SwingType;
    return classify(leftHanded, volley, reach, reachCenter, strokePoint, ballIncomingDirection);
}

StrokeType AddStrokeTypeStrenght(StrokeType current, float normalizedShotSpeed) {
    return EraseStrokeStrength(current) | GetStrokeStrength(normalizedShotSpeed, 1.0f);
}

StrokeType AddDefaultStrokeTypeStrenght(StrokeType current) {
    return EraseStrokeStrength(current) | StrokeType::Medium;
}

StrokeType GetStrokeStrength(float strokeInitialSpeed, float maxShotSpeed) {
    if (strokeInitialSpeed <= 0.3f * maxShotSpeed) return StrokeType::Weak;
    if (strokeInitialSpeed <= 0.7f * maxShotSpeed) return StrokeType::Medium;
    if (strokeInitialSpeed <= 0.9f * maxShotSpeed) return StrokeType::Strong;
    return strokeInitialSpeed > 0.9f * maxShotSpeed ? StrokeType::SuperStrong : StrokeType::None;
}

StrokeType GetStrokeDistance(Vector3 strokePoint, Vector3 reachCenter, float reach) {
    if (CharacterUtil::IsStrokeCloseDistance(strokePoint, reachCenter, reach)) return StrokeType::Close;
    if (CharacterUtil::IsStrokeOptimalDistance(strokePoint, reachCenter, reach)) return StrokeType::Optimal;
    if (CharacterUtil::IsStrokeFarDistance(strokePoint, reachCenter, reach)) return StrokeType::Far;
    if (CharacterUtil::IsStrokeSuperFarDistance(strokePoint, reachCenter, reach)) return StrokeType::SuperFar;
    return StrokeType::None;
}

StrokeType GetStrokeHeight(Vector3 strokePoint, float reachCenterHeight) {
    return CharacterUtil::IsLowBall(strokePoint, reachCenterHeight) ? StrokeType::Low : StrokeType::None;
}

bool IsForward(Vector3 receivePosition, Vector3 ballPosition) {
    const Vector2 toBall{ballPosition.x - receivePosition.x, ballPosition.z - receivePosition.z};
    const float length = std::sqrt(toBall.SqrMagnitude());
    if (length < 1e-15f) return true;
    const float towardsNet = receivePosition.z > 0.0f ? -toBall.y : toBall.y;
    const float angle = std::acos(Platform::Mathf::Clamp(towardsNet / length, -1.0f, 1.0f)) * Platform::Mathf::Rad2Deg;
    return angle < ForwardAngle;
}

float GetRallyPower(StrokeType type, const GameplayAttributes& attributes) {
    if (IsService(type)) return attributes.ServeAttributes().Power;
    if (IsVolley(type) || IsSmash(type)) return attributes.VolleyAttributes().Power;
    if (IsForehand(type)) return attributes.ForehandAttributes().Power;
    if (IsBackhand(type)) return attributes.BackhandAttributes().Power;
    return 1.0f;
}

float GetAccuracy(StrokeType type, const GameplayAttributes& attributes) {
    if (IsVolley(type)) return attributes.VolleyAttributes().Accuracy;
    if (IsForehand(type)) return attributes.ForehandAttributes().Accuracy;
    return attributes.BackhandAttributes().Accuracy;
}

float GetMaxPower(const GameplayAttributes& attributes) {
    return std::max({attributes.ForehandAttributes().Power, attributes.BackhandAttributes().Power,
                     attributes.ServeAttributes().Power, attributes.VolleyAttributes().Power});
}

Vector3 NetTestPosition(Vector2 pointA, Vector2 pointB, float netHeight, float ballRadius) {
    const float x = (pointA.x * pointB.y - pointA.y * pointB.x) / (pointB.y - pointA.y);
    return {x, netHeight + ballRadius + std::numeric_limits<float>::denorm_min(), 0.0f};
}

Vector3 BaselineTestPosition(Vector2 a, Vector2 b, float baseline, float minX, float maxX) {
    const float c = a.x * b.y - a.y * b.x;
    const float dy = b.y - a.y;
    const float x0 = (c - (a.x - b.x) * baseline) / dy;
    Vector2 exit{x0, baseline};
    if (exit.x < minX) exit = {minX, (c - dy * minX) / (a.x - b.x)};
    if (exit.x > maxX) exit = {maxX, (c - dy * maxX) / (a.x - b.x)};
    if (std::abs(exit.y) > std::abs(baseline) || exit.y * baseline < 0.0f) return {x0, 0.0f, baseline};
    return {exit.x, 0.0f, exit.y};
}

}  // namespace Gameplay::StrokeUtil
