#pragma once

#include <string>
#include <vector>

#include "platform/data/JsonRecord.h"
#include "platform/math/Vector3.h"

namespace Arenas {

// Who may sit in a sector, for filling it.
struct AudienceGroup {
    std::vector<std::string> people;  // templates of objects
    std::vector<std::string> materials;
    Platform::Vector3 rotation;  // degrees
    float scale = 1.0f;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("people", self.people);
        visit("materials", self.materials);
        visit("rotation", self.rotation);
        visit("scale", self.scale);
    }
};

}  // namespace Arenas
