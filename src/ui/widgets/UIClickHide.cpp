#include "ui/widgets/UIClickHide.h"

#include <algorithm>

#include "stage/Stage.h"
#include "stage/ui/Ui.h"

using namespace Platform;

bool IsPointerOver(const SceneObject& object) {
    Ui& ui = Ui::Of(object.GetEngine());
    std::vector<UiHit> hits;
    ui.RayCast(ui.stage.input.MousePosition(), hits);
    return std::ranges::any_of(hits, [&](const UiHit& hit) {
        const SceneObject* at = hit.object;
        while (at && at != &object) at = at->Parent();
        return at != nullptr;
    });
}

void UIClickHide::OnFrame() {
    // React only to touches that begin in this frame. Otherwise, the tap that has opened the panel would also close it.
    const bool touched = std::ranges::any_of(Stage::Of(GetEngine())->input.Touches(),
                                             [](const Touch& touch) { return touch.phase == TouchPhase::Began; });
    if (touched && !IsPointerOver(Object()) && !(opener && IsPointerOver(*opener))) Object().SetActive(false);
}
