/*
 * Converts values to and from network messages, choosing the format at compile time from the type.
 * WriteField and ReadField handle single values and pass any other type to WriteFields and
 * ReadFields, which visit its fields through Describe and so handle nested types by recursion. The
 * message contains no names or types of fields, so sender and receiver must agree on the order of
 * the fields, and each branch for writing needs its counterpart for reading.
 */
#pragma once

#include <concepts>
#include <string>
#include <type_traits>
#include <vector>

#include "platform/math/Rect.h"
#include "platform/wire/NetworkReader.h"
#include "platform/wire/NetworkWriter.h"

namespace Gameplay {

// A type that can be sent in messages. Its fields are sent in the order in which Describe lists them.
template <class T>
concept Described = requires(T& value) { T::Describe(value, [](const char*, auto&) {}); };

// Declared early, because WriteField and WriteFields call each other, as do ReadField and
// ReadFields.
template <class T>
void WriteFields(Platform::NetworkWriter& writer, const T& value);
template <class T>
void ReadFields(Platform::NetworkReader& reader, T& value);

template <class T>
void WriteField(Platform::NetworkWriter& writer, const T& value) {
    if constexpr (std::is_same_v<T, bool>) {
        writer.WriteBool(value);
    } else if constexpr (std::is_same_v<T, int32_t> || std::is_enum_v<T>) {
        writer.WriteInt32(static_cast<int32_t>(value));
    } else if constexpr (std::is_same_v<T, float>) {
        writer.WriteFloat(value);
    } else if constexpr (std::is_same_v<T, Platform::Vector3>) {
        writer.WriteVector3(value);
    } else if constexpr (std::is_same_v<T, Platform::Rect>) {
        // The receiver reads the edges in this same order.
        for (const float edge : {value.x, value.y, value.width, value.height}) writer.WriteFloat(edge);
    } else if constexpr (std::is_same_v<T, std::string>) {
        // Send an empty string as null. The receiver reads null as an empty string.
        if (value.empty()) {
            writer.WriteText(std::nullopt);
        } else {
            writer.WriteText(std::string_view(value));
        }
    } else if constexpr (std::is_same_v<T, std::vector<int32_t>>) {
        writer.WriteCount(value.size());
        for (const int32_t element : value) writer.WriteInt32(element);
    } else {
        // Types without a branch above, such as a vector of floats, end up here and need a
        // Describe function.
        WriteFields(writer, value);
    }
}

template <class T>
void ReadField(Platform::NetworkReader& reader, T& value) {
    if constexpr (std::is_same_v<T, bool>) {
        value = reader.ReadBool();
    } else if constexpr (std::is_same_v<T, int32_t> || std::is_enum_v<T>) {
        value = static_cast<T>(reader.ReadInt32());
    } else if constexpr (std::is_same_v<T, float>) {
        value = reader.ReadFloat();
    } else if constexpr (std::is_same_v<T, Platform::Vector3>) {
        value = reader.ReadVector3();
    } else if constexpr (std::is_same_v<T, Platform::Rect>) {
        for (float* edge : {&value.x, &value.y, &value.width, &value.height}) *edge = reader.ReadFloat();
    } else if constexpr (std::is_same_v<T, std::string>) {
        value = reader.ReadText().value_or("");
    } else if constexpr (std::is_same_v<T, std::vector<int32_t>>) {
        // Without a valid count, the vector becomes empty. Elements from before the call are
        // overwritten or dropped.
        value.resize(reader.ReadCount(sizeof(int32_t)).value_or(0));
        for (int32_t& element : value) element = reader.ReadInt32();
    } else {
        ReadFields(reader, value);
    }
}

template <class T>
void WriteFields(Platform::NetworkWriter& writer, const T& value) {
    static_assert(Described<const T>, "the type needs a description of its fields");
    // The callback ignores the names, which serve other users of Describe, such as logs.
    T::Describe(value, [&](const char*, const auto& field) { WriteField(writer, field); });
}

template <class T>
void ReadFields(Platform::NetworkReader& reader, T& value) {
    T::Describe(value, [&](const char*, auto& field) { ReadField(reader, field); });
}

}  // namespace Gameplay
