#include "backend/connector/Door.h"

#include <sys/resource.h>

#include <algorithm>

#include "backend/connector/Allowance.h"
#include "core/logging/Logger.h"

namespace Backend {

using boost::asio::ip::tcp;
using Error = boost::system::error_code;

namespace {

constexpr std::chrono::milliseconds PauseAfterFailure{500};
// The size of each connection's send buffer in bytes. By default, the system would keep up to 4 MB for a client that
// never reads its replies.
constexpr int SendBuffer = 64 * 1024;

// Returns how many clients from the same IP address may be connected to a port before they log in. The limit leaves at
// least half of the process's file handles to others. This is true even if an address reaches the limit at all three
// ports of the back-end, and each download needs two handles.
int32_t MostStrangers() {
    constexpr rlim_t Enough = 1000;
    rlimit files{};
    return static_cast<int32_t>(getrlimit(RLIMIT_NOFILE, &files) == 0 ? std::min(Enough, files.rlim_cur / 8) : Enough);
}

tcp::acceptor Listen(boost::asio::io_context& io, const tcp::endpoint& place) try {
    return {io, place};
} catch (const boost::system::system_error& error) {
    // Throw a new error without the source location that the library has added. Otherwise, the location would be part
    // of the message.
    const Error reason(error.code().value(), error.code().category());
    throw boost::system::system_error(reason, "port " + std::to_string(place.port()));
}

}  // namespace

Door::Door(boost::asio::io_context& io, const std::string& address, uint16_t port, OnConnected onConnected)
    : acceptor(Listen(io, {boost::asio::ip::make_address(address), port})),
      pause(io),
      onConnected(std::move(onConnected)) {
    Accept();
}

void Door::Accept() {
    acceptor.async_accept([this](const Error& error, tcp::socket socket) {
        if (error == boost::asio::error::operation_aborted) return;
        if (error) {
            // This usually means that the process has run out of file handles. Wait, because an immediate retry would
            // only waste CPU time.
            Logger::LogWarning("A connection could not be accepted: {Reason}", error.message());
            pause.expires_after(PauseAfterFailure);
            pause.async_wait([this](const Error& stopped) {
                if (!stopped) Accept();
            });
            return;
        }
        Error gone;
        const tcp::endpoint caller = socket.remote_endpoint(gone);
        if (!gone) {
            // Send small packets at once. Otherwise, a second message would wait until the client has acknowledged the
            // first one, which takes 40 ms with some clients.
            socket.set_option(tcp::no_delay(true), gone);
            socket.set_option(tcp::socket::send_buffer_size(SendBuffer), gone);
            if (Stranger stranger = Register(caller.address().to_string()))
                onConnected(std::move(socket), std::move(stranger));
        }
        Accept();
    });
}

Door::Stranger Door::Register(const std::string& address) {
    const std::string network = NetworkOf(address);
    int32_t& count = (*strangers)[network];
    if (count >= MostStrangers()) return nullptr;
    ++count;
    return {strangers.get(), [strangers = strangers, network](void*) {
                const auto entry = strangers->find(network);
                if (--entry->second == 0) strangers->erase(entry);
            }};
}

}  // namespace Backend
