#pragma once

#include <cstdint>
#include <cstring>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/math/Vector3.h"

namespace Platform {

// Writes the basic types of match messages, in little-endian order and without padding.
class NetworkWriter {
public:
    static constexpr size_t MaxTextBytes = 65534;
    static constexpr size_t MaxElements = 16777216;

    void WriteBool(bool value) { bytes.push_back(value ? 1 : 0); }
    void WriteByte(uint8_t value) { bytes.push_back(value); }
    void WriteInt16(int16_t value) { WriteNumber(value); }
    void WriteUInt16(uint16_t value) { WriteNumber(value); }
    void WriteInt32(int32_t value) { WriteNumber(value); }
    void WriteUInt32(uint32_t value) { WriteNumber(value); }
    void WriteInt64(int64_t value) { WriteNumber(value); }
    void WriteFloat(float value) { WriteNumber(value); }
    void WriteVector3(Vector3 value) {
        WriteFloat(value.x);
        WriteFloat(value.y);
        WriteFloat(value.z);
    }
    // Writes an optional text. The reader can distinguish an absent text from an empty one. Throws a WireError if the
    // text is too long.
    void WriteText(std::string_view text);
    void WriteText(const std::optional<std::string>& text);
    void WriteBytes(std::span<const uint8_t> data);
    void WriteAbsentBytes() { WriteUInt32(0); }
    // Writes the bytes without their length.
    void WriteRaw(std::span<const uint8_t> data) { bytes.insert(bytes.end(), data.begin(), data.end()); }

    // Writes the number of elements. The caller must then write that many elements.
    void WriteCount(size_t count);

    std::span<const uint8_t> Bytes() const { return bytes; }
    size_t Size() const { return bytes.size(); }
    void Clear() { bytes.clear(); }

private:
    template <class T>
    void WriteNumber(T value) {
        static_assert(std::is_trivially_copyable_v<T>);
        const size_t at = bytes.size();
        bytes.resize(at + sizeof value);
        std::memcpy(bytes.data() + at, &value, sizeof value);  // all supported machines are little-endian
    }

    std::vector<uint8_t> bytes;
};

}  // namespace Platform
