#pragma once

#include <cstdint>
#include <functional>
#include <limits>
#include <optional>
#include <span>
#include <vector>

namespace Net {

// One end of a conversation over datagrams that may get lost, late, doubled and out of order: messages arrive whole,
// once and in the order in which they were sent. docs/match-protocol.md shows the segments. It knows no sockets and no
// clock; moments are milliseconds that wrap around.
class KcpSession {
public:
    static constexpr size_t MaxDatagram = 1200;  // passes every usual network in one piece
    static constexpr size_t HeaderSize = 24;
    static constexpr size_t MaxPiece = MaxDatagram - HeaderSize;
    static constexpr size_t MaxMessage = 256 * MaxPiece;  // the pieces that follow are counted in one byte
    // Segments under way at once, and how many may wait behind them before the line counts as congested.
    static constexpr uint32_t Window = 256;
    static constexpr uint32_t MaxWaiting = 16384;

    static uint32_t Moment(double seconds) { return static_cast<uint32_t>(static_cast<int64_t>(seconds * 1000.0)); }

    KcpSession(uint32_t conversation, uint32_t now) : conversation(conversation), lastHeard(now), lastAsked(now) {}

    uint32_t Conversation() const { return conversation; }

    // False when the message is too long or too many wait already.
    bool Send(std::span<const uint8_t> message);
    // Puts out what is due: new segments, acknowledgements, and what seems lost. To be called regularly.
    void Flush(uint32_t now, const std::function<void(std::span<const uint8_t>)>& sendDatagram);

    // A datagram of the peer; the rest of one that makes no sense is ignored. False when the conversation is beyond
    // repair.
    bool Receive(std::span<const uint8_t> datagram, uint32_t now);
    // The next whole message, which stays good until the next call of this or of Receive.
    std::optional<std::span<const uint8_t>> TakeMessage();

    // The smoothed time of a round trip in seconds, infinite as long as nothing was acknowledged.
    float RoundTrip() const {
        return smoothedRoundTrip < 0.0f ? std::numeric_limits<float>::infinity() : smoothedRoundTrip / 1000.0f;
    }
    uint32_t SilentFor(uint32_t now) const { return now - lastHeard; }
    uint32_t Waiting() const { return end - first; }

private:
    enum Command : uint8_t { Push = 81, Acknowledge = 82, AskWindow = 83, TellWindow = 84 };

    // As it travels, in front of its piece of a message.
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
        uint8_t overtaken = 0;  // by how many later ones, as far as acknowledgements tell
        uint32_t sends = 0;
        uint32_t sentAt = 0;
        uint32_t resendAt = 0;
        float patience = 0.0f;
    };
    // A segment that came before its time.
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

    // A ring from the first segment without a receipt over the next to be sent to the last that waits.
    std::vector<Outgoing> outgoing;
    uint32_t first = 0, next = 0, end = 0;
    uint32_t peerWindow = Window;
    float smoothedRoundTrip = -1.0f, shortestRoundTrip = -1.0f, roundTripVariation = 0.0f, patience = 200.0f;  // ms

    uint32_t expected = 0;
    std::vector<Early> early;
    std::vector<Receipt> receipts;
    // Pieces in order, the ends of whole messages among them, and how far they were taken.
    std::vector<uint8_t> arrived;
    std::vector<size_t> messageEnds;
    size_t taken = 0, takenMessages = 0;
    uint8_t piecesLeft = 0;

    std::vector<uint8_t> datagram;
};

}  // namespace Net
