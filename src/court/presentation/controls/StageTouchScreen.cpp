#include "court/presentation/controls/StageTouchScreen.h"

#include "stage/ui/Ui.h"

namespace Gameplay {

bool StageTouchScreen::IsInterface(Platform::Vector2 position) const {
    std::vector<Platform::UiHit> hits;
    Platform::Ui::Of(stage.GetEngine()).RayCast(position, hits);
    return !hits.empty();
}

}  // namespace Gameplay
