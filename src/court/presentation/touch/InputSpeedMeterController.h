#pragma once

#include "court/presentation/touch/ScoreColorCodeController.h"
#include "court/presentation/touch/SwipeTrailLineColor.h"
#include "platform/data/Fields.h"
#include "platform/math/AnimationCurve.h"
#include "platform/scene/SceneObject.h"
#include "platform/tween/Tween.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// A round gauge beside a player: how fast he swipes, and how much of it the rules take away. Speeds go from 0 to 1.
class InputSpeedMeterController final : public Platform::Behaviour {
public:
    // All but the last stop what the gauge of that player shows.
    void ShowWhenAiming(int32_t playerId, float speed);
    void ShowWhenReceiving(int32_t playerId);
    // What was taken away vanishes, in the colour of the score (0 to 1), and then the gauge.
    void ShowFromStroking(int32_t playerId, float swiped, float dumped, float score);
    // Likewise, and the gauge winds back to what is left.
    void ShowFromSavedInput(int32_t playerId, float swiped, float dumped, float score);
    void ForceHide(int32_t playerId);
    void SetScale(float scale) { Object().transform.localScale = Platform::Vector3::One * scale; }

    void OnCreated() override;

    FIELDS(inputFill, inputLine, dumpFill, trailColor, scoreColor, plot)

private:
    void PlotInput(float speed);
    // From one speed to another.
    void SetInputFill(float lower, float upper);
    void SetDumpedFill(float lower, float upper);
    void SetInputColor(float speed);

    void AnimateCircleBackward(int32_t playerId, float lower, float upper);
    void AnimateBackwardErasingCircleSegment(int32_t playerId, float lower, float upper, float score);
    // Shows the shares of a movement, and rests a little behind it.
    void Animate(int32_t playerId, std::function<void(float)> update, std::function<void()> complete = {});
    void KillSequences(int32_t playerId);

    Platform::Ref<Platform::Renderer> inputFill, inputLine, dumpFill;
    Platform::Ref<SwipeTrailLineColor> trailColor;
    Platform::Ref<ScoreColorCodeController> scoreColor;
    Platform::AnimationCurve plot;  // where on the gauge a speed stands
};

}  // namespace Gameplay
