#include "screens/hub/home/UIOfferButtonScrollerWindow.h"

#include <cmath>

#include "platform/loop/Engine.h"

namespace Marrowvale {

using Platform::SceneObject;

SceneObject* UIOfferButtonScrollerWindow::ItemAt(int32_t index) const {
    const auto& items = windowContent->Children();
    return index >= 0 && index < static_cast<int32_t>(items.size()) ? items[static_cast<size_t>(index)].get() : nullptr;
}

float UIOfferButtonScrollerWindow::HiddenPosition() const {
    return windowCloseToRight ? buttonTransform->Size().x : -buttonTransform->Size().x;
}

void UIOfferButtonScrollerWindow::ShowItem() {
    slide = Slide::None;
    isFirstRun = false;
    const auto& items = windowContent->Children();
    for (const auto& item : items) item->SetActive(item.get() == ItemAt(Index));
    SetPosition(0.0f);
}

void UIOfferButtonScrollerWindow::ChangeNextItem() { Index = ItemAt(Index + 1) ? Index + 1 : 0; }

void UIOfferButtonScrollerWindow::OnFrame() {
    const size_t count = windowContent->Children().size();
    if (count == 0) {
        SetPosition(HiddenPosition());
        return SetEnabled(false);  // HomeOffers enables it again when there are offers
    }
    if (!ItemAt(Index)) Index = 0;
    if (count == 1) return ShowItem();
    if (isFirstRun) ShowItem();
    if (slide != Slide::None) return Move();
    timer += GetEngine().time.deltaTime;
    if (timer <= static_cast<float>(shufflingFrequency)) return;
    timer -= static_cast<float>(shufflingFrequency);
    slide = Slide::Out;
    shown = ItemAt(Index);
}

// Slides the offer out or in. The movement slows down towards its end, but is always at least one unit per frame.
void UIOfferButtonScrollerWindow::Move() {
    const float hidden = HiddenPosition(), edge = windowCloseToRight ? 1.0f : -1.0f;
    const float x = buttonTransform->AnchoredPosition().x;
    const float farPoint = slide == Slide::Out ? -hidden : 0.0f;
    const float step =
        GetEngine().time.deltaTime * static_cast<float>(animationSpeed) * std::abs(x + (farPoint - x) * 0.5f) + 1.0f;
    if (slide == Slide::In) {
        if ((x - edge * step) * edge > 0.0f && ItemAt(Index)) return SetPosition(x - edge * step);
        return ShowItem();
    }
    if ((x + edge * step) * edge < hidden * edge && shown) return SetPosition(x + edge * step);
    SetPosition(hidden);
    if (shown) shown->SetActive(false);
    ChangeNextItem();
    ItemAt(Index)->SetActive(true);
    slide = Slide::In;
}

}  // namespace Marrowvale
