#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "platform/wire/NetworkWriter.h"

namespace Net {

// Opens or closes a connection. To connect, the client first sends a random number, the attempt, and the server replies
// with a proof. The client sends this proof back, which shows that it really receives datagrams at the address from
// which it sends. The server then accepts the connection, and assigns a conversation number to it.
//
// All control datagrams have the same size. Otherwise, an attacker with a forged address could make the server send
// more data than it receives.
struct ControlDatagram {
    enum Kind : uint8_t { Connect = 1, Prove, Accept, Close = 5 };

    Kind kind;
    int64_t attempt = 0;
    int64_t proof = 0;
    uint32_t conversation = 0;

    // Close is sent three times, because it isn't acknowledged.
    static constexpr int CloseCopies = 3;

    void Write(Platform::NetworkWriter& writer) const;
    // Returns nullopt if this isn't a valid control datagram.
    static std::optional<ControlDatagram> Read(std::span<const uint8_t> datagram);
};

}  // namespace Net
