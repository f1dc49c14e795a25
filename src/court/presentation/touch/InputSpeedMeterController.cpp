#include "court/presentation/touch/InputSpeedMeterController.h"

#include "platform/loop/Engine.h"

using namespace Platform;

namespace Gameplay {

namespace {

constexpr float FillSeconds = 0.4f, RestSeconds = 0.6f;

// Draws an arc from `lower` to `upper`, which are fractions of the full circle. A small part of the arc is always
// visible, and the circle is never quite closed.
void SetArc(Renderer& arc, float lower, float upper) {
    constexpr float First = 0.035f, Last = 0.965f;
    static const ShaderProperty from("_vMinFill"), to("_vMaxFill");
    arc.values.Set(from, Mathf::Clamp01(lower) * Last);
    arc.values.Set(to, First + Mathf::Clamp01(upper) * (Last - First));
}

std::string SequenceId(int32_t playerId) { return std::to_string(playerId) + "_input_speed_meter"; }

}  // namespace

void InputSpeedMeterController::OnCreated() {
    SetDumpedFill(0.0f, 0.0f);
    SetInputColor(0.0f);
    SetInputFill(0.0f, 0.0f);
}

void InputSpeedMeterController::ShowWhenAiming(int32_t playerId, float speed) {
    KillSequences(playerId);
    PlotInput(speed);
    SetDumpedFill(0.0f, 0.0f);
}

void InputSpeedMeterController::ShowWhenReceiving(int32_t playerId) {
    KillSequences(playerId);
    PlotInput(0.0f);
}

void InputSpeedMeterController::ShowFromStroking(int32_t playerId, float swiped, float dumped, float score) {
    KillSequences(playerId);
    SetInputFill(0.0f, dumped);
    AnimateBackwardErasingCircleSegment(playerId, dumped, swiped, score);
}

void InputSpeedMeterController::ShowFromSavedInput(int32_t playerId, float swiped, float dumped, float score) {
    KillSequences(playerId);
    AnimateCircleBackward(playerId, dumped, swiped);
    AnimateBackwardErasingCircleSegment(playerId, dumped, swiped, score);
}

void InputSpeedMeterController::ForceHide(int32_t playerId) {
    KillSequences(playerId);
    PlotInput(0.0f);
    Object().SetActive(false);
}

void InputSpeedMeterController::PlotInput(float speed) {
    Object().SetActive(true);
    SetInputColor(speed);
    SetInputFill(0.0f, speed);
}

void InputSpeedMeterController::SetInputFill(float lower, float upper) {
    const float end = plot.Evaluate(upper);
    SetArc(*inputFill, lower, end);
    SetArc(*inputLine, lower, end);
}

void InputSpeedMeterController::SetDumpedFill(float lower, float upper) {
    SetArc(*dumpFill, plot.Evaluate(lower), plot.Evaluate(upper));
}

void InputSpeedMeterController::SetInputColor(float speed) {
    inputFill->values.Set("_Color", trailColor->EvaluateColor(speed));
}

void InputSpeedMeterController::AnimateCircleBackward(int32_t playerId, float lower, float upper) {
    SetInputFill(0.0f, upper);
    Animate(playerId, [this, lower, upper](float share) {
        const float speed = Mathf::Lerp(upper, lower, share);
        SetInputColor(speed);
        SetInputFill(0.0f, speed);
    });
}

void InputSpeedMeterController::AnimateBackwardErasingCircleSegment(int32_t playerId, float lower, float upper,
                                                                    float score) {
    dumpFill->values.Set("_Color", scoreColor->GetFillColor(score));
    SetDumpedFill(lower, upper);
    Animate(
        playerId,
        [this, lower, upper](float share) {
            const float speed = Mathf::Lerp(upper, lower, share);
            SetInputColor(speed);
            SetDumpedFill(lower, speed);
        },
        [this] { Object().SetActive(false); });
}

void InputSpeedMeterController::Animate(int32_t playerId, std::function<void(float)> update,
                                        std::function<void()> complete) {
    Object().SetActive(true);
    const Engine& engine = GetEngine();
    TweenSequence sequence = GetEngine().tweens.Sequence();
    sequence.AppendInterval(FillSeconds + RestSeconds);
    sequence.SetId(SequenceId(playerId)).SetObject(*this).OnComplete(std::move(complete));
    sequence.OnUpdate([&engine, start = engine.time.time, update = std::move(update)] {
        update(Mathf::Clamp01(static_cast<float>(engine.time.time - start) / FillSeconds));
    });
}

void InputSpeedMeterController::KillSequences(int32_t playerId) { GetEngine().tweens.Kill(SequenceId(playerId)); }

}  // namespace Gameplay
