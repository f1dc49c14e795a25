/*
 * Converts message fields to bytes and back, with the format chosen at compile time from the type
 * of each value. WriteValue and ReadValue call themselves for array elements, map entries and the
 * fields of structs, until they reach a type that the writer or reader handles directly. Both
 * functions test the types in the same order, and a change to a branch in one needs the same
 * change in the other, because the data contains no type information.
 */
#pragma once

#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "core/util/OrderedMap.h"
#include "ecs/components/WireFields.h"

// Serializes the fields of a message in the order in which its FIELDS macro lists them. Types with a different format
// have their own Serialize and Deserialize functions.

namespace Net {

template <class T>
struct ElementOf;
template <class T>
struct ElementOf<std::vector<T>> {
    using Type = T;
};

template <class T>
concept IsArray = requires { typename ElementOf<T>::Type; };
template <class T>
concept IsMap = requires { typename T::mapped_type; };
// Tests only for Serialize, but ReadValue relies on it too. A type that has Serialize therefore
// also needs Deserialize.
template <class T>
concept HasOwnForm = requires(const T& value, Platform::NetworkWriter& writer) { value.Serialize(writer); };

// Returns the minimum size of a serialized value in bytes. Readers use it to reject element counts that don't fit into
// the remaining data, before they allocate any memory.
template <class T>
constexpr size_t SmallestSize() {
    if constexpr (std::is_enum_v<T>) {
        return sizeof(int32_t);
    } else if constexpr (std::is_arithmetic_v<T>) {
        return sizeof(T);
    } else if constexpr (std::is_same_v<T, std::string>) {
        return sizeof(uint16_t);
    } else if constexpr (IsArray<T>) {
        return sizeof(int32_t);
    } else {
        // Covers maps, structs and optional strings. A minimum that is too low only makes the
        // check less strict, but one that is too high would reject valid data.
        return 1;
    }
}

template <class T>
void WriteValue(Platform::NetworkWriter& writer, const T& value) {
    // Comes first, so that a type's own format takes precedence over the general ones below.
    if constexpr (HasOwnForm<T>) {
        value.Serialize(writer);
    } else if constexpr (std::is_same_v<T, int16_t>) {
        writer.WriteInt16(value);
    } else if constexpr (std::is_same_v<T, int64_t>) {
        writer.WriteInt64(value);
    } else if constexpr (std::is_same_v<T, std::string>) {
        writer.WriteText(std::string_view(value));
    } else if constexpr (std::is_same_v<T, std::optional<std::string>>) {
        writer.WriteText(value);
    } else if constexpr (std::is_same_v<T, std::vector<uint8_t>>) {
        // Must come before the IsArray branch, which also matches byte vectors and would write
        // them element by element. InputMessage::Inputs uses both: the outer vector is an array,
        // and each inner one is a block of bytes.
        writer.WriteBytes(value);
    } else if constexpr (IsArray<T>) {
        writer.WriteCount(value.size());
        for (const auto& element : value) WriteValue(writer, element);
    } else if constexpr (IsMap<T>) {
        writer.WriteCount(value.size());
        for (const auto& [key, mapped] : value) {
            WriteValue(writer, key);
            WriteValue(writer, mapped);
        }
    } else if constexpr (Gameplay::Described<const T>) {
        T::Describe(value, [&](const char*, const auto& field) { WriteValue(writer, field); });
    } else {
        // Handles the remaining types, such as int32_t and bool.
        Gameplay::WriteField(writer, value);
    }
}

// Reads a value into `value`. Reuses the memory that `value` has already allocated.
template <class T>
void ReadValue(Platform::NetworkReader& reader, T& value) {
    if constexpr (HasOwnForm<T>) {
        value.Deserialize(reader);
    } else if constexpr (std::is_same_v<T, int16_t>) {
        value = reader.ReadInt16();
    } else if constexpr (std::is_same_v<T, int64_t>) {
        value = reader.ReadInt64();
    } else if constexpr (std::is_same_v<T, std::string>) {
        // A null text becomes an empty string here. Only the optional branch below keeps the
        // difference.
        value = reader.ReadText().value_or("");
    } else if constexpr (std::is_same_v<T, std::optional<std::string>>) {
        value = reader.ReadText();
    } else if constexpr (std::is_same_v<T, std::vector<uint8_t>>) {
        const auto bytes = reader.ReadBytes().value_or(std::span<const uint8_t>());
        value.assign(bytes.begin(), bytes.end());
    } else if constexpr (IsArray<T>) {
        // A missing count gives an empty array, whereas a map throws. Elements that already exist
        // survive the resize, so ReadValue must overwrite them completely.
        value.resize(reader.ReadCount(SmallestSize<typename ElementOf<T>::Type>()).value_or(0));
        for (auto& element : value) ReadValue(reader, element);
    } else if constexpr (IsMap<T>) {
        // An entry with an int16_t key and a string value, as in PrepareMatchMessage::PackIds,
        // needs at least 2 + 2 = 4 bytes. With 10 bytes left, a count of 3 is too high, because it
        // would need 12.
        const auto count =
            reader.ReadCount(SmallestSize<typename T::key_type>() + SmallestSize<typename T::mapped_type>());
        if (!count) throw Platform::WireError("A map has a negative count");
        value.clear();
        for (size_t i = 0; i < *count; ++i) {
            typename T::key_type key;
            ReadValue(reader, key);
            // If a key occurs twice, the later value replaces the earlier one.
            ReadValue(reader, value[key]);
        }
    } else if constexpr (Gameplay::Described<T>) {
        T::Describe(value, [&](const char*, auto& field) { ReadValue(reader, field); });
    } else {
        Gameplay::ReadField(reader, value);
    }
}

}  // namespace Net
