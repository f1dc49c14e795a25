#pragma once

#include "core/util/Ascii.h"
#include "core/util/SimpleJson.h"

namespace Utils {

// Reads a record from JSON. The names of its fields are case-insensitive. If a field is absent or null, the record
// keeps its value.
template <class T>
void ReadAnyCase(const boost::json::value& json, T& target) {
    if constexpr (Detail::IsRecord<T>) {
        const auto& members = Convert<boost::json::object>(json);
        T::Describe(target, [&](const char* name, auto& field) {
            const std::string known = ToLowerAscii(name);
            for (const auto& member : members) {
                if (!member.value().is_null() && ToLowerAscii(member.key()) == known)
                    ReadAnyCase(member.value(), field);
            }
        });
    } else if constexpr (requires { target.emplace_back(); } && !std::is_same_v<T, std::string>) {
        for (const auto& element : Convert<boost::json::array>(json)) ReadAnyCase(element, target.emplace_back());
    } else {
        target = Convert<T>(json);
    }
}

template <class T>
T ReadAnyCaseAs(const boost::json::value& json) {
    T record{};
    ReadAnyCase(json, record);
    return record;
}

}  // namespace Utils
