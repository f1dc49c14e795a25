#include "net/transport/ControlDatagram.h"

#include "platform/wire/NetworkReader.h"

namespace Net {

namespace {

// Control datagrams start with this number. All others start with the number of their conversation, which is never 0.
constexpr uint32_t Mark = 0;
constexpr uint8_t Version = 1;
constexpr size_t Size = 26;

}  // namespace

void ControlDatagram::Write(Platform::NetworkWriter& writer) const {
    writer.WriteUInt32(Mark);
    writer.WriteByte(Version);
    writer.WriteByte(kind);
    writer.WriteInt64(attempt);
    writer.WriteInt64(proof);
    writer.WriteUInt32(conversation);
}

std::optional<ControlDatagram> ControlDatagram::Read(std::span<const uint8_t> datagram) {
    if (datagram.size() != Size) return std::nullopt;
    Platform::NetworkReader reader(datagram);
    if (reader.ReadUInt32() != Mark || reader.ReadByte() != Version) return std::nullopt;
    const uint8_t kind = reader.ReadByte();
    if (kind < Connect || kind > Close) return std::nullopt;
    ControlDatagram control{static_cast<Kind>(kind)};
    control.attempt = reader.ReadInt64();
    control.proof = reader.ReadInt64();
    control.conversation = reader.ReadUInt32();
    return control;
}

}  // namespace Net
