/*
 * Makes graphics pulse by blending each frame between a stored original look and a larger,
 * brighter one. StartPlaying() records the originals, OnLateFrame() computes every look from them
 * so that errors don't add up, and StopPlaying() starts short tweens back to them. The records
 * outlive StopPlaying(), because a restart during those tweens needs them.
 */
#include "ui/widgets/IncrementController.h"

#include "platform/loop/Engine.h"

using namespace Platform;

namespace Metagame {

void IncrementController::StartPlaying() {
    // If the graphics are still pulsing or returning to their original look, restore that look first. Otherwise, the
    // current look would be stored as the original one.
    for (const auto& [graphic, brightens, scale, color] : initialState) {
        // Kill() comes first in the condition, so the return tweens stop even while playing. A
        // graphic that had none and isn't pulsing keeps its current look, which becomes its new
        // original.
        if (!graphic || (GetEngine().tweens.Kill(*graphic) == 0 && !playing)) continue;
        graphic->Object().transform.localScale = scale;
        if (brightens) graphic->SetColor(color);
    }
    initialState.clear();
    Add(texts, true);
    Add(sprites, false);
    playing = forward = true;
    timeElapsed = 0.0f;
}

void IncrementController::Add(const std::vector<Ref<Graphic>>& graphics, bool brightens) {
    for (const auto& graphic : graphics) {
        if (graphic)
            initialState.push_back({graphic, brightens, graphic->Object().transform.localScale, graphic->GetColor()});
    }
}

Color IncrementController::AdjustBrightness(Color color) const {
    const auto brighter = [this](float channel) { return Mathf::Clamp01(channel + brightnessFactor); };
    return {brighter(color.r), brighter(color.g), brighter(color.b), color.a};
}

void IncrementController::OnLateFrame() {
    if (!playing) return;
    // A duration of zero counts as a finished cycle, which avoids dividing by zero.
    const float share = cycleDuration > 0.0f ? Mathf::Clamp01(timeElapsed / cycleDuration) : 1.0f;
    // Shrinking runs the same curve backwards. Halfway through a linear curve, a scale factor of
    // 1.2 gives 1.1 times the original scale.
    const float grown = Mathf::Clamp01(easeCurve(forward ? share : 1.0f - share));
    for (const auto& [graphic, brightens, scale, color] : initialState) {
        if (!graphic) continue;
        graphic->Object().transform.localScale = LerpUnclamped(scale, scale * scaleFactor, grown);
        if (brightens) graphic->SetColor(Lerp(color, AdjustBrightness(color), grown));
    }
    // Checked after drawing, so the frame that reaches the end still shows the full extent before
    // the direction changes.
    if (timeElapsed >= cycleDuration) {
        timeElapsed = 0.0f;
        forward = !forward;
    }
    timeElapsed += GetEngine().time.deltaTime;
}

// Each tween is tied to its graphic, which is how StartPlaying() finds and kills it.
void IncrementController::StopPlaying() {
    playing = false;
    Tweens& tweens = GetEngine().tweens;
    for (const auto& [graphic, brightens, scale, color] : initialState) {
        if (!graphic) continue;
        Graphic& shown = *graphic;
        tweens
            .To([&shown] { return shown.Object().transform.localScale; }, scale, 0.1f,
                [&shown](Vector3 value) { shown.Object().transform.localScale = value; })
            .SetEase(Ease::OutBack)
            .SetObject(shown);
        if (!brightens) continue;
        tweens.To([&shown] { return shown.GetColor(); }, color, 0.1f, [&shown](Color value) { shown.SetColor(value); })
            .SetEase(Ease::OutBack)
            .SetObject(shown);
    }
}

}  // namespace Metagame
