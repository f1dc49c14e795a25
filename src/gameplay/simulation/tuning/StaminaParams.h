#pragma once

#include "platform/data/Fields.h"
#include "platform/math/AnimationCurve.h"

namespace Gameplay {

// How players tire and recover.
class StaminaParams {
public:
    // The share of speed that a player with so much stamina left has lost.
    float GetSpeedHandicap(float stamina) const { return speedHandicapCurve.Evaluate(stamina); }
    const Platform::AnimationCurve& SpeedHandicapCurve() const { return speedHandicapCurve; }
    // The share of what was lost in a rally that a serve gives back.
    float StaminaRallyRecoverRatio() const { return staminaRallyRecoverRatio; }

    // A second of running costs K times the square of the speed, which the other two scale down for an
    // automatic walk and for a run to the ball.
    float K() const { return staminaConsumptionK; }
    float RelaxedK() const { return staminaSpeedRelaxedK; }
    float ReceiveK() const { return staminaSpeedReceiveK; }

    FIELDS(speedHandicapCurve, staminaRallyRecoverRatio, staminaConsumptionK, staminaSpeedRelaxedK,
           staminaSpeedReceiveK)

private:
    Platform::AnimationCurve speedHandicapCurve;
    float staminaRallyRecoverRatio = 0.0f;
    float staminaConsumptionK = 0.0f;
    float staminaSpeedRelaxedK = 0.0f;
    float staminaSpeedReceiveK = 0.0f;
};

}  // namespace Gameplay
