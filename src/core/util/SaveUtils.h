#pragma once

#include <optional>
#include <string>

#include "platform/data/JsonRecord.h"

// Converts the values of an enumeration to and from their names, so that they can be stored as text. The names are
// those in Platform::Json::EnumNames.
namespace Marrowvale::Core::SaveUtils {

template <class T>
std::string SaveEnum(T value) {
    for (const auto& [name, known] : Platform::Json::EnumNames<T>::Names) {
        if (known == value) return name;
    }
    return std::to_string(static_cast<std::underlying_type_t<T>>(value));
}

// Returns the value with the saved name, or the first value of the enumeration if nothing was saved. Throws a DataError
// if the name is unknown.
template <class T>
T LoadEnum(const std::optional<std::string>& saved) {
    if (!saved) return T{};
    const bool isNumber = saved->find_first_not_of("-0123456789") == std::string::npos && !saved->empty();
    return Platform::Json::ReadAs<T>(isNumber ? Platform::Json::Parse(*saved) : boost::json::value(*saved));
}

}  // namespace Marrowvale::Core::SaveUtils
