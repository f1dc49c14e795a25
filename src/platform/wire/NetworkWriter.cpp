#include "platform/wire/NetworkWriter.h"

#include "platform/wire/NetworkReader.h"

namespace Platform {

void NetworkWriter::WriteText(std::string_view text) {
    if (text.size() > MaxTextBytes) {
        throw WireError("A text of " + std::to_string(text.size()) + " bytes is longer than the limit of " +
                        std::to_string(MaxTextBytes));
    }
    WriteUInt16(static_cast<uint16_t>(text.size() + 1));
    bytes.insert(bytes.end(), text.begin(), text.end());
}

void NetworkWriter::WriteText(const std::optional<std::string>& text) {
    if (text) {
        WriteText(std::string_view(*text));
    } else {
        WriteUInt16(0);
    }
}

void NetworkWriter::WriteBytes(std::span<const uint8_t> data) {
    WriteUInt32(static_cast<uint32_t>(data.size() + 1));
    WriteRaw(data);
}

void NetworkWriter::WriteCount(size_t count) {
    if (count > MaxElements) {
        throw WireError("An array of " + std::to_string(count) + " elements is longer than the limit of " +
                        std::to_string(MaxElements));
    }
    WriteInt32(static_cast<int32_t>(count));
}

}  // namespace Platform
