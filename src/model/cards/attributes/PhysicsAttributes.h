#pragma once

#include <boost/json/fwd.hpp>
#include <cstdint>
#include <span>
#include <string>

#include "model/cards/attributes/AttributeIdentifierType.h"

namespace Metagame {

struct StrokeAttributes {
    float Power = 0.0f;
    float Accuracy = 0.0f;

    friend bool operator==(const StrokeAttributes&, const StrokeAttributes&) = default;
};

// The values from which the accuracy score of a player's strokes is calculated. Each curve type is an index into a list
// of curves. If it's negative, there is no such curve.
struct BallScoringAttributes {
    float ReceivingAngleScoreConstant = 0.0f;
    float ReceivingInputScoreConstant = 0.0f;
    int16_t ScoreByBallSpeedCurveType = 0;
    int16_t ScoreByBallRelativeHeightCurveType = 0;
    int16_t ScoreByBallAbsoluteHeightCurveType = 0;
    int16_t ScoreByBallDistanceCurveType = 0;
    int16_t NormalizedScoreByNormalizedHandicapTimeCurveType = 0;

    friend bool operator==(const BallScoringAttributes&, const BallScoringAttributes&) = default;
};

// A player's strength, speed and body measurements, calculated from all their cards (see PhysicsAggregator).
struct PhysicsAttributes {
    float Stamina = 0.0f;
    float MaxShotSpeed = 0.0f;    // in m/s
    float CharacterSpeed = 0.0f;  // in m/s
    float Height = 0.0f;          // in metres
    float Reach = 0.0f;           // in metres
    float VerticalReachFactor = 0.0f;
    float ForwardSpeedMultiplier = 0.0f;
    float BackwardSpeedMultiplier = 0.0f;
    bool LeftHanded = false;
    StrokeAttributes ForehandAttributes;
    StrokeAttributes BackhandAttributes;
    StrokeAttributes ServeAttributes;
    StrokeAttributes VolleyAttributes;
    BallScoringAttributes BallScoreAttributes;

    // Replaces the attributes with those in a bot's settings. Throws a DataError if a required value is missing.
    void OverrideBotAttributes(const boost::json::object& physics);

    // The next three functions calculate how much a match is slowed down. Powerful players hit faster balls, so their
    // matches run more slowly to give people enough time to react.
    float AverageSlowdownFactorPower() const;
    float SlowdownFactor() const;
    static float TimeScaleFactor(std::span<const PhysicsAttributes> players);

    // Returns the power and accuracy that belong to this attribute. The number that players see is calculated from
    // them.
    StrokeAttributes GetAttributePhysics(AttributeIdentifierType attribute) const;
    std::string ToString() const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("stamina", self.Stamina);
        visit("maxShotSpeed", self.MaxShotSpeed);
        visit("speed", self.CharacterSpeed);
        visit("height", self.Height);
        visit("reach", self.Reach);
        visit("verticalReachFactor", self.VerticalReachFactor);
        visit("forwardSpeedMultiplier", self.ForwardSpeedMultiplier);
        visit("backwardSpeedMultiplier", self.BackwardSpeedMultiplier);
        visit("leftHanded", self.LeftHanded);
        visit("fronthandPower", self.ForehandAttributes.Power);
        visit("fronthandAccuracy", self.ForehandAttributes.Accuracy);
        visit("backhandPower", self.BackhandAttributes.Power);
        visit("backhandAccuracy", self.BackhandAttributes.Accuracy);
        visit("servePower", self.ServeAttributes.Power);
        visit("serveAccuracy", self.ServeAttributes.Accuracy);
        visit("volleyPower", self.VolleyAttributes.Power);
        visit("volleyAccuracy", self.VolleyAttributes.Accuracy);
    }
    friend bool operator==(const PhysicsAttributes&, const PhysicsAttributes&) = default;
};

}  // namespace Metagame
