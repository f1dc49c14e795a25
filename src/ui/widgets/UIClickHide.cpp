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
    const bool touched = !Stage::Of(GetEngine())->input.Touches().empty();
    if (touched && !IsPointerOver(Object())) Object().SetActive(false);
}
