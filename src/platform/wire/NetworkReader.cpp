#include "platform/wire/NetworkReader.h"

#include "platform/wire/Utf8.h"

namespace Platform {

std::optional<std::string> NetworkReader::ReadText() {
    const uint16_t prefix = ReadUInt16();
    if (prefix == 0) return std::nullopt;
    const auto text = Take(prefix - 1u);
    if (!IsUtf8(text)) throw WireError("A text in the message is not valid UTF-8");
    return std::string(text.begin(), text.end());
}

std::optional<std::span<const uint8_t>> NetworkReader::ReadBytes() {
    const uint32_t prefix = ReadUInt32();
    if (prefix == 0) return std::nullopt;
    return Take(prefix - 1u);
}

std::optional<size_t> NetworkReader::ReadCount(size_t smallestElement) {
    const int32_t count = ReadInt32();
    if (count < 0) return std::nullopt;
    if (static_cast<uint64_t>(count) * smallestElement > bytes.size()) {
        throw WireError("The message is too short for its " + std::to_string(count) + " elements");
    }
    return static_cast<size_t>(count);
}

}  // namespace Platform
