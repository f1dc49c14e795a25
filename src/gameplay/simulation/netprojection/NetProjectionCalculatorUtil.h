#pragma once

#include "flight/TrajectoryMath.h"
#include "gameplay/simulation/netprojection/Polygon.h"
#include "platform/math/Rect.h"

namespace Gameplay {

class TennisCourtPropertiesAsset;

// The shadow of the net: where no ball can land that takes so long to fly, and how much of the error around
// an aim lies there.
namespace NetProjectionCalculatorUtil {

using Platform::Rect;

struct NetProjection {
    // Around the aim. It is the shadow, or all but the shadow when there are second roots.
    std::vector<Vector3> outline;
    // On the court: where the fastest balls land that still clear the net.
    std::vector<Vector3> secondRoots;
    Rect inbounds;  // around the aim
};
NetProjection ProcessTimeToLandRootsAndInbounds(const TrajectoryMath::WorldConstants& constants,
                                                const TennisCourtPropertiesAsset& court, int32_t samples,
                                                Vector3 ballPosition, Vector3 targetPosition, const Rect& inbounds,
                                                float timeToLand);

// The part of the error circle that is in.
std::vector<Ring> GetValidAreadIntersectionPaths(const Rect& inbounds, float errorRadius);
std::vector<Polygon> GetValidAreaPolygons(const std::vector<Ring>& validArea);
// What of it lies in the outline, and what does not.
std::vector<Polygon> GetNetProjectionIntersectedPolygons(const std::vector<Vector3>& outline,
                                                         const std::vector<Ring>& validArea);
std::vector<Polygon> GetNetProjectionDifferencePolygons(const std::vector<Vector3>& outline,
                                                        const std::vector<Ring>& validArea);

float CalculateArea(const std::vector<Polygon>& polygons);
// The texture covers the bounds.
FlatMesh GenerateMeshFromPolygons(const std::vector<Polygon>& polygons, const Rect& bounds);

}  // namespace NetProjectionCalculatorUtil

}  // namespace Gameplay
