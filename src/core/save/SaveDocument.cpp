#include "core/save/SaveDocument.h"

#include <algorithm>
#include <bit>
#include <boost/json.hpp>
#include <cmath>
#include <cstring>
#include <vector>

#include "core/security/Base64.h"
#include "core/util/Ascii.h"
#include "platform/data/DataError.h"
#include "platform/data/ParseNumber.h"

static_assert(std::endian::native == std::endian::little, "documents are little-endian");

namespace Marrowvale {

using boost::json::array;
using boost::json::object;
using boost::json::value;
using Platform::DataError;

namespace {

enum class SaveValueType : uint8_t { Invalid, Object, Array, String, Number, Bool };

constexpr int DeepestNesting = 500;

// Returns the number in a reference such as "$5", which stands for a key that was written earlier. Returns nothing if
// the key isn't a reference.
std::optional<int32_t> ReferenceOf(std::string_view key) {
    if (!key.starts_with('$')) return {};
    std::string_view number = Utils::Trimmed(key.substr(1));
    if (number.starts_with('+') && !number.starts_with("+-")) number.remove_prefix(1);
    const auto index = Platform::ParseNumber<int32_t>(number);
    return index == -1 ? std::nullopt : index;
}

void CheckDepth(int depth) {
    if (depth > DeepestNesting) throw DataError("The data is nested too deeply");
}

class Writer {
public:
    std::string bytes;

    template <class T>
    void Write(T number) {
        bytes.append(reinterpret_cast<const char*>(&number), sizeof number);
    }
    void WriteObject(const object& members, int depth = 0) {
        CheckDepth(depth);
        Write(static_cast<int32_t>(std::ranges::count_if(members, [](const auto& m) { return !m.value().is_null(); })));
        for (const auto& member : members) {
            if (member.value().is_null()) continue;
            WriteKey(member.key());
            WriteValue(member.value(), depth + 1);
        }
    }

private:
    void WriteText(std::string_view text) {
        uint32_t size = static_cast<uint32_t>(text.size());
        for (; size >= 0x80; size >>= 7) Write(static_cast<uint8_t>(size | 0x80));
        Write(static_cast<uint8_t>(size));
        bytes += text;
    }
    void WriteKey(std::string_view key) {
        const auto known = std::ranges::find(keys, key);
        if (known != keys.end()) return WriteText("$" + std::to_string(known - keys.begin()));
        if (ReferenceOf(key)) throw DataError("The key \"" + std::string(key) + "\" cannot be stored");
        keys.emplace_back(key);
        WriteText(key);
    }
    void WriteValue(const value& json, int depth) {
        if (const object* members = json.if_object()) {
            Write(SaveValueType::Object);
            WriteObject(*members, depth);
        } else if (const array* elements = json.if_array()) {
            CheckDepth(depth);
            Write(SaveValueType::Array);
            Write(static_cast<int32_t>(std::ranges::count_if(*elements, [](const value& e) { return !e.is_null(); })));
            for (const value& element : *elements) {
                if (!element.is_null()) WriteValue(element, depth + 1);
            }
        } else if (const auto* text = json.if_string()) {
            Write(SaveValueType::String);
            WriteText(*text);
        } else if (const bool* flag = json.if_bool()) {
            Write(SaveValueType::Bool);
            Write(static_cast<uint8_t>(*flag));
        } else {
            Write(SaveValueType::Number);
            Write(json.to_number<double>());
        }
    }

    std::vector<std::string> keys;
};

class Reader {
public:
    explicit Reader(std::string_view bytes) : rest(bytes) {}

    template <class T>
    T Read() {
        T number;
        std::memcpy(&number, Take(sizeof number).data(), sizeof number);
        return number;
    }
    object ReadObject(int depth = 0) {
        CheckDepth(depth);
        object members;
        for (int32_t left = ReadCount(); left > 0; --left) {
            const std::string key = ReadKey();
            if (const auto json = ReadValue(depth + 1)) members[key] = *json;
        }
        return members;
    }

private:
    std::string_view Take(size_t count) {
        if (count > rest.size()) throw DataError("The data ends too early");
        const std::string_view taken = rest.substr(0, count);
        rest.remove_prefix(count);
        return taken;
    }
    // Reads a count of elements. Rejects counts above the number of remaining bytes, because each element takes at
    // least one byte.
    int32_t ReadCount() {
        const auto count = Read<int32_t>();
        if (count < 0 || static_cast<size_t>(count) > rest.size())
            throw DataError("The data has an invalid number of elements");
        return count;
    }
    std::string_view ReadText() {
        uint64_t size = 0;
        for (int shift = 0;; shift += 7) {
            if (shift > 28) throw DataError("The data has an invalid text length");
            const auto group = Read<uint8_t>();
            size |= static_cast<uint64_t>(group & 0x7f) << shift;
            if (group < 0x80) break;
        }
        return Take(size);
    }
    std::string ReadKey() {
        const std::string text(ReadText());
        if (const auto index = ReferenceOf(text)) {
            if (*index < 0 || static_cast<size_t>(*index) >= keys.size())
                throw DataError("The data refers to an unknown key");
            return keys[static_cast<size_t>(*index)];
        }
        if (std::ranges::find(keys, text) == keys.end()) keys.push_back(text);
        return text;
    }
    // Reads a value. Returns nothing if its type is unknown.
    std::optional<value> ReadValue(int depth) {
        switch (Read<SaveValueType>()) {
            case SaveValueType::Object: return ReadObject(depth);
            case SaveValueType::Array: return ReadArray(depth);
            case SaveValueType::String: return value(ReadText());
            case SaveValueType::Number: return value(Read<double>());
            case SaveValueType::Bool: return value(Read<uint8_t>() != 0);
            default: return {};
        }
    }
    array ReadArray(int depth) {
        CheckDepth(depth);
        array elements;
        for (int32_t left = ReadCount(); left > 0; --left) {
            if (auto json = ReadValue(depth + 1)) elements.push_back(*std::move(json));
        }
        return elements;
    }

    std::string_view rest;
    std::vector<std::string> keys;
};

// Returns a number without its fraction, limited to the range of int64_t. Returns 0 if the value isn't a number.
int64_t ToInteger(const value& json) {
    const double number = json.is_number() ? json.to_number<double>() : 0.0;
    if (std::isnan(number)) return 0;
    if (std::abs(number) >= 9.2e18) return number < 0 ? INT64_MIN : INT64_MAX;
    return static_cast<int64_t>(number);
}

}  // namespace

std::string SaveDocument::ToRawBytes() const {
    Writer writer;
    writer.Write(Version);
    writer.WriteObject(Root);
    return std::move(writer.bytes);
}

SaveDocument SaveDocument::FromRawBytes(std::string_view bytes) {
    SaveDocument document;
    if (bytes.empty()) return document;
    Reader reader(bytes);
    document.Version = reader.Read<int32_t>();
    document.Root = reader.ReadObject();
    return document;
}

SaveDocument SaveDocumentAsset::Document() const {
    const auto bytes = DecodeBase64(data);
    if (!bytes) throw DataError("The document is not Base64");
    return SaveDocument::FromRawBytes(*bytes);
}

void SaveDocumentAsset::SetDocument(const SaveDocument& document) { data = EncodeBase64(document.ToRawBytes()); }

std::string ToBase64String(const object& members) {
    Writer writer;
    writer.WriteObject(members);
    return EncodeBase64(writer.bytes);
}

std::optional<object> FromBase64String(std::string_view text) {
    if (text.empty()) return {};
    const auto bytes = DecodeBase64(text);
    if (!bytes) throw DataError("The text is not Base64");
    return Reader(*bytes).ReadObject();
}

namespace SaveUtils {

namespace {

// Reads an array of numbers. Throws a DataError if it has fewer than `count` elements.
std::vector<int64_t> Components(const array& elements, size_t count) {
    if (elements.size() < count) throw DataError("An array has too few numbers");
    std::vector<int64_t> numbers;
    for (const value& element : elements)
        numbers.push_back(std::clamp<int64_t>(ToInteger(element), -1'000'000, 1'000'000));
    return numbers;
}

// A date can also be stored as a number: the time since FirstDay in steps of 100 nanoseconds. Such a date must be
// before BeyondDays.
constexpr std::chrono::sys_days FirstDay = std::chrono::year(1) / 1 / 1, BeyondDays = std::chrono::year(10000) / 1 / 1;

}  // namespace

value SaveVector3(Platform::Vector3 vector) { return array{vector.x, vector.y, vector.z}; }

Platform::Vector3 LoadVector3(const value& json) {
    const array* elements = json.if_array();
    if (!elements) return {};
    if (elements->size() < 3) throw DataError("A vector has too few numbers");
    const auto at = [&](size_t i) {
        return (*elements)[i].is_number() ? static_cast<float>((*elements)[i].to_number<double>()) : 0.0f;
    };
    return {at(0), at(1), at(2)};
}

value SaveDateTime(DateTime date) {
    const auto day = std::chrono::floor<std::chrono::days>(date);
    const std::chrono::year_month_day calendar(day);
    const std::chrono::hh_mm_ss time(std::chrono::floor<std::chrono::milliseconds>(date - day));
    return array{static_cast<int>(calendar.year()),
                 static_cast<unsigned>(calendar.month()),
                 static_cast<unsigned>(calendar.day()),
                 time.hours().count(),
                 time.minutes().count(),
                 time.seconds().count(),
                 time.subseconds().count()};
}

DateTime LoadDateTime(const value& json, DateTime defaultDate) {
    if (json.is_number()) {
        const TimeSpan ticks(ToInteger(json));
        return ticks >= TimeSpan() && ticks < BeyondDays - FirstDay ? DateTime(FirstDay) + ticks : defaultDate;
    }
    const array* elements = json.if_array();
    if (!elements) return defaultDate;
    const std::vector<int64_t> part = Components(*elements, 7);
    const std::chrono::year_month_day day(std::chrono::year(static_cast<int>(part[0])),
                                          std::chrono::month(static_cast<unsigned>(part[1])),
                                          std::chrono::day(static_cast<unsigned>(part[2])));
    if (part[0] < 1 || part[0] > 9999 || !day.ok()) throw DataError("The data has an invalid date");
    return DateTime(std::chrono::sys_days(day)) + std::chrono::hours(part[3]) + std::chrono::minutes(part[4]) +
           std::chrono::seconds(part[5]) + std::chrono::milliseconds(part[6]);
}

value SaveTimeSpan(TimeSpan span) {
    const int64_t milliseconds = std::chrono::duration_cast<std::chrono::milliseconds>(span).count();
    return array{milliseconds / 86'400'000, milliseconds / 3'600'000 % 24, milliseconds / 60'000 % 60,
                 milliseconds / 1000 % 60, milliseconds % 1000};
}

TimeSpan LoadTimeSpan(const value& json) {
    if (json.is_number()) return TimeSpan(ToInteger(json));
    const array* elements = json.if_array();
    if (!elements) return {};
    const std::vector<int64_t> part = Components(*elements, 5);
    return std::chrono::days(part[0]) + std::chrono::hours(part[1]) + std::chrono::minutes(part[2]) +
           std::chrono::seconds(part[3]) + std::chrono::milliseconds(part[4]);
}

}  // namespace SaveUtils

}  // namespace Marrowvale
