#pragma once

#include "court/presentation/touch/ScoreColorCodeController.h"
#include "court/presentation/touch/SwipeTrailLineColor.h"
#include "platform/data/Fields.h"
#include "platform/math/AnimationCurve.h"
#include "platform/scene/SceneObject.h"
#include "platform/tween/Tween.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// A round gauge next to a player. It shows how fast the player swipes, and how much of that speed the stroke loses
// because the incoming ball is difficult to hit. All speeds go from 0 to 1.
class InputSpeedMeterController final : public Platform::Behaviour {
public:
    // All Show functions first stop the gauge's running animation for this player.
    void ShowWhenAiming(int32_t playerId, float speed);
    void ShowWhenReceiving(int32_t playerId);
    // Shows how much of a swipe's speed is lost: `swiped` is the speed of the swipe, and `dumped` is the speed that
    // remains for the stroke. The colour of the lost part shows `score`, the accuracy score from 0 to 1. The lost part
    // shrinks, then the gauge disappears.
    void ShowFromStroking(int32_t playerId, float swiped, float dumped, float score);
    // Like ShowFromStroking, but for a swipe that is stored until the ball is close enough to be hit. While the lost
    // part shrinks, the gauge also moves back from `swiped` to `dumped`.
    void ShowFromSavedInput(int32_t playerId, float swiped, float dumped, float score);
    void ForceHide(int32_t playerId);
    void SetScale(float scale) { Object().transform.localScale = Platform::Vector3::One * scale; }

    void OnCreated() override;

    FIELDS(inputFill, inputLine, dumpFill, trailColor, scoreColor, plot)

private:
    void PlotInput(float speed);
    // The next two functions fill the gauge from `lower` to `upper`. SetInputFill() shows the speed of the swipe, and
    // SetDumpedFill() shows the part of this speed that is lost.
    void SetInputFill(float lower, float upper);
    void SetDumpedFill(float lower, float upper);
    void SetInputColor(float speed);

    void AnimateCircleBackward(int32_t playerId, float lower, float upper);
    void AnimateBackwardErasingCircleSegment(int32_t playerId, float lower, float upper, float score);
    // In each frame, calls `update` with the progress of the animation, from 0 to 1. Calls `complete` after a short
    // pause at the end.
    void Animate(int32_t playerId, std::function<void(float)> update, std::function<void()> complete = {});
    void KillSequences(int32_t playerId);

    Platform::Ref<Platform::Renderer> inputFill, inputLine, dumpFill;
    Platform::Ref<SwipeTrailLineColor> trailColor;
    Platform::Ref<ScoreColorCodeController> scoreColor;
    Platform::AnimationCurve plot;  // maps a speed to its place on the gauge
};

}  // namespace Gameplay
