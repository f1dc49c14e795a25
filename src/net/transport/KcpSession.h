#pragma once

#include <cstdint>
#include <functional>
#include <limits>
#include <optional>
#include <span>
#include <vector>

namespace Net {

// One end of a connection. It delivers each message completely, once, and in the right order, although datagrams can be
// lost, delayed, duplicated or reordered. docs/match-protocol.md describes the format.
//
// This class uses neither sockets nor a clock. All timestamps are in milliseconds, and wrap around.
class KcpSession {
public:
    static constexpr size_t MaxDatagram = 1200;  // fits into the packets of all common networks
    static constexpr size_t HeaderSize = 24;
    static constexpr size_t MaxPiece = MaxDatagram - HeaderSize;
    static constexpr size_t MaxMessage = 256 * MaxPiece;  // the number of remaining pieces is sent as one byte
    // At most `Window` segments can be in flight. If more than MaxWaiting segments wait to be sent or acknowledged, the
    // connection counts as congested.
    static constexpr uint32_t Window = 256;
    static constexpr uint32_t MaxWaiting = 16384;

    static uint32_t Moment(double seconds) { return static_cast<uint32_t>(static_cast<int64_t>(seconds * 1000.0)); }

    KcpSession(uint32_t conversation, uint32_t now) : conversation(conversation), lastHeard(now), lastAsked(now) {}

    uint32_t Conversation() const { return conversation; }

    // Queues a message, which the next calls of Flush send. Returns false if the message is empty or too long, or if
    // too many segments are waiting.
    bool Send(std::span<const uint8_t> message);
    // Sends new segments, acknowledgements, and segments that are probably lost. Call this regularly.
    void Flush(uint32_t now, const std::function<void(std::span<const uint8_t>)>& sendDatagram);

    // Handles a datagram from the peer. If part of it is invalid, ignores the rest. Returns false if the pieces of a
    // message don't fit together. The connection can't continue after that.
    bool Receive(std::span<const uint8_t> datagram, uint32_t now);
    // Returns the next complete message, if there is one. It is valid until TakeMessage or Receive is called again.
    std::optional<std::span<const uint8_t>> TakeMessage();

    // Returns the average round-trip time in seconds, or infinity if it is unknown.
    float RoundTrip() const {
        return smoothedRoundTrip < 0.0f ? std::numeric_limits<float>::infinity() : smoothedRoundTrip / 1000.0f;
    }
    uint32_t SilentFor(uint32_t now) const { return now - lastHeard; }
    uint32_t Waiting() const { return end - first; }

private:
    enum Command : uint8_t { Push = 81, Acknowledge = 82, AskWindow = 83, TellWindow = 84 };

    // The header of a segment, as it is sent. A piece of a message follows it.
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
        uint8_t overtaken = 0;  // how many later segments were acknowledged before this one; 2 means "2 or more"
        uint32_t sends = 0;
        uint32_t sentAt = 0;
        uint32_t resendAt = 0;
        float patience = 0.0f;
    };
    // A segment that has arrived out of order and waits for the segments before it.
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
    // Returns the number of unacknowledged bytes in flight, including resent ones. Stops counting when there are more
    // than LittleUnderWay.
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

    // The segments that haven't been acknowledged yet, in a ring buffer. `first` is the number of the oldest one,
    // `next` is the next one to send, and `end` comes after the last one.
    std::vector<Outgoing> outgoing;
    uint32_t first = 0, next = 0, end = 0;
    uint32_t peerWindow = Window;
    float smoothedRoundTrip = -1.0f, shortestRoundTrip = -1.0f, roundTripVariation = 0.0f, patience = 200.0f;  // in ms

    uint32_t expected = 0;
    std::vector<Early> early;
    std::vector<Receipt> receipts;
    // Received data in the right order. messageEnds contains the positions where complete messages end. TakeMessage has
    // already returned the first `taken` bytes, which are `takenMessages` messages.
    std::vector<uint8_t> arrived;
    std::vector<size_t> messageEnds;
    size_t taken = 0, takenMessages = 0;
    uint8_t piecesLeft = 0;

    std::vector<uint8_t> datagram;
};

}  // namespace Net
