#pragma once

#include <optional>
#include <string>

#include "platform/data/JsonRecord.h"

// Values of an enumeration as documents keep them: by their names, which JsonRecord knows.
namespace Marrowvale::Core::SaveUtils {

template <class T>
std::string SaveEnum(T value) {
    for (const auto& [name, known] : Platform::Json::EnumNames<T>::Names) {
        if (known == value) return name;
    }
    return std::to_string(static_cast<std::underlying_type_t<T>>(value));
}

// The first value where there is none. Throws a DataError for a name that the enumeration does not have.
template <class T>
T LoadEnum(const std::optional<std::string>& saved) {
    if (!saved) return T{};
    const bool isNumber = saved->find_first_not_of("-0123456789") == std::string::npos && !saved->empty();
    return Platform::Json::ReadAs<T>(isNumber ? Platform::Json::Parse(*saved) : boost::json::value(*saved));
}

}  // namespace Marrowvale::Core::SaveUtils
