#pragma once

#include <string>
#include <vector>

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"
#include "platform/math/Vector3.h"

namespace Arenas {

// The kinds of spectators with which a sector of the stands is filled.
struct AudienceGroup {
    std::vector<std::string> people;  // names of object templates
    std::vector<std::string> materials;
    Platform::Vector3 rotation;  // degrees
    float scale = 1.0f;

    FIELDS(people, materials, rotation, scale)
};

}  // namespace Arenas
