#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "platform/wire/NetworkWriter.h"

namespace Net {

// Makes and ends connections. A client asks with a number of its own, proves with what it is sent back that the address
// is really his, and gets the number of the conversation. All kinds have the same size, so that nobody can make a
// server send more to a stranger than was sent to it.
struct ControlDatagram {
    enum Kind : uint8_t { Connect = 1, Prove, Accept, Close = 5 };

    Kind kind;
    int64_t attempt = 0;
    int64_t proof = 0;
    uint32_t conversation = 0;

    // The end of a connection is said several times, as nobody answers it.
    static constexpr int CloseCopies = 3;

    void Write(Platform::NetworkWriter& writer) const;
    // Nothing for what is none, such as a segment.
    static std::optional<ControlDatagram> Read(std::span<const uint8_t> datagram);
};

}  // namespace Net
