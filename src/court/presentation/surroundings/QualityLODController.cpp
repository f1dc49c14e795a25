/*
 * Activates the object for the current quality level, now and after each change.
 */
#include "court/presentation/surroundings/QualityLODController.h"

#include "scene/quality/QualityUtil.h"

namespace Gameplay {

void QualityLODController::OnEnabled() {
    changed = Utils::QualityUtil::QualityChanged(GetEngine()).Add([this] { UpdateQuality(); });
    UpdateQuality();
}

void QualityLODController::UpdateQuality() {
    // Hiding all three first lets two fields share one object, which would otherwise be hidden
    // again after being shown.
    for (const auto& object : {low, mid, high}) {
        if (object) object->SetActive(false);
    }
    const int level = Utils::QualityUtil::Level(GetEngine());
    // Every level other than 0 and 1 selects high.
    const auto& shown = level == 0 ? low : level == 1 ? mid : high;
    if (shown) shown->SetActive(true);
}

}  // namespace Gameplay
