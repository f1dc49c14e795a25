#include "ui/widgets/UIAdjustableWindow.h"

#include <algorithm>

#include "stage/Stage.h"
#include "stage/ui/drawing/Canvas.h"

using Platform::Vector2;

void UIAdjustableWindow::AdjustWindowHeightAccordingToKeyboard() {
    constexpr float Gap = 80.0f, Most = 300.0f;
    Platform::RectTransform& window = GetRect();
    const Platform::Canvas* canvas = window.GetCanvas();
    if (!canvas) return;
    const Platform::RectTransform& all = canvas->GetRect();
    const Platform::Stage& stage = *Platform::Stage::Of(GetEngine());
    const float covered = stage.device.KeyboardHeight() / canvas->ScaleFactor();
    // Calculate the lower edge as if the window had its full size, because the window might still be growing in its
    // opening animation.
    const float pivot = all.Object().transform.ToLocal(Object().transform.Position()).y - all.LocalRect().y;
    const float foot = pivot - window.Pivot().y * window.Size().y - lifted;
    const float wanted = covered > foot ? std::min(covered - foot + Gap, Most) : 0.0f;
    if (wanted == lifted) return;
    window.SetAnchoredPosition(window.AnchoredPosition() + Vector2{0.0f, wanted - lifted});
    lifted = wanted;
}
