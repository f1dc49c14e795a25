#pragma once

#include <optional>
#include <string>

#include "model/cards/attributes/PhysicsAttributes.h"
#include "model/cards/attributes/StringSkillsAttributes.h"
#include "platform/math/AnimationCurve.h"

namespace Metagame {

// Attributes that result from the player's character and running speed. Times are in seconds.
struct DeckDependentAttributes {
    float ResponseTime = 0.0f;   // from the opponent's stroke until the player starts to run
    float UnableToSwing = 0.0f;  // a ball that arrives sooner than this after the opponent's stroke is hard to hit
    float MinRecoverTime = 0.0f;
    float MaxRecoverTime = 0.0f;
    float ReceiveTimeSurplusThreshold = 0.0f;
    float MaxPenalizedHandicapTime = 0.0f;
    float MaxScoreHandicapScorePenalty = 0.0f;
    int32_t MinLongCatchScoreOverride = 0;
    int32_t MaxLongCatchScoreOverride = 0;
    int32_t MinQuickCatchScoreOverride = 0;
    int32_t MaxQuickCatchScoreOverride = 0;
};

// All attributes of a player that result from their cards.
struct AttributesUtil {
    PhysicsAttributes Physics;
    DeckDependentAttributes DeckDependent;
    StringSkillsAttributes StringSkills;
};

// The curves from which the accuracy score of a stroke is calculated. Each curve converts one value, such as the ball's
// speed at the moment of the stroke, to a part of the score. A missing curve adds nothing to the score.
struct BallScoringCurves {
    std::optional<Platform::AnimationCurve> ScoreByBallSpeedCurve;
    std::optional<Platform::AnimationCurve> ScoreByBallRelativeHeightCurve;
    std::optional<Platform::AnimationCurve> ScoreByBallAbsoluteHeightCurve;
    std::optional<Platform::AnimationCurve> ScoreByBallDistanceCurve;
    std::optional<Platform::AnimationCurve> NormalizedScoreByNormalizedHandicapTimeCurve;
};

// A player's attributes during a match. Players can't share this object, because it counts how often the skills of
// their racket string were used.
class GameplayAttributes {
public:
    GameplayAttributes(AttributesUtil attributes, BallScoringCurves curves)
        : attributes(std::move(attributes)), curves(std::move(curves)) {}

    float CharacterSpeed() const { return attributes.Physics.CharacterSpeed; }
    float Stamina() const { return attributes.Physics.Stamina; }
    float MaxShotSpeed() const { return attributes.Physics.MaxShotSpeed; }
    float Height() const { return attributes.Physics.Height; }
    float Reach() const { return attributes.Physics.Reach; }
    float VerticalReachFactor() const { return attributes.Physics.VerticalReachFactor; }
    bool LeftHanded() const { return attributes.Physics.LeftHanded; }
    float ForwardSpeedMultiplier() const { return attributes.Physics.ForwardSpeedMultiplier; }
    float BackwardSpeedMultiplier() const { return attributes.Physics.BackwardSpeedMultiplier; }
    StrokeAttributes ForehandAttributes() const { return attributes.Physics.ForehandAttributes; }
    StrokeAttributes BackhandAttributes() const { return attributes.Physics.BackhandAttributes; }
    StrokeAttributes ServeAttributes() const { return attributes.Physics.ServeAttributes; }
    StrokeAttributes VolleyAttributes() const { return attributes.Physics.VolleyAttributes; }
    const BallScoringAttributes& BallScoreAttributes() const { return attributes.Physics.BallScoreAttributes; }
    const BallScoringCurves& BallScoreCurves() const { return curves; }

    float ResponseTime() const { return attributes.DeckDependent.ResponseTime; }
    float UnableToSwing() const { return attributes.DeckDependent.UnableToSwing; }
    float MinRecoverTime() const { return attributes.DeckDependent.MinRecoverTime; }
    float MaxRecoverTime() const { return attributes.DeckDependent.MaxRecoverTime; }
    float ReceiveTimeSurplusThreshold() const { return attributes.DeckDependent.ReceiveTimeSurplusThreshold; }
    float MaxPenalizedHandicapTime() const { return attributes.DeckDependent.MaxPenalizedHandicapTime; }
    float MaxScoreHandicapScorePenalty() const { return attributes.DeckDependent.MaxScoreHandicapScorePenalty; }
    int32_t MinLongCatchScoreOverride() const { return attributes.DeckDependent.MinLongCatchScoreOverride; }
    int32_t MaxLongCatchScoreOverride() const { return attributes.DeckDependent.MaxLongCatchScoreOverride; }
    int32_t MinQuickCatchScoreOverride() const { return attributes.DeckDependent.MinQuickCatchScoreOverride; }
    int32_t MaxQuickCatchScoreOverride() const { return attributes.DeckDependent.MaxQuickCatchScoreOverride; }

    PhysicsAttributes& Physics() { return attributes.Physics; }
    const PhysicsAttributes& Physics() const { return attributes.Physics; }
    DeckDependentAttributes& DeckDependent() { return attributes.DeckDependent; }
    const DeckDependentAttributes& DeckDependent() const { return attributes.DeckDependent; }
    StringSkillsAttributes& StringSkills() { return attributes.StringSkills; }
    const StringSkillsAttributes& StringSkills() const { return attributes.StringSkills; }

    std::string ToString() const;

private:
    AttributesUtil attributes;
    BallScoringCurves curves;
};

}  // namespace Metagame
