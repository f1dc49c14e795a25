#pragma once

#include <string_view>

namespace Platform {

// A behaviour with values that clips can change.
class IAnimated {
public:
    virtual ~IAnimated() = default;
    // False for a property that it does not have.
    virtual bool SetAnimated(std::string_view property, float value) = 0;

protected:
    // The part of a vector or a colour that ".x" to ".w" or ".r" to ".a" at a property's end means; -1
    // without one.
    static int PartOf(std::string_view property) {
        if (property.size() < 2 || property[property.size() - 2] != '.') return -1;
        const size_t part = std::string_view("xyzwrgba").find(property.back());
        return part == std::string_view::npos ? -1 : static_cast<int>(part % 4);
    }
};

}  // namespace Platform
