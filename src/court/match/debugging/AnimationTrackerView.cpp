/*
 * Rebuilds the label's whole text in each frame, once SetAnimator has supplied an animator, and
 * skips layers without current clips.
 */
#include "court/match/debugging/AnimationTrackerView.h"

#include "core/util/NumberText.h"

namespace Gameplay {

void AnimationTrackerView::OnFrame() {
    if (!animator) return;
    std::string text;
    for (size_t layer = 0; layer < animator->LayerCount(); ++layer) {
        std::string clips;
        for (const auto& [clip, weight] : animator->CurrentClips(layer)) {
            clips += (clips.empty() ? "" : " + ") + Utils::FormatFixed(weight, 1) + " * " + clip->name;
        }
        // Layer weights show up to seven decimals, while clip weights are rounded to one.
        constexpr int AsManyAsItHas = 7;
        const std::string weight =
            Utils::FormatNumber(animator->GetLayerWeight(layer), {.mostDecimals = AsManyAsItHas});
        if (!clips.empty()) text += weight + " * (" + clips + ")\n";
    }
    label->SetText(text);
}

}  // namespace Gameplay
