#pragma once

#include <string>
#include <typeinfo>

namespace Platform {

// As it is written in the code: "std::runtime_error".
std::string TypeName(const std::type_info& type);

}  // namespace Platform
