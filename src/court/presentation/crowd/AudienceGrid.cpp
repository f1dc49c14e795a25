#include "court/presentation/crowd/AudienceGrid.h"

#include <random>

#include "court/presentation/crowd/AudienceSeat.h"
#include "platform/loop/Engine.h"

namespace Arenas {

void AudienceGrid::ClearGrid() {
    while (!Object().Children().empty()) Object().Children().back()->DestroyNow();
    gridElements.clear();
}

void AudienceGrid::CreateGrid() {
    ClearGrid();
    std::uniform_real_distribution<float> jitter(-alignmentFactor, alignmentFactor);
    for (int row = 0; row < rowCount; ++row) {
        for (int column = 0; column < meshesPerRow; ++column) {
            const float along =
                static_cast<float>(column) + jitter(GetEngine().random) - 0.5f * static_cast<float>(meshesPerRow);
            SceneObject& seat =
                Object().CreateChild("AudienceGridPosition" + std::to_string(row) + "," + std::to_string(column));
            seat.transform.localPosition = {-rowDepth * static_cast<float>(row), rowHeight * static_cast<float>(row),
                                            meshWidth * along};
            seat.Add<AudienceSeat>();
            gridElements.push_back(&seat);
        }
    }
}

}  // namespace Arenas
