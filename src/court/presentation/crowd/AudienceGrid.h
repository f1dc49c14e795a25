#pragma once

#include "platform/scene/SceneObject.h"

namespace Arenas {

// Creates rows of seats, each row behind and above the previous one. Used to build arenas.
class AudienceGrid final : public Platform::Behaviour {
public:
    using SceneObject = Platform::SceneObject;

    // Replaces all seats with new ones, row by row, as children of this object.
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
    // The largest random shift of a seat along its row, as a fraction of the seat's width.
    float alignmentFactor = 0.2f;
};

}  // namespace Arenas
