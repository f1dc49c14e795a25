#pragma once

#include <string>
#include <string_view>

namespace Platform {

// The name of a shader value, stored as a number for fast comparisons. The constructor has to look up the name, so
// create each ShaderProperty only once and keep it.
class ShaderProperty {
public:
    ShaderProperty(std::string_view name);
    ShaderProperty(const char* name) : ShaderProperty(std::string_view(name)) {}

    const std::string& Name() const;
    int Id() const { return id; }

    friend bool operator==(ShaderProperty, ShaderProperty) = default;

private:
    int id;
};

}  // namespace Platform
