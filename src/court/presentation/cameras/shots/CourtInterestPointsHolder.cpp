/*
 * Creates one child object for each court corner and moves these children when the court's points
 * change. Cameras can therefore keep following the same objects.
 */
#include "court/presentation/cameras/shots/CourtInterestPointsHolder.h"

namespace Gameplay {

CourtInterestPointsHolder& CourtInterestPointsHolder::Create(const std::string& name, Platform::SceneObject& parent,
                                                             const CourtInterestPointsInfo& points) {
    auto& holder = parent.CreateChild(name).Add<CourtInterestPointsHolder>();
    // Adding the behaviour alone leaves the corner pointers null, so they are filled before the
    // caller gets the holder.
    holder.CreateInterestPoints(points);
    return holder;
}

void CourtInterestPointsHolder::CreateInterestPoints(const CourtInterestPointsInfo& points) {
    leftBottom = &Object().CreateChild("LeftBottom");
    rightBottom = &Object().CreateChild("RightBottom");
    rightTop = &Object().CreateChild("RightTop");
    leftTop = &Object().CreateChild("LeftTop");
    UpdatePositions(points);
}

// Needs the children to exist already. Pointers that were handed out earlier stay usable, because
// only positions change.
void CourtInterestPointsHolder::UpdatePositions(const CourtInterestPointsInfo& points) {
    leftBottom->transform.SetPosition(points.LeftBottom);
    rightBottom->transform.SetPosition(points.RightBottom);
    rightTop->transform.SetPosition(points.RightTop);
    leftTop->transform.SetPosition(points.LeftTop);
}

}  // namespace Gameplay
