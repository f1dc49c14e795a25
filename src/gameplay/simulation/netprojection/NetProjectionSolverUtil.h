#pragma once

#include <boost/container/static_vector.hpp>

#include "gameplay/simulation/netprojection/Polygon.h"

namespace Gameplay {

class TennisCourtPropertiesAsset;

// Shots that only just clear the net, for a given time until they land.
namespace NetProjectionSolverUtil {

// Points just above the net and its lengthening on both sides: at least two, from the deuce post's side to
// the other.
std::vector<Vector3> GetNetSamplePositions(const TennisCourtPropertiesAsset& court, int32_t count, bool reverse);

// How fast a ball must rise to land after that time. K is the drag, vInf the speed at which balls fall in the
// end.
float Getv0y(float K, float timeToLand, float vInf, Vector3 ballPosition);

// Where the balls land that go through the point. One that is struck below it can be too slow or too fast.
using Landings = boost::container::static_vector<Vector3, 2>;
Landings GetPosition(float K, float timeToLand, float vInf, float v0y, Vector3 ballPosition, Vector3 netPoint);

}  // namespace NetProjectionSolverUtil

}  // namespace Gameplay
