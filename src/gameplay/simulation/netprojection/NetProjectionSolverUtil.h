#pragma once

#include <boost/container/static_vector.hpp>

#include "gameplay/simulation/netprojection/Polygon.h"

namespace Gameplay {

class TennisCourtPropertiesAsset;

// Calculates shots that barely clear the net and land after a given time.
namespace NetProjectionSolverUtil {

// Returns `count` points in a line just above the net and its extensions on both sides. The line starts beyond the net
// post at GetNetDeucePoint() and ends beyond the other post, or the other way round if `reverse` is true. `count` must
// be at least 2.
std::vector<Vector3> GetNetSamplePositions(const TennisCourtPropertiesAsset& court, int32_t count, bool reverse);

// Returns the vertical launch speed of a ball that lands after timeToLand seconds. K is the air resistance, and vInf
// the terminal speed.
float Getv0y(float K, float timeToLand, float vInf, Vector3 ballPosition);

// The landing points of balls that fly through netPoint. If the ball is struck below netPoint, there can be two: one
// for a slow ball and one for a fast one.
using Landings = boost::container::static_vector<Vector3, 2>;
Landings GetPosition(float K, float timeToLand, float vInf, float v0y, Vector3 ballPosition, Vector3 netPoint);

}  // namespace NetProjectionSolverUtil

}  // namespace Gameplay
