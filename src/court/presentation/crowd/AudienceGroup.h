#pragma once

#include <string>
#include <vector>

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"
#include "platform/math/Vector3.h"

namespace Arenas {

// Describes the spectators who fill one sector of the stands.
struct AudienceGroup {
    std::vector<std::string> people;  // names of object templates
    std::vector<std::string> materials;
    Platform::Vector3 rotation;  // in degrees
    float scale = 1.0f;

    FIELDS(people, materials, rotation, scale)
};

}  // namespace Arenas
