/*
 * Frames packets as one byte for the kind, three for the body's size with the highest first, and
 * then the body. A body of 300 bytes has the size bytes 00 01 2C.
 */
#include "core/net/pitaya/Packet.h"

#include "platform/data/DataError.h"

namespace Pitaya {

using Platform::DataError;

namespace {

constexpr size_t HeaderSize = 4;

}  // namespace

std::string WritePacket(PacketKind kind, std::string_view body, std::string_view rest) {
    const size_t size = body.size() + rest.size();
    if (size > LongestBody) throw DataError("a packet cannot hold " + std::to_string(size) + " bytes");
    std::string packet;
    packet.reserve(HeaderSize + size);
    packet += static_cast<char>(kind);
    for (const int shift : {16, 8, 0}) packet += static_cast<char>(size >> shift);
    packet += body;
    packet += rest;
    return packet;
}

std::optional<Packet> TakePacket(std::string_view& bytes, size_t longestBody) {
    if (bytes.empty()) return std::nullopt;
    const auto kind = static_cast<PacketKind>(bytes[0]);
    // Checked before the header is complete, so that a wrong first byte fails at once instead of
    // waiting for more data.
    if (kind < PacketKind::Handshake || kind > PacketKind::Kick) throw DataError("unknown kind of packet");
    if (bytes.size() < HeaderSize) return std::nullopt;
    size_t size = 0;
    for (size_t i = 1; i < HeaderSize; ++i) size = size << 8 | static_cast<uint8_t>(bytes[i]);
    if (size > longestBody) throw DataError("a packet of " + std::to_string(size) + " bytes is too long");
    if (bytes.size() < HeaderSize + size) return std::nullopt;
    // The body is a view of the caller's buffer, which must stay unchanged while the packet is in
    // use.
    const Packet packet{kind, bytes.substr(HeaderSize, size)};
    bytes.remove_prefix(HeaderSize + size);
    return packet;
}

}  // namespace Pitaya
