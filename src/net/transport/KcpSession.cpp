#include "net/transport/KcpSession.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace Net {

namespace {

// The limits for the retransmission timeout in milliseconds. A timeout below the minimum would resend segments that
// aren't lost, because both ends acknowledge segments only once per frame.
constexpr float MinPatience = 50.0f;
constexpr float MaxPatience = 2000.0f;
constexpr float PatienceGrowth = 1.5f;
constexpr uint8_t OvertakenTwice = 2;
// Matches send little data, but it must arrive in time. While at most this many bytes are in flight, segments are
// resent at short intervals instead of after a timeout. A lost segment then doesn't delay the match by a whole round
// trip.
constexpr size_t LittleUnderWay = 4096;  // in bytes
constexpr float QuickRepeat = 50.0f;     // in milliseconds
// The normal variation of the round-trip time in milliseconds. If the round trip takes longer than the shortest one so
// far by more than this, packets are probably queueing in the network.
constexpr float UsualJitter = 50.0f;
// If no data has arrived for this many milliseconds, ask the peer for a response.
constexpr uint32_t KeepAlive = 1000;
// The maximum for a measured round-trip time in milliseconds. A longer time means that the peer's timestamp is invalid.
constexpr int32_t LongestRoundTrip = 60000;

// Compares two segment numbers or timestamps. These wrap around, so a simple comparison would be wrong.
bool IsBefore(uint32_t a, uint32_t b) { return static_cast<int32_t>(a - b) < 0; }

}  // namespace

bool KcpSession::Send(std::span<const uint8_t> message) {
    if (message.empty() || message.size() > MaxMessage) return false;
    const auto pieces = static_cast<uint32_t>((message.size() + MaxPiece - 1) / MaxPiece);
    if (Waiting() + pieces > MaxWaiting) return false;
    for (uint32_t i = 0; i < pieces; ++i) {
        if (Waiting() == outgoing.size()) GrowOutgoing();
        const auto piece = message.subspan(i * MaxPiece, std::min(MaxPiece, message.size() - i * MaxPiece));
        Outgoing& segment = At(end++);
        segment.piece.assign(piece.begin(), piece.end());
        segment.piecesLeft = static_cast<uint8_t>(pieces - 1 - i);
        segment.acknowledged = false;
        segment.overtaken = 0;
        segment.sends = 0;
    }
    return true;
}

void KcpSession::GrowOutgoing() {
    std::vector<Outgoing> larger(std::max<size_t>(16, outgoing.size() * 2));
    for (uint32_t number = first; number != end; ++number) larger[number & (larger.size() - 1)] = std::move(At(number));
    outgoing = std::move(larger);
}

void KcpSession::Flush(uint32_t now, const std::function<void(std::span<const uint8_t>)>& sendDatagram) {
    datagram.clear();
    const auto put = [&](Command command, uint8_t left, uint32_t time, uint32_t number,
                         std::span<const uint8_t> piece) {
        if (datagram.size() + HeaderSize + piece.size() > MaxDatagram) {
            sendDatagram(datagram);
            datagram.clear();
        }
        const Header header{conversation, command, left,     static_cast<uint16_t>(Window),
                            time,         number,  expected, static_cast<uint32_t>(piece.size())};
        const auto* bytes = reinterpret_cast<const uint8_t*>(&header);
        datagram.insert(datagram.end(), bytes, bytes + HeaderSize);
        datagram.insert(datagram.end(), piece.begin(), piece.end());
    };

    for (const Receipt& receipt : receipts) put(Acknowledge, 0, receipt.time, receipt.number, {});
    receipts.clear();
    if (mustTellWindow) put(TellWindow, 0, now, 0, {});
    mustTellWindow = false;
    if (now - lastHeard >= KeepAlive && now - lastAsked >= KeepAlive) {
        lastAsked = now;
        put(AskWindow, 0, now, 0, {});
    }

    while (next != end && next - first < std::min(Window, peerWindow)) ++next;
    const bool isQuick = UnderWay() <= LittleUnderWay;
    // Resend less often while packets are queueing in the network. Otherwise, the resent segments alone could saturate
    // a slow connection.
    const float queueing = smoothedRoundTrip - shortestRoundTrip - UsualJitter;
    const auto quickRepeat = static_cast<uint32_t>(std::max(QuickRepeat, 2.0f * queueing));
    for (uint32_t number = first; number != next; ++number) {
        Outgoing& segment = At(number);
        if (segment.acknowledged) continue;
        const bool isNew = segment.sends == 0;
        if (isNew) {
            segment.patience = patience;
        } else if (isQuick && now - segment.sentAt >= quickRepeat) {
            // Resend the segment, but don't increase its timeout, because it probably isn't lost.
        } else if (!IsBefore(now, segment.resendAt)) {
            segment.patience = std::min(segment.patience * PatienceGrowth, MaxPatience);
        } else if (segment.overtaken < OvertakenTwice) {
            continue;
        }
        ++segment.sends;
        segment.overtaken = 0;
        segment.sentAt = now;
        segment.resendAt = now + static_cast<uint32_t>(segment.patience);
        put(Push, segment.piecesLeft, now, number, segment.piece);
    }
    if (!datagram.empty()) sendDatagram(datagram);
}

size_t KcpSession::UnderWay() {
    size_t bytes = 0;
    for (uint32_t number = first; number != next && bytes <= LittleUnderWay; ++number) {
        const Outgoing& segment = At(number);
        if (!segment.acknowledged) bytes += (HeaderSize + segment.piece.size()) * std::max(segment.sends, 1u);
    }
    return bytes;
}

bool KcpSession::Receive(std::span<const uint8_t> bytes, uint32_t now) {
    while (bytes.size() >= HeaderSize) {
        Header header;
        std::memcpy(&header, bytes.data(), HeaderSize);
        bytes = bytes.subspan(HeaderSize);
        if (header.conversation != conversation || header.length > bytes.size()) break;
        const auto piece = bytes.first(header.length);
        bytes = bytes.subspan(header.length);

        lastHeard = now;
        peerWindow = header.window;
        DropAcknowledged(header.expected);
        if (header.command == Push) {
            if (!TakePush(header, piece)) return false;
        } else if (header.command == Acknowledge) {
            TakeReceipt(header.number, header.time, now);
        } else if (header.command == AskWindow) {
            mustTellWindow = true;
        } else if (header.command != TellWindow) {
            break;
        }
    }
    return true;
}

void KcpSession::DropAcknowledged(uint32_t expectedByPeer) {
    if (IsBefore(next, expectedByPeer)) return;  // the peer has acknowledged segments that were never sent
    while (IsBefore(first, expectedByPeer)) ++first;
    while (first != next && At(first).acknowledged) ++first;
}

void KcpSession::TakeReceipt(uint32_t number, uint32_t time, uint32_t now) {
    const auto roundTrip = static_cast<int32_t>(now - time);
    if (roundTrip >= 0 && roundTrip < LongestRoundTrip) MeasureRoundTrip(static_cast<uint32_t>(roundTrip));
    if (IsBefore(number, first) || !IsBefore(number, next)) return;
    At(number).acknowledged = true;
    for (uint32_t earlier = first; earlier != number; ++earlier) {
        Outgoing& segment = At(earlier);
        // Skip segments that were sent after the acknowledged segment, because they might still be on their way.
        if (!segment.acknowledged && !IsBefore(time, segment.sentAt) && segment.overtaken < OvertakenTwice) {
            ++segment.overtaken;
        }
    }
    DropAcknowledged(first);
}

void KcpSession::MeasureRoundTrip(uint32_t milliseconds) {
    const auto sample = static_cast<float>(milliseconds);
    if (smoothedRoundTrip < 0.0f) {
        smoothedRoundTrip = shortestRoundTrip = sample;
        roundTripVariation = sample / 2.0f;
    } else {
        roundTripVariation += (std::abs(sample - smoothedRoundTrip) - roundTripVariation) / 4.0f;
        smoothedRoundTrip += (sample - smoothedRoundTrip) / 8.0f;
        shortestRoundTrip = std::min(shortestRoundTrip, sample);
    }
    patience = std::clamp(smoothedRoundTrip + 4.0f * roundTripVariation, MinPatience, MaxPatience);
}

bool KcpSession::TakePush(const Header& header, std::span<const uint8_t> piece) {
    if (!IsBefore(header.number, expected + Window)) return true;
    // Acknowledge the segment even if it has arrived before. The peer might have sent it again because the first
    // acknowledgement was lost.
    receipts.push_back({header.number, header.time});
    if (IsBefore(header.number, expected)) return true;

    if (header.number != expected) {
        if (early.empty()) early.resize(Window);
        Early& slot = early[header.number % Window];
        if (slot.isThere) return true;
        slot.isThere = true;
        slot.piecesLeft = header.piecesLeft;
        slot.piece.assign(piece.begin(), piece.end());
        return true;
    }
    if (!Append(header.piecesLeft, piece)) return false;
    while (!early.empty() && early[expected % Window].isThere) {
        Early& slot = early[expected % Window];
        slot.isThere = false;
        if (!Append(slot.piecesLeft, slot.piece)) return false;
    }
    return true;
}

bool KcpSession::Append(uint8_t newPiecesLeft, std::span<const uint8_t> piece) {
    if (piecesLeft > 0 && newPiecesLeft != piecesLeft - 1) return false;
    ++expected;
    piecesLeft = newPiecesLeft;
    arrived.insert(arrived.end(), piece.begin(), piece.end());
    if (piecesLeft == 0) messageEnds.push_back(arrived.size());
    return true;
}

std::optional<std::span<const uint8_t>> KcpSession::TakeMessage() {
    if (takenMessages < messageEnds.size()) {
        const size_t begin = taken;
        taken = messageEnds[takenMessages++];
        return std::span<const uint8_t>(arrived).subspan(begin, taken - begin);
    }
    arrived.erase(arrived.begin(), arrived.begin() + static_cast<std::ptrdiff_t>(taken));
    messageEnds.clear();
    taken = takenMessages = 0;
    return std::nullopt;
}

}  // namespace Net
