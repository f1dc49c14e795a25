#pragma once

#include "stage/Stage.h"
#include "stage/ui/Ui.h"

namespace Utils {

// Returns true if the mouse or the first finger is over an element of a canvas.
inline bool IsPointerOverUIObject(Platform::Engine& engine) {
    std::vector<Platform::UiHit> hits;
    Platform::Ui& ui = Platform::Ui::Of(engine);
    ui.RayCast(ui.stage.input.MousePosition(), hits);
    return !hits.empty();
}

}  // namespace Utils
