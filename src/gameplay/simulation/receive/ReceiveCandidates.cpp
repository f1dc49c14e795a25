#include "gameplay/simulation/receive/ReceiveCandidates.h"

#include <algorithm>
#include <cmath>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/players/CharacterUtil.h"
#include "gameplay/simulation/receive/IMaxReachWrapper.h"
#include "gameplay/simulation/score/BallScoreCalculatorUtil.h"
#include "gameplay/simulation/strokes/StrokeUtil.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

namespace Mathf = Platform::Mathf;
using Metagame::GameplayAttributes;

namespace {

// Players stand beside the ball when they strike it, to its left or right. This axis is parallel to the net.
constexpr Vector3 StandingAxis = Vector3::Right;

// Returns the angle above the horizontal, in degrees, at which the ball is seen from the point `netHeight` metres above
// the court's centre.
float GetPositioningAngleWithNetAngle(Vector3 ball, float netHeight) {
    const float distance = std::sqrt(ball.x * ball.x + ball.z * ball.z);
    return std::atan2(ball.y - netHeight, distance) * Mathf::Rad2Deg;
}

// The distances between the player and the ball that the search tries. They begin `Inner` steps below the player's
// normal reach, and end `Outer` - 1 steps above it. ReachStep determines the length of a step.
struct ReachWindow {
    int Inner = 0;
    int Outer = 0;
};

// The search tries several distances between the player and the ball. This is the step between two of them, as a
// fraction of the difference between the player's normal and maximum reach.
constexpr float ReachStep = 0.1f;

ReachWindow ReachLimits(float reach, float maxReach, float maxHandicappedReach, float stepLength) {
    if (!(stepLength > 0.0f)) return {};
    ReachWindow window{2, Mathf::RoundToInt(1.0f / ReachStep)};
    const int lost = Mathf::CeilToInt((maxReach - maxHandicappedReach) / stepLength);
    window.Inner += lost;
    window.Outer -= lost;
    if (reach - static_cast<float>(window.Inner) * stepLength < 0.0f) {
        window.Inner = Mathf::FloorToInt(reach / stepLength);
    }
    return window;
}

float GetStrokePowerAdjustedScore(StrokeType type, const GameplayAttributes& attributes, float powerWeight) {
    const float volley = attributes.VolleyAttributes().Power;
    const float forehand = attributes.ForehandAttributes().Power;
    const float backhand = attributes.BackhandAttributes().Power;
    const auto has = [&](StrokeType flag) { return (type & flag) != StrokeType::None; };
    const float power = has(StrokeType::Volley)     ? volley
                        : has(StrokeType::Forehand) ? forehand
                        : has(StrokeType::Backhand) ? backhand
                                                    : 0.0f;
    return power / (volley + forehand + backhand) * powerWeight;
}

}  // namespace

// Scores the positions from which a player could strike the incoming ball. For each point of the ball's path,
// ScoreContact calculates the part of the score that is the same for all positions, so that this happens only once.
class ReceiveCandidates::Grading {
public:
    // A point on the ball's path, with the part of the accuracy score that is the same for all positions of the player.
    struct Contact {
        const BallPositionData& Ball;
        float Time;  // seconds since the opponent's stroke
        BallScoreCalculatorUtil::ScoreVariables Variables;
        BallScoreCalculatorUtil::ShotScoreParts Shot;
        float BallAngleAdjustment;
    };
    // The part of the accuracy score that depends on the kind of stroke.
    struct Stroke {
        float Accuracy;
        float SpeedScore;
        float PowerAdjustment;
    };

    Grading(const GameEntity& player, const Platform::Rect& walkArea, const ECSFlightStateComponent& flight,
            const PlayerStartReceiveState& start)
        : Player(player),
          Attributes(*start.CharacterAttributes),
          ReachCenterHeight(CharacterUtil::CharacterReachCenterHeight(Attributes)),
          curves(Attributes.BallScoreCurves()),
          bias(player.eCSBias()),
          heightWeight(player.eCSScoreByBallHeightWeight()),
          handicap(player.eCSScoreHandicapParameters()),
          lastInput(player.eCSPlayer().LastInputPosition),
          walkArea(walkArea),
          power(flight.Constants.Power),
          start(start) {}

    Contact ScoreContact(const BallPositionData& ball) const {
        using namespace BallScoreCalculatorUtil;
        const Vector3 velocity = ball.BallVelocity;
        Contact contact{ball, ball.ParametricTime / power, {}, {}, 0.0f};
        contact.Variables.BallSpeedAtStrokePosition =
            power * std::sqrt(velocity.x * velocity.x + velocity.z * velocity.z);
        contact.Variables.BallHeight = ball.BallPosition.y;
        contact.Variables.BallRelativeHeight = ball.BallPosition.y / Attributes.Height();
        contact.Variables.HandicapTime = contact.Time - Attributes.UnableToSwing();
        contact.Shot.Height = BallHeightScoreContribution(curves, contact.Variables.BallHeight,
                                                          contact.Variables.BallRelativeHeight, heightWeight);
        contact.Shot.HandicapTime = HandicapTimeScoreContribution(curves, handicap, contact.Variables.HandicapTime);
        contact.BallAngleAdjustment = std::sin(ball.PositioningAngleWithNet * Mathf::Deg2Rad) *
                                      Attributes.BallScoreAttributes().ReceivingAngleScoreConstant * bias.AngleWeight;
        return contact;
    }

    Stroke With(const Contact& contact, StrokeType type) const { return With(contact, type, type); }
    Stroke With(const Contact& contact, StrokeType type, StrokeType powerType) const {
        const float accuracy = StrokeUtil::GetAccuracy(type, Attributes);
        return {accuracy,
                BallScoreCalculatorUtil::BallSpeedScoreContribution(curves, contact.Variables.BallSpeedAtStrokePosition,
                                                                    accuracy),
                GetStrokePowerAdjustedScore(powerType, Attributes, bias.PowerWeight)};
    }

    float DistanceScore(float distance) const {
        return BallScoreCalculatorUtil::BallDistanceScoreContribution(curves, distance);
    }

    // Adds a candidate, unless its position is outside the player's walk area.
    void Add(std::vector<ScoreData>& candidates, const Contact& contact, const Stroke& stroke, Vector3 position,
             float distance, float distanceScore) const {
        if (!walkArea.Contains({position.x, position.z})) return;
        ScoreData& candidate = candidates.emplace_back();
        candidate.CharacterReceivePosition = position;
        candidate.TimeSurplus = start.GetTimeSurplus(contact.Time, position);
        candidate.Ball = contact.Ball;
        candidate.ScoreVariables = contact.Variables;
        candidate.ScoreVariables.StrokeDistance = distance;
        candidate.ScoreVariables.Accuracy = stroke.Accuracy;
        candidate.AdjustedScore = {contact.BallAngleAdjustment, GetInputPositionAdjustedScore(position),
                                   stroke.PowerAdjustment};

        BallScoreCalculatorUtil::ShotScoreParts shot = contact.Shot;
        shot.Speed = stroke.SpeedScore;
        shot.Distance = distanceScore;
        const AdjustedScoreData& adjusted = candidate.AdjustedScore;
        candidate.Score = adjusted.BallAngleAdjustment + adjusted.StrokePowerAdjustment +
                          adjusted.InputPositionAdjustment + shot.Total();
    }

    const GameEntity& Player;
    const GameplayAttributes& Attributes;
    const float ReachCenterHeight;

private:
    // Returns a penalty for positions that are closer to the net or farther from it than the point to which the player
    // last chose to run.
    float GetInputPositionAdjustedScore(Vector3 position) const {
        const float away = lastInput == Vector3::Zero ? 0.0f : std::abs(lastInput.z - position.z);
        return -(away * Attributes.BallScoreAttributes().ReceivingInputScoreConstant) * bias.InputWeight;
    }

    const Metagame::BallScoringCurves& curves;
    const ECSBiasComponent& bias;
    const ECSScoreByBallHeightWeightComponent& heightWeight;
    const ECSScoreHandicapParametersComponent& handicap;
    const Vector3 lastInput;
    const Platform::Rect& walkArea;
    const float power;
    const PlayerStartReceiveState& start;
};

thread_local std::vector<ScoreData> ReceiveCandidates::candidates;

void ReceiveCandidates::PickScoreData(const GameEntity& player, const Platform::Rect& walkArea,
                                      const ECSFlightStateComponent& flight, float timeUnableToMove,
                                      const PlayerStartReceiveState& start) {
    samples.fill({});
    candidates.clear();

    const NewTennisBallTrajectory& trajectory = flight.Trajectory();
    const float free = flight.Constants.Power * timeUnableToMove;
    const float firstBounce = trajectory.TimeTillNthBounce(1);
    if (!player.isECSServiceReceiver()) {
        SampleFlight(flight, 0, VolleyBallPositionSamples, std::max(trajectory.CrossNetTime(), free), firstBounce);
    }
    SampleFlight(flight, VolleyBallPositionSamples, BouncedBallPositionSamples, std::max(firstBounce, free),
                 trajectory.TimeTillNthBounce(2));

    const Grading grading(player, walkArea, flight, start);
    const float highest = grading.Attributes.VerticalReachFactor() * grading.Attributes.Height();
    for (BallPositionData& ball : samples) {
        if (ball.BallPosition.y > highest) ball.IsValid = false;
    }
    FindReceiveSmashPositions(grading);
    for (const BallPositionData& ball : samples) {
        if (ball.IsValid) FindFrontAndBackhandPositions(grading, ball);
    }

    if (candidates.empty()) {
        // Add a placeholder that the player can't reach, because the list must never be empty.
        ScoreData& despair = candidates.emplace_back();
        despair.TimeSurplus = -1.0f;
        despair.ScoreVariables.HandicapTime = -1.0f;
        despair.ScoreVariables.Accuracy = 1.0f;
    }
}

// Calculates `count` evenly spaced points of the ball's path between the two times. The points at `from` and `to`
// themselves are left out.
void ReceiveCandidates::SampleFlight(const ECSFlightStateComponent& flight, int first, int count, float from,
                                     float to) {
    if (!(to > from)) return;
    const float step = (to - from) / static_cast<float>(count + 1);
    for (int i = 0; i < count; ++i) {
        BallPositionData& ball = samples[first + i];
        ball.IsValid = true;
        ball.ParametricTime = from + step * static_cast<float>(i + 1);
        ball.BallPosition = flight.Trajectory().PositionAtTime(ball.ParametricTime);
        ball.BallVelocity = flight.Trajectory().VelocityAtTime(ball.ParametricTime);
        ball.IsVolley = first == 0;
        ball.PositioningAngleWithNet = GetPositioningAngleWithNetAngle(ball.BallPosition, flight.NetHeight);
    }
}

// For each point of the ball's path that is high enough for a smash, adds a candidate directly below this point. No
// other strokes are tried there.
void ReceiveCandidates::FindReceiveSmashPositions(const Grading& grading) {
    for (BallPositionData& ball : samples) {
        const Vector3 b = ball.BallPosition;
        const Vector3 center{b.x, grading.ReachCenterHeight, b.z};
        if (!ball.IsValid || !CharacterUtil::IsSmash(b, center)) continue;

        const Grading::Contact contact = grading.ScoreContact(ball);
        const StrokeType type = StrokeUtil::GetStrokeContactStrokeType(
            grading.Attributes.LeftHanded(), grading.Player.hasECSServer(), ball.IsVolley, grading.Attributes.Reach(),
            center, b, ball.BallVelocity);
        const float distance = CharacterUtil::GetReachVector(b, center).Magnitude();
        grading.Add(candidates, contact, grading.With(contact, type, StrokeType::Volley), {b.x, 0.0f, b.z}, distance,
                    grading.DistanceScore(distance));
        ball.IsValid = false;
    }
}

// Adds candidates to the left and right of the ball, at several distances.
void ReceiveCandidates::FindFrontAndBackhandPositions(const Grading& grading, const BallPositionData& ball) {
    const GameplayAttributes& attributes = grading.Attributes;
    const float reach = attributes.Reach();
    const float greatestReach = CharacterUtil::MaxReach(reach);
    const float stepLength = (greatestReach - reach) * ReachStep;

    const Grading::Contact contact = grading.ScoreContact(ball);
    const float reachNow = maxReach.MaxReach(attributes, contact.Variables.HandicapTime);
    const ReachWindow window = ReachLimits(reach, greatestReach, reachNow, stepLength);

    const Grading::Stroke volley = grading.With(contact, StrokeType::Volley);
    const Grading::Stroke forehand = grading.With(contact, StrokeType::Forehand);
    const Grading::Stroke backhand = grading.With(contact, StrokeType::Backhand);

    const Vector3 b = ball.BallPosition;
    for (int n = -window.Inner; n < window.Outer; ++n) {
        const float offset = reach + static_cast<float>(n) * stepLength;
        const float distance =
            CharacterUtil::GetReachVector(b, {b.x + offset, grading.ReachCenterHeight, b.z}).Magnitude();
        const float distanceScore = grading.DistanceScore(distance);

        Vector3 right = b + distance * StandingAxis;
        Vector3 left = b - distance * StandingAxis;
        right.y = left.y = 0.0f;
        const bool forehandFromRight =
            CharacterUtil::IsUsingForehand(attributes.LeftHanded(), right, b, ball.BallVelocity);
        grading.Add(candidates, contact,
                    ball.IsVolley       ? volley
                    : forehandFromRight ? forehand
                                        : backhand,
                    right, distance, distanceScore);
        grading.Add(candidates, contact,
                    ball.IsVolley       ? volley
                    : forehandFromRight ? backhand
                                        : forehand,
                    left, distance, distanceScore);
    }
}

ReceiveCandidates::Best ReceiveCandidates::PickBestScoreData() {
    Best best{&candidates.front(), &candidates.front(), &candidates.front()};
    for (ScoreData& candidate : candidates) {
        const float handicapTime = candidate.ScoreVariables.HandicapTime;
        if (candidate.TimeSurplus > best.LongCatch->TimeSurplus && handicapTime >= 0.0f) best.LongCatch = &candidate;

        const ScoreData& highest = *best.HighestReachableScore;
        if ((highest.Score <= candidate.Score && candidate.IsFullyReachable()) ||
            (!highest.IsFullyReachable() && candidate.TimeSurplus - highest.TimeSurplus >= 0.0f)) {
            best.HighestReachableScore = &candidate;
        }

        if (handicapTime > best.QuickCatch->ScoreVariables.HandicapTime && candidate.TimeSurplus > 0.0f) {
            best.QuickCatch = &candidate;
        }
    }
    if (best.LongCatch->ScoreVariables.HandicapTime < 0.0f) best.LongCatch = nullptr;
    if (best.QuickCatch->TimeSurplus < 0.0f) best.QuickCatch = nullptr;
    return best;
}

}  // namespace Gameplay
