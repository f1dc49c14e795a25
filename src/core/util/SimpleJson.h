#pragma once

#include <boost/json.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "core/time/DateTime.h"
#include "core/util/OrderedMap.h"
#include "platform/data/DataError.h"

// Reads typed values from the back-end's messages and from configurations. Converts between numbers, texts, flags and
// dates where that makes sense. Throws a DataError if a value can't be converted or is out of range.
//
//   const int level = Get<int32_t>(json, "level");
//   const bool isNew = GetWithDefault(json, "new", false);
//
// Lists, maps and records can be read as a whole. If the JSON doesn't contain a record's field, the record keeps the
// field's default. Only GetRecord requires all fields. The keys of a map are texts, or values of an enumeration that
// has a function KeyFromName(name, key).
namespace Utils {

// Runs a function that reads a part of a document. If the function throws a DataError, the part's key or list index is
// added to the error message.
template <class Part, class Work>
decltype(auto) Within(const Part& part, Work&& work) {
    try {
        return work();
    } catch (const Platform::DataError& error) {
        std::string place;
        if constexpr (std::is_integral_v<Part>) {
            place = "[" + std::to_string(part) + "]";
        } else {
            place = part;
        }
        throw Platform::DataError(place + ": " + error.what());
    }
}

// While an instance exists, reading a record with unknown fields fails on this thread. Use it for files that people
// edit, where an unknown field is probably a typo.
class OnlyKnownFields {
public:
    OnlyKnownFields() : before(std::exchange(isDemanded, true)) {}
    OnlyKnownFields(const OnlyKnownFields&) = delete;
    ~OnlyKnownFields() { isDemanded = before; }
    static bool IsDemanded() { return isDemanded; }

private:
    static inline thread_local bool isDemanded = false;
    const bool before;
};

namespace Detail {

template <class T>
constexpr bool IsJson = std::is_same_v<T, boost::json::object> || std::is_same_v<T, boost::json::array> ||
                        std::is_same_v<T, boost::json::value>;
// The return type of the functions that read a T: a reference for JSON values, and otherwise a copy.
template <class T>
using Result = std::conditional_t<IsJson<T>, const T&, T>;

bool ToBool(const boost::json::value& value);
int64_t ToInteger(const boost::json::value& value, int64_t least, int64_t most);
uint64_t ToUnsigned(const boost::json::value& value);
double ToDouble(const boost::json::value& value);
std::string ToText(const boost::json::value& value);
Marrowvale::DateTime ToDate(const boost::json::value& value);

template <class T>
constexpr bool IsRecord = requires(T record) { T::Describe(record, [](const char*, auto&) {}); };

template <class T>
T ReadList(const boost::json::value& value);
template <class Map, class KeyMapper>
Map ReadMap(const boost::json::object& json, KeyMapper mapKey);
template <class T>
T ReadRecord(const boost::json::value& value);

template <class K>
K KeyOf(const std::string& name) {
    if constexpr (std::is_enum_v<K>) {
        K key{};
        KeyFromName(name, key);
        return key;
    } else {
        return K(name);
    }
}

template <class T>
Result<T> Convert(const boost::json::value& value) {
    if constexpr (std::is_same_v<T, boost::json::value>) {
        return value;
    } else if constexpr (std::is_same_v<T, boost::json::object>) {
        if (const auto* object = value.if_object()) return *object;
        throw Platform::DataError("expected an object");
    } else if constexpr (std::is_same_v<T, boost::json::array>) {
        if (const auto* array = value.if_array()) return *array;
        throw Platform::DataError("expected an array");
    } else if constexpr (std::is_same_v<T, bool>) {
        return ToBool(value);
    } else if constexpr (std::is_same_v<T, uint64_t>) {
        return ToUnsigned(value);
    } else if constexpr (std::is_integral_v<T>) {
        return static_cast<T>(ToInteger(value, std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
    } else if constexpr (std::is_floating_point_v<T>) {
        return static_cast<T>(ToDouble(value));
    } else if constexpr (std::is_enum_v<T>) {
        return static_cast<T>(Convert<std::underlying_type_t<T>>(value));
    } else if constexpr (std::is_same_v<T, std::string>) {
        return ToText(value);
    } else if constexpr (requires { typename T::mapped_type; }) {
        return ReadMap<T>(Convert<boost::json::object>(value), KeyOf<typename T::key_type>);
    } else if constexpr (requires(T list) { list.emplace_back(); }) {
        return ReadList<T>(value);
    } else if constexpr (requires(T optional) { optional.has_value(); }) {
        return value.is_null() ? T() : T(Convert<typename T::value_type>(value));
    } else if constexpr (IsRecord<T>) {
        return ReadRecord<T>(value);
    } else {
        static_assert(std::is_same_v<T, Marrowvale::DateTime>);
        return ToDate(value);
    }
}

template <class T>
Result<T> ConvertMember(const boost::json::value& value, std::string_view key) {
    return Within(key, [&]() -> Result<T> { return Convert<T>(value); });
}

template <class T>
void RefuseUnknownFields(const boost::json::object& json, T& record) {
    if (!OnlyKnownFields::IsDemanded()) return;
    for (const auto& member : json) {
        bool isKnown = false;
        T::Describe(record, [&](const char* name, auto&) { isKnown |= member.key() == name; });
        if (!isKnown) throw Platform::DataError("unknown field \"" + std::string(member.key()) + "\"");
    }
}

}  // namespace Detail

// Converts a single value, such as an element of an array.
using Detail::Convert;

template <class T>
Detail::Result<T> Get(const boost::json::object& json, std::string_view key) {
    const boost::json::value* value = json.if_contains(key);
    if (!value) throw Platform::DataError("Key not present on JSON: " + std::string(key));
    return Detail::ConvertMember<T>(*value, key);
}

// Returns a member's value, or the default if the member is missing or null.
template <class T>
T GetWithDefault(const boost::json::object& json, std::string_view key, T absent) {
    const boost::json::value* value = json.if_contains(key);
    return value && !value->is_null() ? Detail::ConvertMember<T>(*value, key) : absent;
}
inline std::string GetWithDefault(const boost::json::object& json, std::string_view key, const char* absent) {
    return GetWithDefault<std::string>(json, key, absent);
}
// Reads a record. Throws a DataError if the JSON lacks any of its fields.
template <class Record>
Record GetRecord(const boost::json::object& json) {
    Record record;
    Detail::RefuseUnknownFields(json, record);
    Record::Describe(record, [&]<class T>(const char* name, T& field) { field = Get<T>(json, name); });
    return record;
}
// Calls the function for each object in an array, and returns the results. If the array is missing or null, the list is
// empty.
template <class Read>
auto GetObjects(const boost::json::object& json, std::string_view key, Read read) {
    std::vector<std::invoke_result_t<Read, const boost::json::object&>> list;
    const boost::json::value* value = json.if_contains(key);
    if (!value || value->is_null()) return list;
    Within(key, [&] {
        for (const auto& element : Convert<boost::json::array>(*value))
            Within(list.size(), [&] { list.push_back(read(Convert<boost::json::object>(element))); });
    });
    return list;
}
// The next two functions return a member that is an object or an array. They return null if the member is missing, null
// or of another type.
inline const boost::json::object* FindObject(const boost::json::object& json, std::string_view key) {
    const boost::json::value* value = json.if_contains(key);
    return value ? value->if_object() : nullptr;
}
inline const boost::json::array* FindArray(const boost::json::object& json, std::string_view key) {
    const boost::json::value* value = json.if_contains(key);
    return value ? value->if_array() : nullptr;
}

// Reads all members of an object, in their order. `mapKey` converts each member's name to a key. Throws a DataError if
// two keys are equal.
template <class T, class KeyMapper, class K = std::invoke_result_t<KeyMapper, std::string>>
OrderedMap<K, T> ToDictionary(const boost::json::object& json, KeyMapper mapKey) {
    return Detail::ReadMap<OrderedMap<K, T>>(json, mapKey);
}
template <class T>
OrderedMap<std::string, T> ToDictionary(const boost::json::object& json) {
    return ToDictionary<T>(json, Detail::KeyOf<std::string>);
}

template <class T>
T Detail::ReadList(const boost::json::value& value) {
    T list;
    for (const auto& element : Convert<boost::json::array>(value)) {
        Within(list.size(), [&] { list.push_back(Convert<typename T::value_type>(element)); });
    }
    return list;
}

template <class Map, class KeyMapper>
Map Detail::ReadMap(const boost::json::object& json, KeyMapper mapKey) {
    Map map;
    for (const auto& member : json) {
        const auto key = mapKey(std::string(member.key()));
        if (map.contains(key)) throw Platform::DataError("duplicate key \"" + std::string(member.key()) + "\"");
        map[key] = ConvertMember<typename Map::mapped_type>(member.value(), member.key());
    }
    return map;
}

template <class T>
T Detail::ReadRecord(const boost::json::value& value) {
    const auto& json = Convert<boost::json::object>(value);
    T record;
    RefuseUnknownFields(json, record);
    T::Describe(record, [&]<class F>(const char* name, F& field) {
        const boost::json::value* member = json.if_contains(name);
        if (member && !member->is_null()) field = ConvertMember<F>(*member, name);
    });
    return record;
}

}  // namespace Utils
