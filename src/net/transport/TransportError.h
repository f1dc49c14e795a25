#pragma once

#include <cstdint>

namespace Net {

// Why a connection has failed. Clients report these numbers as error codes.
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
