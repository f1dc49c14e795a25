#include "ui/widgets/PaginatorController.h"

#include "platform/loop/Engine.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/templates/ViewTemplate.h"

using namespace Platform;

namespace Metagame {

void PaginatorController::SetTotalAmount(int total, int chosen) {
    if (!markers.empty()) return;
    for (int i = 0; i < total; ++i) markers.push_back(&marker->Create<Graphic>(Object()));
    UpdateCurrentActive(0);
    UpdateCurrentActive(chosen);
}

void PaginatorController::UpdateCurrentActive(int index) {
    const int count = static_cast<int>(markers.size());
    if (index < 0 || index >= count) return;
    bigLeftIndex = std::clamp(bigLeftIndex, index - maxShownBig + 1, index);
    for (int i = 0; i < count; ++i) {
        Graphic& dot = *markers[static_cast<size_t>(i)];
        // The dot's distance from the group of large dots. 0 if the dot belongs to that group.
        const int distance = std::max({bigLeftIndex - i, i - (bigLeftIndex + maxShownBig - 1), 0});
        constexpr float Sizes[] = {1.0f, 0.5f, 0.2f};
        dot.Object().SetActive(distance < 3);
        if (distance < 3) dot.Object().transform.localScale = Vector3::One * (i == index ? 1.2f : Sizes[distance]);
        dot.SetColor(i == index ? selectedColor : unactiveColor);
    }
}

void PaginatorController::Fade(float alpha) {
    Ref<CanvasGroup> group = Object().Get<CanvasGroup>();
    if (!group) group = &Object().Add<CanvasGroup>();
    GetEngine()
        .tweens.To([group] { return group->alpha; }, alpha, 0.3f, [group](float value) { group->alpha = value; })
        .SetObject(*group);
}

}  // namespace Metagame
