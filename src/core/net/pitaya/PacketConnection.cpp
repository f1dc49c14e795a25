#include "core/net/pitaya/PacketConnection.h"

#include <boost/asio/post.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/write.hpp>
#include <utility>

#include "platform/data/DataError.h"

namespace Pitaya {

namespace {

constexpr int MostSilentIntervals = 2;
constexpr std::chrono::seconds LastWords{5};  // how long the peer may take to receive the last packets

}  // namespace

PacketConnection::PacketConnection(Plain socket, boost::asio::ssl::context* tls, const Limits& limits)
    : stream(std::move(socket)), limits(limits), watch(Socket().get_executor()), resting(Socket().get_executor()) {
    if (!tls) return;
    Plain plain = std::move(Socket());
    stream.emplace<Secure>(std::move(plain), *tls);
}

PacketConnection::Plain& PacketConnection::Socket() { return Tls() ? Tls()->next_layer() : std::get<Plain>(stream); }

void PacketConnection::Read() {
    const auto take = [self = shared_from_this()](const Error& error, size_t size) {
        if (error) return self->End(error.message());
        self->receivedBytes += size;
        self->silentIntervals = 0;
        self->Take();
    };
    const auto read = [&](auto& from) {
        boost::asio::async_read(from, boost::asio::dynamic_buffer(received), boost::asio::transfer_at_least(1), take);
    };
    std::visit(read, stream);
}

// Handles only one packet per call, so that other connections get their turn.
void PacketConnection::Take() {
    if (hasEnded) return;
    // Keep reading, but ignore the data. If unread data were left, closing the socket could reset the connection, and
    // the last packets would be lost.
    if (isFinishing) {
        received.clear();
        return Read();
    }
    isHeld = waitingBytes >= limits.pauseAboveUnsentBytes;
    if (isHeld) return;
    try {
        std::string_view rest = received;
        const auto packet = TakePacket(rest, limits.longestBody);
        if (!packet) return Read();
        OnPacket(*packet);
        received.erase(0, received.size() - rest.size());
    } catch (const Platform::DataError& error) {
        return End(std::string("received invalid data: ") + error.what());
    }
    if (rest <= rest.zero())
        return boost::asio::post(Socket().get_executor(), [self = shared_from_this()] { self->Take(); });
    resting.expires_after(std::exchange(rest, {}));
    resting.async_wait([self = shared_from_this()](const Error&) { self->Take(); });
}

void PacketConnection::Send(std::string packet) {
    if (isFinishing || hasEnded) return;
    if (waitingBytes > limits.closeAboveUnsentBytes) {
        // End the connection later, because OnEnded mustn't be called while the caller of Send is still running.
        return boost::asio::post(Socket().get_executor(),
                                 [self = shared_from_this()] { self->End("the peer does not read its packets"); });
    }
    waitingBytes += packet.size();
    packets.push_back(std::move(packet));
    if (packets.size() == 1) Write();
}

void PacketConnection::Write() {
    const auto goOn = [self = shared_from_this()](const Error& error, size_t) {
        if (error) return self->End(error.message());
        self->waitingBytes -= self->packets.front().size();
        self->packets.pop_front();
        if (!self->packets.empty()) {
            self->Write();
        } else if (self->isFinishing) {
            self->EndWriting();
        }
        if (!self->isHeld) return;
        self->silentIntervals = 0;  // the peer still receives packets, so it isn't silent
        self->Take();
    };
    std::visit([&](auto& to) { boost::asio::async_write(to, boost::asio::buffer(packets.front()), goOn); }, stream);
}

void PacketConnection::EndWriting() {
    Error ignored;
    Socket().shutdown(Plain::shutdown_send, ignored);
}

void PacketConnection::Finish() {
    if (std::exchange(isFinishing, true) || hasEnded) return;
    watch.expires_after(LastWords);
    watch.async_wait([self = shared_from_this()](const Error& stopped) {
        if (!stopped) self->End("the peer did not disconnect in time");
    });
    if (packets.empty()) EndWriting();
    if (isHeld) Take();
}

void PacketConnection::CloseWhenSilent(std::chrono::duration<double> expected) {
    interval = std::chrono::duration_cast<std::chrono::steady_clock::duration>(expected);
    silentIntervals = 0;
    Watch();
}

// Counts how often the timer expires without data from the peer. This is safer than measuring the time: if this process
// was suspended, a long time has passed, but the peer might still be there.
void PacketConnection::Watch() {
    watch.expires_after(interval);
    watch.async_wait([self = shared_from_this()](const Error& stopped) {
        if (stopped || self->hasEnded || self->isFinishing) return;
        if (++self->silentIntervals > MostSilentIntervals) return self->End("the peer was silent for too long");
        if (self->sendsHeartbeats) self->Send(WritePacket(PacketKind::Heartbeat));
        self->Watch();
    });
}

void PacketConnection::End(const std::string& reason) {
    if (hasEnded) return;
    Close();
    OnEnded(reason);
}

void PacketConnection::Close() {
    hasEnded = true;
    watch.cancel();
    resting.cancel();
    Error ignored;
    Socket().close(ignored);
}

}  // namespace Pitaya
