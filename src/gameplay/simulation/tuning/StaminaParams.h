#pragma once

#include "platform/data/Fields.h"
#include "platform/math/AnimationCurve.h"

namespace Gameplay {

// Tuning parameters for stamina: how much of it running costs, how much of it players get back, and how much slower
// tired players are.
class StaminaParams {
public:
    // Returns the fraction by which a tired player is slower. `stamina` is the remaining stamina from 0 to 1.
    float GetSpeedHandicap(float stamina) const { return speedHandicapCurve.Evaluate(stamina); }
    const Platform::AnimationCurve& SpeedHandicapCurve() const { return speedHandicapCurve; }
    // The fraction of the spent stamina that players get back before the next serve.
    float StaminaRallyRecoverRatio() const { return staminaRallyRecoverRatio; }

    // Running costs K * speed² of stamina per second. In this formula, the speed is first multiplied by RelaxedK if the
    // player walks automatically, or by ReceiveK if they run to the ball.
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
