#pragma once

#include <boost/json.hpp>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "platform/data/DataError.h"
#include "platform/data/JsonText.h"
#include "platform/math/AnimationCurve.h"
#include "platform/math/Rect.h"
#include "platform/math/Vector3.h"

// Converts records to JSON, and the JSON of data files to records. Each record lists its fields in one function for
// both directions:
//
//   template <class Self, class Visitor>
//   static void Describe(Self& self, Visitor&& visit) { visit("name", self.name); }
//
// Enumerations are written as numbers. They are read from numbers or, if EnumNames is specialised for them, from names.
// A data file must contain all fields that aren't optional, and no unknown fields. To read JSON that a back-end, a peer
// or this program itself has written, use core/util/SimpleJson.h, which is more tolerant.
namespace Platform::Json {

// Specialise this to give names to an enumeration's values. The specialisation must contain static constexpr
// std::pair<const char*, E> Names[].
template <class E>
struct EnumNames;

class RecordReader {
public:
    template <class T>
    void Read(const boost::json::value& json, T& target) {
        if constexpr (std::is_same_v<T, bool>) {
            target = Expect(json.if_bool(), "true or false");
        } else if constexpr (std::is_enum_v<T>) {
            ReadEnum(json, target);
        } else if constexpr (std::is_arithmetic_v<T>) {
            ReadNumber(json, target);
        } else if constexpr (std::is_same_v<T, std::string>) {
            target = std::string(Expect(json.if_string(), "a text"));
        } else if constexpr (std::is_same_v<T, Vector2>) {
            ReadTuple(json, {&target.x, &target.y});
        } else if constexpr (std::is_same_v<T, Vector3>) {
            ReadTuple(json, {&target.x, &target.y, &target.z});
        } else if constexpr (std::is_same_v<T, Rect>) {
            ReadTuple(json, {&target.x, &target.y, &target.width, &target.height});
        } else if constexpr (std::is_same_v<T, AnimationCurve>) {
            ReadCurve(json, target);
        } else if constexpr (std::is_same_v<T, boost::json::value>) {
            target = json;
        } else if constexpr (requires { typename T::mapped_type; }) {
            target.clear();
            for (const auto& member : Expect(json.if_object(), "an object")) {
                Within(std::string(member.key()), [&] { Read(member.value(), target[std::string(member.key())]); });
            }
        } else if constexpr (requires { target.push_back(std::declval<typename T::value_type>()); }) {
            target.clear();
            const auto& array = Expect(json.if_array(), "an array");
            target.resize(array.size());
            for (size_t i = 0; i < array.size(); ++i) {
                std::string place = "[";
                place.append(std::to_string(i)).append("]");
                Within(place, [&] {
                    if constexpr (std::is_same_v<typename T::value_type, bool>) {
                        target[i] = Expect(array[i].if_bool(), "true or false");
                    } else {
                        Read(array[i], target[i]);
                    }
                });
            }
        } else if constexpr (requires {
                                 target.emplace();
                                 target.value();
                             }) {
            json.is_null() ? target.reset() : Read(json, target.emplace());
        } else {
            ReadObject(json, target);
        }
    }

private:
    template <class T>
    void ReadObject(const boost::json::value& json, T& target) {
        const auto& object = Expect(json.if_object(), "an object");
        size_t known = 0;
        T::Describe(target, [&](const char* name, auto& field) {
            const boost::json::value* member = object.if_contains(name);
            if (member) {
                ++known;
                Within(name, [&] { Read(*member, field); });
            } else if (!IsOptional(field)) {
                Fail(std::string("the field \"") + name + "\" is missing");
            }
        });
        if (known < object.size()) FailOnUnknown(object, target);
    }

    template <class T>
    void FailOnUnknown(const boost::json::object& object, T& target) {
        for (const auto& member : object) {
            bool found = false;
            T::Describe(target, [&](const char* name, auto&) { found |= member.key() == name; });
            if (!found) Fail("unknown field \"" + std::string(member.key()) + "\"");
        }
    }

    template <class T>
    static constexpr bool IsOptional(const T&) {
        return requires(T value) { value.has_value(); };
    }

    template <class T>
    void ReadNumber(const boost::json::value& json, T& target) {
        boost::system::error_code error;
        if constexpr (std::is_floating_point_v<T>) {
            target = static_cast<T>(json.to_number<double>(error));
        } else {
            target = json.to_number<T>(error);
        }
        if (error) Fail("expected a number in range");
    }

    template <class T>
    void ReadEnum(const boost::json::value& json, T& target) {
        if constexpr (requires { EnumNames<T>::Names; }) {
            if (const auto* name = json.if_string()) {
                for (const auto& [known, value] : EnumNames<T>::Names) {
                    if (*name == known) {
                        target = value;
                        return;
                    }
                }
                Fail("unknown value \"" + std::string(*name) + "\"");
            }
        }
        std::underlying_type_t<T> number{};
        ReadNumber(json, number);
        target = static_cast<T>(number);
    }

    template <class Pointer>
    const std::remove_pointer_t<Pointer>& Expect(Pointer found, const char* what) {
        if (!found) Fail(std::string("expected ") + what);
        return *found;
    }
    template <class Callback>
    void Within(const std::string& name, const Callback& callback) {
        const size_t before = path.size();
        if (name[0] != '[' && !path.empty()) path += '.';
        path += name;
        callback();
        path.resize(before);
    }

    void ReadTuple(const boost::json::value& json, std::initializer_list<float*> parts);
    void ReadCurve(const boost::json::value& json, AnimationCurve& curve);
    [[noreturn]] void Fail(const std::string& what) const;

    std::string path;
};

template <class T>
void ReadInto(const boost::json::value& json, T& target) {
    RecordReader().Read(json, target);
}
template <class T>
T ReadAs(const boost::json::value& json) {
    T value{};
    ReadInto(json, value);
    return value;
}

// Returns the double with the fewest digits that converts back to the same float, such as 0.1 instead of 0.10000000149.
double ShortestDouble(float value);

template <class T>
boost::json::value ToJson(const T& value) {
    if constexpr (std::is_enum_v<T>) {
        return static_cast<std::underlying_type_t<T>>(value);
    } else if constexpr (std::is_same_v<T, float>) {
        return ShortestDouble(value);
    } else if constexpr (std::is_arithmetic_v<T> || std::is_same_v<T, boost::json::value>) {
        return value;
    } else if constexpr (std::is_convertible_v<T, std::string_view>) {
        return boost::json::string(std::string_view(value));
    } else if constexpr (std::is_same_v<T, Vector2>) {
        return {ShortestDouble(value.x), ShortestDouble(value.y)};
    } else if constexpr (std::is_same_v<T, Vector3>) {
        return {ShortestDouble(value.x), ShortestDouble(value.y), ShortestDouble(value.z)};
    } else if constexpr (requires { typename T::mapped_type; }) {
        boost::json::object object;
        for (const auto& [key, mapped] : value) object[key] = ToJson(mapped);
        return object;
    } else if constexpr (requires { value.begin(); }) {
        boost::json::array array;
        for (const auto& element : value) array.push_back(ToJson(element));
        return array;
    } else if constexpr (requires { value.has_value(); }) {
        return value ? ToJson(*value) : boost::json::value();
    } else {
        boost::json::object object;
        T::Describe(value, [&](const char* name, const auto& field) { object[name] = ToJson(field); });
        return object;
    }
}

}  // namespace Platform::Json
