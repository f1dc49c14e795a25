#pragma once

#include <cstdint>
#include <functional>
#include <limits>
#include <optional>
#include <span>
#include <vector>

namespace Net {

// One end of a connection that delivers messages complete, once and in order, although datagrams can be lost, delayed,
// duplicated or reordered. docs/match-protocol.md describes the segments. This class uses no sockets and no clock. Its
// timestamps are milliseconds that wrap around.
class KcpSession {
public:
    static constexpr size_t MaxDatagram = 1200;  // small enough for all common networks, without fragmentation
    static constexpr size_t HeaderSize = 24;
    static constexpr size_t MaxPiece = MaxDatagram - HeaderSize;
    static constexpr size_t MaxMessage = 256 * MaxPiece;  // a segment counts the remaining pieces in one byte
    // Maximum number of segments in flight, and of segments that may wait to be sent or acknowledged. Above the second
    // limit, the connection counts as congested.
    static constexpr uint32_t Window = 256;
    static constexpr uint32_t MaxWaiting = 16384;

    static uint32_t Moment(double seconds) { return static_cast<uint32_t>(static_cast<int64_t>(seconds * 1000.0)); }

    KcpSession(uint32_t conversation, uint32_t now) : conversation(conversation), lastHeard(now), lastAsked(now) {}

    uint32_t Conversation() const { return conversation; }

    // Returns false if the message is empty or too long, or if too many segments are waiting.
    bool Send(std::span<const uint8_t> message);
    // Sends everything that is due: new segments, acknowledgements, and segments that seem to be lost. Call this
    // regularly.
    void Flush(uint32_t now, const std::function<void(std::span<const uint8_t>)>& sendDatagram);

    // Handles a datagram from the peer. Ignores the rest of the datagram if it is malformed. Returns false if the
    // connection can't continue, because the pieces of a message don't fit together.
    bool Receive(std::span<const uint8_t> datagram, uint32_t now);
    // Returns the next complete message, if any. It's valid until the next call of this function or of Receive.
    std::optional<std::span<const uint8_t>> TakeMessage();

    // Returns the smoothed round-trip time in seconds, or infinity if nothing has been acknowledged yet.
    float RoundTrip() const {
        return smoothedRoundTrip < 0.0f ? std::numeric_limits<float>::infinity() : smoothedRoundTrip / 1000.0f;
    }
    uint32_t SilentFor(uint32_t now) const { return now - lastHeard; }
    uint32_t Waiting() const { return end - first; }

private:
    enum Command : uint8_t { Push = 81, Acknowledge = 82, AskWindow = 83, TellWindow = 84 };

    // The header of a segment, in the format in which it is sent. A piece of a message follows.
    struct Header {
        uint32_t conversation;
        uint8_t command;
        uint8_t piecesLeft;
        uint16_t window;
        uint32_t time;
        uint32_t number;
        uint32_t expected;
        uint32_t length;
    };
    static_assert(sizeof(Header) == HeaderSize);

    struct Outgoing {
        std::vector<uint8_t> piece;
        uint8_t piecesLeft = 0;
        bool acknowledged = false;
        uint8_t overtaken = 0;  // number of later segments that were acknowledged first; counted up to 2
        uint32_t sends = 0;
        uint32_t sentAt = 0;
        uint32_t resendAt = 0;
        float patience = 0.0f;
    };
    // A segment that arrived before its predecessors.
    struct Early {
        bool isThere = false;
        uint8_t piecesLeft = 0;
        std::vector<uint8_t> piece;
    };
    struct Receipt {
        uint32_t number;
        uint32_t time;
    };

    Outgoing& At(uint32_t number) { return outgoing[number & (outgoing.size() - 1)]; }
    void GrowOutgoing();
    // Returns the unacknowledged bytes in flight, resends included. Stops counting above LittleUnderWay.
    size_t UnderWay();
    void TakeReceipt(uint32_t number, uint32_t time, uint32_t now);
    void DropAcknowledged(uint32_t expectedByPeer);
    void MeasureRoundTrip(uint32_t milliseconds);
    bool TakePush(const Header& header, std::span<const uint8_t> piece);
    bool Append(uint8_t newPiecesLeft, std::span<const uint8_t> piece);

    const uint32_t conversation;
    uint32_t lastHeard;
    uint32_t lastAsked;
    bool mustTellWindow = false;

    // A ring buffer of segments: first is the oldest unacknowledged one, next the next one to send, and end follows the
    // last one.
    std::vector<Outgoing> outgoing;
    uint32_t first = 0, next = 0, end = 0;
    uint32_t peerWindow = Window;
    float smoothedRoundTrip = -1.0f, shortestRoundTrip = -1.0f, roundTripVariation = 0.0f, patience = 200.0f;  // in ms

    uint32_t expected = 0;
    std::vector<Early> early;
    std::vector<Receipt> receipts;
    // Received data in order, the ends of complete messages in it, and how much of it was taken.
    std::vector<uint8_t> arrived;
    std::vector<size_t> messageEnds;
    size_t taken = 0, takenMessages = 0;
    uint8_t piecesLeft = 0;

    std::vector<uint8_t> datagram;
};

}  // namespace Net
