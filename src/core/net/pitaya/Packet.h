#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// The network protocol between the game clients and the back-end.
namespace Pitaya {

enum class PacketKind : uint8_t { Handshake = 1, HandshakeAcknowledged, Heartbeat, Data, Kick };

struct Packet {
    PacketKind kind;
    std::string_view body;
};

inline constexpr size_t LongestBody = 0xFFFFFF;

// Returns a packet as bytes. The body can be passed in two parts, which are joined. Throws a DataError if the body is
// longer than LongestBody.
std::string WritePacket(PacketKind kind, std::string_view body = {}, std::string_view rest = {});
// Removes the first packet from the bytes and returns it. Returns nothing if the packet isn't complete yet. Throws a
// DataError if the bytes can't be the start of a valid packet.
std::optional<Packet> TakePacket(std::string_view& bytes, size_t longestBody = LongestBody);

}  // namespace Pitaya
