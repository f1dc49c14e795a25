#include "stage/ui/widgets/Selectable.h"

#include "platform/scene/WhileAlive.h"
#include "stage/ui/drawing/CanvasGroup.h"

namespace Platform {

bool Selectable::IsInteractable() const {
    if (!interactable || occupations > 0 || !IsRunning()) return false;
    for (const RectTransform* at = &GetRect(); at; at = at->Parent()) {
        const CanvasGroup* group = at->GetGroup();
        if (group && !group->interactable) return false;
        if (group && group->ignoresParents) break;
    }
    return true;
}

void Selectable::SetInteractable(bool value) {
    interactable = value;
    ShowState();
}

std::shared_ptr<const void> Selectable::DisableWhileHeld() {
    ++occupations;
    ShowState();
    return {this, WhileAlive(this, [this](const void*) {
                --occupations;
                ShowState();
            })};
}

void Selectable::ShowState() {
    const bool isOff = !interactable || occupations > 0;
    GetRect().tint = isOff ? disabledTint : pressed ? pressedTint : Color::White;
}

void Selectable::OnPointerDown(PointerEvent&) {
    pressed = IsInteractable();
    ShowState();
}

void Selectable::OnPointerUp(PointerEvent&) {
    pressed = false;
    ShowState();
}

void Selectable::OnDisabled() {
    pressed = false;
    ShowState();
    UiBehaviour::OnDisabled();
}

}  // namespace Platform
