#pragma once

#include <string>
#include <typeinfo>

namespace Platform {

// Returns the name of a type as written in source code, such as "std::runtime_error".
std::string TypeName(const std::type_info& type);

}  // namespace Platform
