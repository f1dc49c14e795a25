#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// The protocol between the back-end's connectors and their clients.
namespace Pitaya {

enum class PacketKind : uint8_t { Handshake = 1, HandshakeAcknowledged, Heartbeat, Data, Kick };

struct Packet {
    PacketKind kind;
    std::string_view body;
};

inline constexpr size_t LongestBody = 0xFFFFFF;

// The body may be passed in two parts. Throws a DataError if it's longer than LongestBody.
std::string WritePacket(PacketKind kind, std::string_view body = {}, std::string_view rest = {});
// Removes the first packet from the bytes and returns it. Returns nothing if the packet is still incomplete. Throws a
// DataError as soon as the bytes can't be a valid packet.
std::optional<Packet> TakePacket(std::string_view& bytes, size_t longestBody = LongestBody);

}  // namespace Pitaya
