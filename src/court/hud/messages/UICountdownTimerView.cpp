#include "court/hud/messages/UICountdownTimerView.h"

#include "platform/loop/Engine.h"

namespace {

constexpr float Seconds = 4.0f;  // from the start of "3" to the end of "0"

}  // namespace

void UICountdownTimerView::SetVisible(bool value) {
    if (value == Visible()) return;
    clock->SetActive(value);
    left = Seconds;
}

void UICountdownTimerView::OnFrame() {
    if (!Visible()) return;
    left = std::max(left - GetEngine().time.deltaTime, 0.0f);
    ring->SetFillAmount(left / Seconds);
}
