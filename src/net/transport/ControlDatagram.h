#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "platform/wire/NetworkWriter.h"

namespace Net {

// Opens or closes a connection. The client sends a random number, gets a proof for it, and sends this back to show that
// it owns its address. Then the server assigns the number of the conversation. All kinds have the same size, so that a
// server never sends more to a forged address than it has received.
struct ControlDatagram {
    enum Kind : uint8_t { Connect = 1, Prove, Accept, Close = 5 };

    Kind kind;
    int64_t attempt = 0;
    int64_t proof = 0;
    uint32_t conversation = 0;

    // Close is sent several times, because it isn't acknowledged.
    static constexpr int CloseCopies = 3;

    void Write(Platform::NetworkWriter& writer) const;
    // Returns nullopt if this isn't a control datagram.
    static std::optional<ControlDatagram> Read(std::span<const uint8_t> datagram);
};

}  // namespace Net
