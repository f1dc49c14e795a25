#include "gameplay/simulation/court/TennisCourtPropertiesAsset.h"

#include <cmath>

#include "flight/TrajectoryMath.h"

namespace Gameplay {

float TennisCourtPropertiesAsset::GetNetHeight(Vector3 strokeDirection, Vector3 ballPosition) const {
    return GetNetHeight(TrajectoryMath::GetXAxisIntersectionX(strokeDirection, ballPosition), 0.0f);
}

float TennisCourtPropertiesAsset::GetNetHeight(float xPosition, float outOfBoundsHeight) const {
    const float postX = net.deucePost.x;
    const bool betweenPosts = xPosition >= -postX && xPosition <= postX;
    if (!betweenPosts) return outOfBoundsHeight;
    return net.center.y + std::abs(xPosition) * (net.deucePost.y - net.center.y) / (postX - net.center.x);
}

float TennisCourtPropertiesAsset::GetExpandedNetHeight(float xPosition) const {
    return GetNetHeight(xPosition, net.deucePost.y);
}

Rect TennisCourtPropertiesAsset::GetPhysicsNetBounds() const {
    return {net.adPost.x, 0.0f, net.deucePost.x - net.adPost.x, net.deucePost.y};
}

Rect TennisCourtPropertiesAsset::GetVisibleNetBounds() const {
    return {net.visibleMeshAd.x, 0.0f, net.visibleMeshDeuce.x - net.visibleMeshAd.x, net.visibleMeshDeuce.y};
}

}  // namespace Gameplay
