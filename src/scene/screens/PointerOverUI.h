#pragma once

#include "stage/Stage.h"
#include "stage/ui/Ui.h"

namespace Utils {

// Returns true if an element of a canvas is under the mouse or the first finger.
inline bool IsPointerOverUIObject(Platform::Engine& engine) {
    std::vector<Platform::UiHit> hits;
    Platform::Ui& ui = Platform::Ui::Of(engine);
    ui.RayCast(ui.stage.input.MousePosition(), hits);
    return !hits.empty();
}

}  // namespace Utils
