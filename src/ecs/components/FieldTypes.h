#pragma once

// Includes or declares all types that the fields of components can have. Types that are defined in the client's code
// are only declared here.

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "ecs/components/BullseyeHit.h"
#include "ecs/components/ECSSwipeBuffer.h"
#include "ecs/components/ScoreVariables.h"
#include "ecs/components/StrokeType.h"
#include "ecs/components/Team.h"
#include "ecs/generated/ForwardDeclarations.h"
#include "flight/NewTennisBallTrajectory.h"
#include "platform/math/Rect.h"
#include "platform/math/Vector3.h"
#include "platform/scene/Ref.h"
