#include "stage/rendering/ShaderValues.h"

#include <algorithm>

namespace Platform {

void ShaderValues::Set(ShaderProperty property, ShaderValue value) {
    const auto known = std::ranges::find(entries, property, &Entry::property);
    if (known != entries.end()) {
        known->value = std::move(value);
    } else {
        entries.push_back({property, std::move(value)});
    }
}

void ShaderValues::Remove(ShaderProperty property) {
    std::erase_if(entries, [&](const Entry& entry) { return entry.property == property; });
}

}  // namespace Platform
