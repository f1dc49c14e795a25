#include "court/hud/practice/UIPracticeTimeTrialView.h"

#include "platform/math/Mathf.h"

void UIPracticeTimeTrialView::SetupTime(float seconds) {
    time->SetText(std::to_string(Platform::Mathf::CeilToInt(seconds)) + "s");
}
