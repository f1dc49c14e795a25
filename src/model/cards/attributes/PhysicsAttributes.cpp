#include "model/cards/attributes/PhysicsAttributes.h"

#include <cstdio>

#include "core/util/SimpleJson.h"

namespace Metagame {

using Utils::Get;
using Utils::GetWithDefault;

namespace {

void ReplaceIfPositive(const boost::json::object& json, const char* name, float& target) {
    if (const float value = GetWithDefault(json, name, 0.0f); value > 0.0f) target = value;
}

void ReplaceCurveType(const boost::json::object& json, const char* name, int16_t& target) {
    if (const int16_t type = GetWithDefault<int16_t>(json, name, -1); type >= 0) target = type;
}

}  // namespace

void PhysicsAttributes::OverrideBotAttributes(const boost::json::object& physics) {
    Describe(*this, [&]<class T>(const char* name, T& field) {
        // Skip the only bool, LeftHanded, because a bot keeps this value from its character.
        if constexpr (!std::is_same_v<T, bool>) field = Get<T>(physics, name);
    });

    BallScoringAttributes& scoring = BallScoreAttributes;
    ReplaceIfPositive(physics, "receivingAngleScoreK", scoring.ReceivingAngleScoreConstant);
    ReplaceIfPositive(physics, "receivingInputScoreK", scoring.ReceivingInputScoreConstant);
    ReplaceCurveType(physics, "scoreByBallSpeedCurveType", scoring.ScoreByBallSpeedCurveType);
    ReplaceCurveType(physics, "scoreByBallDistanceCurveType", scoring.ScoreByBallDistanceCurveType);
    ReplaceCurveType(physics, "scoreByBallHeightCurveType", scoring.ScoreByBallRelativeHeightCurveType);
    ReplaceCurveType(physics, "scoreByHandicapTimeCurveType", scoring.NormalizedScoreByNormalizedHandicapTimeCurveType);
}

float PhysicsAttributes::AverageSlowdownFactorPower() const {
    return (BackhandAttributes.Power + ForehandAttributes.Power + ServeAttributes.Power) / 3.0f;
}

float PhysicsAttributes::SlowdownFactor() const { return (AverageSlowdownFactorPower() * 4.0f + 3.0f) / 7.0f; }

float PhysicsAttributes::TimeScaleFactor(std::span<const PhysicsAttributes> players) {
    float sum = 0.0f;
    for (const PhysicsAttributes& player : players) sum += player.SlowdownFactor();
    return 1.0f / (sum / static_cast<float>(players.size()));
}

StrokeAttributes PhysicsAttributes::GetAttributePhysics(AttributeIdentifierType attribute) const {
    switch (attribute) {
        case AttributeIdentifierType::Serve: return ServeAttributes;
        case AttributeIdentifierType::Volley: return VolleyAttributes;
        case AttributeIdentifierType::Backhand: return BackhandAttributes;
        case AttributeIdentifierType::Forehand: return ForehandAttributes;
        case AttributeIdentifierType::Speed: return {.Power = CharacterSpeed};
        case AttributeIdentifierType::Stamina: return {.Power = Stamina};
        default: return {};
    }
}

std::string PhysicsAttributes::ToString() const {
    char text[512];
    std::snprintf(text, sizeof text,
                  "Height: %g / Reach: %g / Speed: %g / FP: %g / FA: %g / BP: %g / BA: %g / SP: %g / SA: %g / VP: %g / "
                  "VA: %g / MaxShotSpeed: %g / VerticalReach: %g",
                  Height, Reach, CharacterSpeed, ForehandAttributes.Power, ForehandAttributes.Accuracy,
                  BackhandAttributes.Power, BackhandAttributes.Accuracy, ServeAttributes.Power,
                  ServeAttributes.Accuracy, VolleyAttributes.Power, VolleyAttributes.Accuracy, MaxShotSpeed,
                  VerticalReachFactor);
    return text;
}

}  // namespace Metagame
