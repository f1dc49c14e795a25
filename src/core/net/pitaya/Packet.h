#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// How the back-end's connectors and their clients speak.
namespace Pitaya {

enum class PacketKind : uint8_t { Handshake = 1, HandshakeAcknowledged, Heartbeat, Data, Kick };

struct Packet {
    PacketKind kind;
    std::string_view body;
};

inline constexpr size_t LongestBody = 0xFFFFFF;

// The body may come in two parts. Throws a DataError for one that is longer than any.
std::string WritePacket(PacketKind kind, std::string_view body = {}, std::string_view rest = {});
// Cuts the first packet off the bytes; nothing while a part of it is missing. Throws a DataError for what can be none,
// as soon as that shows.
std::optional<Packet> TakePacket(std::string_view& bytes, size_t longestBody = LongestBody);

}  // namespace Pitaya
