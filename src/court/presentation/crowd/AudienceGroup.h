#pragma once

#include <string>
#include <vector>

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"
#include "platform/math/Vector3.h"

namespace Arenas {

// Who may sit in a sector, for filling it.
struct AudienceGroup {
    std::vector<std::string> people;  // templates of objects
    std::vector<std::string> materials;
    Platform::Vector3 rotation;  // degrees
    float scale = 1.0f;

    FIELDS(people, materials, rotation, scale)
};

}  // namespace Arenas
