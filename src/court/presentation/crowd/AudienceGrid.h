#pragma once

#include "platform/scene/SceneObject.h"

namespace Arenas {

// Rows of seats, each behind and above the one before. For making arenas.
class AudienceGrid final : public Platform::Behaviour {
public:
    using SceneObject = Platform::SceneObject;

    // Makes the seats anew, row by row, below this object.
    void CreateGrid();
    void ClearGrid();
    const std::vector<Platform::Ref<SceneObject>>& Grid() const { return gridElements; }

    Platform::Vector3 RotationOffset, PositionOffset;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("rotationOffset", self.RotationOffset);
        visit("positionOffset", self.PositionOffset);
        visit("rowCount", self.rowCount);
        visit("rowHeight", self.rowHeight);
        visit("rowDepth", self.rowDepth);
        visit("meshesPerRow", self.meshesPerRow);
        visit("meshWidth", self.meshWidth);
        visit("alignmentFactor", self.alignmentFactor);
    }

private:
    std::vector<Platform::Ref<SceneObject>> gridElements;
    int rowCount = 1;
    float rowHeight = 1.0f, rowDepth = 1.0f;
    int meshesPerRow = 20;
    float meshWidth = 1.0f;
    float alignmentFactor = 0.2f;  // how far a seat may be moved along its row, in seats
};

}  // namespace Arenas
