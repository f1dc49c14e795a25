#pragma once

#include <cstdint>

namespace Metagame {

// The values that a card adds to the player's attributes at one of its levels. The stamina of a racket string isn't
// added: the player's stamina is multiplied by it.
struct PhysicsItemInfo {
    float PowerServe = 0.0f;
    float PowerBackhand = 0.0f;
    float PowerForehand = 0.0f;
    float PowerVolley = 0.0f;
    float AccuracyServe = 0.0f;
    float AccuracyBackhand = 0.0f;
    float AccuracyForehand = 0.0f;
    float AccuracyVolley = 0.0f;
    float Speed = 0.0f;
    float Stamina = 0.0f;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("servePower", self.PowerServe);
        visit("backhandPower", self.PowerBackhand);
        visit("fronthandPower", self.PowerForehand);
        visit("volleyPower", self.PowerVolley);
        visit("serveAccuracy", self.AccuracyServe);
        visit("backhandAccuracy", self.AccuracyBackhand);
        visit("fronthandAccuracy", self.AccuracyForehand);
        visit("volleyAccuracy", self.AccuracyVolley);
        visit("speed", self.Speed);
        visit("stamina", self.Stamina);
    }
};

// The attributes of a character that don't depend on its level. Values whose names end in K are divided by the player's
// speed, which gives a time in seconds.
struct ConstantPhysicsItemInfo {
    float Height = 0.0f;
    float Reach = 0.0f;
    float VerticalReachFactor = 0.0f;
    bool LeftHanded = false;
    float MaxShotSpeed = 0.0f;
    float ForwardSpeedMultiplier = 0.0f;
    float BackwardSpeedMultiplier = 0.0f;

    float ReceivingAngleScoreConstant = 0.0f;
    float ReceivingInputScoreConstant = 0.0f;
    int16_t ScoreByBallSpeedCurveType = -1;
    int16_t ScoreByBallDistanceCurveType = -1;
    int16_t ScoreByBallHeightCurveType = -1;
    int16_t ScoreByHandicapTimeCurveType = -1;

    float ResponseTimeK = 0.0f;
    float UnableToSwingQuotaK = 0.0f;
    float MinRecoverTimeK = 0.0f;
    float MaxRecoverTimeK = 0.0f;
    float ReceiveTimeSurplusThresholdK = 0.0f;
    float MaxPenalizedHandicapTimeK = 0.0f;
    float MaxScoreHandicapScorePenalty = 0.0f;
    int32_t MinLongCatchScoreOverride = 0;
    int32_t MaxLongCatchScoreOverride = 0;
    int32_t MinQuickCatchScoreOverride = 0;
    int32_t MaxQuickCatchScoreOverride = 0;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("height", self.Height);
        visit("reach", self.Reach);
        visit("verticalReachFactor", self.VerticalReachFactor);
        visit("leftHanded", self.LeftHanded);
        visit("maxShotSpeed", self.MaxShotSpeed);
        visit("forwardSpeedMultiplier", self.ForwardSpeedMultiplier);
        visit("backwardSpeedMultiplier", self.BackwardSpeedMultiplier);
        visit("receivingAngleScoreK", self.ReceivingAngleScoreConstant);
        visit("receivingInputScoreK", self.ReceivingInputScoreConstant);
        visit("scoreByBallSpeedCurveType", self.ScoreByBallSpeedCurveType);
        visit("scoreByBallDistanceCurveType", self.ScoreByBallDistanceCurveType);
        visit("scoreByBallHeightCurveType", self.ScoreByBallHeightCurveType);
        visit("scoreByHandicapTimeCurveType", self.ScoreByHandicapTimeCurveType);
        visit("responseTimeK", self.ResponseTimeK);
        visit("unableToSwingQuotaK", self.UnableToSwingQuotaK);
        visit("minRecoverTimeK", self.MinRecoverTimeK);
        visit("maxRecoverTimeK", self.MaxRecoverTimeK);
        visit("receiveTimeSurplusThresholdK", self.ReceiveTimeSurplusThresholdK);
        visit("maxPenalizedHandicapTimeK", self.MaxPenalizedHandicapTimeK);
        visit("maxScoreHandicapScorePenalty", self.MaxScoreHandicapScorePenalty);
        visit("minLongCatchScoreOverride", self.MinLongCatchScoreOverride);
        visit("maxLongCatchScoreOverride", self.MaxLongCatchScoreOverride);
        visit("minQuickCatchScoreOverride", self.MinQuickCatchScoreOverride);
        visit("maxQuickCatchScoreOverride", self.MaxQuickCatchScoreOverride);
    }
};

}  // namespace Metagame
