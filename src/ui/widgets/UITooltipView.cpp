#include "ui/widgets/UITooltipView.h"

#include <algorithm>

#include "platform/loop/Engine.h"
#include "stage/Stage.h"
#include "ui/widgets/UIClickHide.h"

void UITooltipView::Setup(const std::string& text) {
    tooltipText->SetText(text);
    bottomArrow->SetActive(true);
}

void UITooltipView::Show(std::function<void()> callback) {
    // Begin below zero, because CheckHide() might already add the time of this frame. Otherwise, the tap that has
    // opened the tooltip would also hide it if the frame was slow.
    const Platform::Time& time = GetEngine().time;
    touchTime = -std::min(time.unscaledDeltaTime, time.maximumDeltaTime);
    tooltip->SetActive(true);
    if (enterTransition->IsPlaying() || leaveTransition->IsPlaying()) return;
    enterTransition->Play(0.0, std::move(callback));
}

void UITooltipView::Hide() {
    touchTime = 0.0f;
    if (leaveTransition->IsPlaying() || !tooltip->IsActive()) return;
    leaveTransition->Play(0.0, [this] { Destroy(); });
}

void UITooltipView::CheckHide() {
    if (!tooltip->IsActiveInHierarchy() || IsPointerOver(*tooltip)) return;
    // Ignore the first 25 ms, because the touch might be the one that has opened the tooltip.
    touchTime += GetEngine().time.deltaTime;
    if (touchTime > 0.025f) Hide();
}

void UITooltipView::OnFrame() {
    if (!activeUpdate) return;
    for (size_t i = Platform::Stage::Of(GetEngine())->input.Touches().size(); i > 0; --i) CheckHide();
}
