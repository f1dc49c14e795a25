#pragma once

#include <cstdint>

namespace Net {

// What went wrong with a connection. The numbers go to the players' clients as error codes.
enum class TransportError : uint8_t {
    DnsResolve,
    Refused,
    Timeout,
    Congestion,
    InvalidReceive,
    InvalidSend,
    ConnectionClosed,
    Unexpected,
};

}  // namespace Net
