#pragma once

#include "flight/TrajectoryMath.h"

// What the tests' balls fly through.
inline const Gameplay::TrajectoryMath::WorldConstants Air{1.0f, -9.8f, {0, -22, 0}};
