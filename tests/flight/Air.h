#pragma once

#include "flight/TrajectoryMath.h"

// Gravity and air resistance for the balls in tests.
inline const Gameplay::TrajectoryMath::WorldConstants Air{1.0f, -9.8f, {0, -22, 0}};
