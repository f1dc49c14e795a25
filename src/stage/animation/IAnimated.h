#pragma once

#include <string_view>

namespace Platform {

// An interface for behaviours with properties that animation clips can change.
class IAnimated {
public:
    virtual ~IAnimated() = default;
    // Changes a property. Returns false if the behaviour doesn't have this property.
    virtual bool SetAnimated(std::string_view property, float value) = 0;

protected:
    // Returns the index of the vector or colour component at the end of a property's name, such as 1 for ".y" and ".g".
    // Returns -1 if the name doesn't end with a component.
    static int PartOf(std::string_view property) {
        if (property.size() < 2 || property[property.size() - 2] != '.') return -1;
        const size_t part = std::string_view("xyzwrgba").find(property.back());
        return part == std::string_view::npos ? -1 : static_cast<int>(part % 4);
    }
};

}  // namespace Platform
