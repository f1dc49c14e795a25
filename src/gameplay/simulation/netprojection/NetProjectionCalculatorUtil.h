#pragma once

#include "flight/TrajectoryMath.h"
#include "gameplay/simulation/netprojection/Polygon.h"
#include "platform/math/Rect.h"

namespace Gameplay {

class TennisCourtPropertiesAsset;

// Calculates the shadow of the net: the part of the court that a ball with a given flight time can't reach, because the
// net is in its way. Also calculates how much of the circle of possible aim errors is in this shadow.
namespace NetProjectionCalculatorUtil {

using Platform::Rect;

struct NetProjection {
    // The border of the net's shadow, which is the area that the ball can't reach. If `secondRoots` isn't empty, this
    // is instead the border of the area that the ball can reach. All points are relative to the target.
    std::vector<Vector3> outline;
    // The landing points of the fastest balls that still clear the net, in world space. Empty if the speed of such
    // balls has no upper limit.
    std::vector<Vector3> secondRoots;
    Rect inbounds;  // relative to the target
};
NetProjection ProcessTimeToLandRootsAndInbounds(const TrajectoryMath::WorldConstants& constants,
                                                const TennisCourtPropertiesAsset& court, int32_t samples,
                                                Vector3 ballPosition, Vector3 targetPosition, const Rect& inbounds,
                                                float timeToLand);

// Returns the part of the circle of possible aim errors that is inside `inbounds`. The centre of the circle is the
// origin.
std::vector<Ring> GetValidAreadIntersectionPaths(const Rect& inbounds, float errorRadius);
std::vector<Polygon> GetValidAreaPolygons(const std::vector<Ring>& validArea);
// The next two functions return the parts of `validArea` that are inside `outline`, or outside it.
std::vector<Polygon> GetNetProjectionIntersectedPolygons(const std::vector<Vector3>& outline,
                                                         const std::vector<Ring>& validArea);
std::vector<Polygon> GetNetProjectionDifferencePolygons(const std::vector<Vector3>& outline,
                                                        const std::vector<Ring>& validArea);

float CalculateArea(const std::vector<Polygon>& polygons);
// Creates a mesh from the polygons. The texture is stretched over `bounds`.
FlatMesh GenerateMeshFromPolygons(const std::vector<Polygon>& polygons, const Rect& bounds);

}  // namespace NetProjectionCalculatorUtil

}  // namespace Gameplay
