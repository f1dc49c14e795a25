#pragma once

#include <string_view>

namespace Platform {

// A behaviour with properties that animation clips can change.
class IAnimated {
public:
    virtual ~IAnimated() = default;
    // Returns false if the behaviour doesn't have this property.
    virtual bool SetAnimated(std::string_view property, float value) = 0;

protected:
    // Returns the index of the component that a property's suffix names, for example 1 for ".y" and ".g". Returns -1 if
    // the property has no such suffix.
    static int PartOf(std::string_view property) {
        if (property.size() < 2 || property[property.size() - 2] != '.') return -1;
        const size_t part = std::string_view("xyzwrgba").find(property.back());
        return part == std::string_view::npos ? -1 : static_cast<int>(part % 4);
    }
};

}  // namespace Platform
