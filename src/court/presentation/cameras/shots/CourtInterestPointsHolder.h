/*
 * Gives cameras scene objects to target in place of bare corner coordinates. Create() builds the
 * holder and its corners together, and UpdatePositions() moves them later.
 */
#pragma once

#include <array>

#include "gameplay/simulation/court/TennisCourtInterestPointsManager.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// The corners of the court that a camera must keep in view, as scene objects.
class CourtInterestPointsHolder final : public Platform::Behaviour {
public:
    static CourtInterestPointsHolder& Create(const std::string& name, Platform::SceneObject& parent,
                                             const CourtInterestPointsInfo& points);

    void UpdatePositions(const CourtInterestPointsInfo& points);

    Platform::SceneObject& LeftBottom() const { return *leftBottom; }
    Platform::SceneObject& RightBottom() const { return *rightBottom; }
    Platform::SceneObject& RightTop() const { return *rightTop; }
    Platform::SceneObject& LeftTop() const { return *leftTop; }
    // The order runs around the court from the left bottom corner. It differs from the Index enums
    // of the target groups, so don't use those as indices here.
    std::array<Platform::SceneObject*, 4> GetTransforms() const { return {leftBottom, rightBottom, rightTop, leftTop}; }

private:
    void CreateInterestPoints(const CourtInterestPointsInfo& points);

    // These point to children of this behaviour's object and are null until CreateInterestPoints()
    // has run.
    Platform::SceneObject *leftBottom = nullptr, *rightBottom = nullptr, *rightTop = nullptr, *leftTop = nullptr;
};

}  // namespace Gameplay
