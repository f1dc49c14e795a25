#pragma once

#include <string>

#include "ecs/components/ScoreVariables.h"
#include "ecs/components/StrokeType.h"
#include "ecs/components/Team.h"
#include "flight/TrajectoryMath.h"
#include "platform/math/Rect.h"

// Functions that format the values of fields, for reports about differences between two states.
namespace Gameplay {

std::string FieldText(bool value);
std::string FieldText(int32_t value);
std::string FieldText(float value);
std::string FieldText(Platform::Vector3 value);
std::string FieldText(const Platform::Rect& value);
std::string FieldText(Team value);
// Lists the names of the bits that are set.
std::string FieldText(StrokeType value);
std::string FieldText(const TrajectoryMath::WorldConstants& value);
std::string FieldText(const BallScoreCalculatorUtil::ScoreVariables& value);
inline std::string FieldText(const std::string& value) { return value; }

// Uses just enough digits to identify the value exactly.
std::string ExactText(float value);
std::string HexText(int32_t value);

}  // namespace Gameplay
