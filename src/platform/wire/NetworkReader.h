#pragma once

#include <cstdint>
#include <cstring>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>

#include "platform/math/Vector3.h"

namespace Platform {

// Thrown if received bytes aren't a valid message, or if a value can't be written to a message.
class WireError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// Reads the values that a NetworkWriter has written. The sender can't be trusted, so each function throws a WireError
// if the message is too short. The bytes must outlive the reader.
class NetworkReader {
public:
    explicit NetworkReader(std::span<const uint8_t> bytes) : bytes(bytes) {}

    bool ReadBool() { return Take(1)[0] != 0; }
    uint8_t ReadByte() { return Take(1)[0]; }
    int16_t ReadInt16() { return ReadNumber<int16_t>(); }
    uint16_t ReadUInt16() { return ReadNumber<uint16_t>(); }
    int32_t ReadInt32() { return ReadNumber<int32_t>(); }
    uint32_t ReadUInt32() { return ReadNumber<uint32_t>(); }
    int64_t ReadInt64() { return ReadNumber<int64_t>(); }
    float ReadFloat() { return ReadNumber<float>(); }
    Vector3 ReadVector3() {
        const float x = ReadFloat();
        const float y = ReadFloat();
        return {x, y, ReadFloat()};
    }
    std::optional<std::string> ReadText();
    std::optional<std::span<const uint8_t>> ReadBytes();

    // Returns the number of elements that follow, or std::nullopt if the array is absent. smallestElement is the
    // minimum size of an element in bytes. If the remaining bytes can't contain all elements, throws a WireError, so
    // that the caller doesn't allocate memory for them.
    std::optional<size_t> ReadCount(size_t smallestElement);

    size_t Remaining() const { return bytes.size(); }

private:
    std::span<const uint8_t> Take(size_t count) {
        if (count > bytes.size()) throw WireError("The message ends before its last field");
        const auto taken = bytes.first(count);
        bytes = bytes.subspan(count);
        return taken;
    }
    template <class T>
    T ReadNumber() {
        T value;
        std::memcpy(&value, Take(sizeof value).data(), sizeof value);
        return value;
    }

    std::span<const uint8_t> bytes;
};

}  // namespace Platform
