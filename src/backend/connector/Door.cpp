#include "backend/connector/Door.h"

#include <sys/resource.h>

#include <algorithm>

#include "core/logging/Logger.h"

namespace Backend {

using boost::asio::ip::tcp;
using Error = boost::system::error_code;

namespace {

constexpr std::chrono::milliseconds PauseAfterFailure{500};
// Otherwise the system keeps up to 4 MB for each client that never reads its replies.
constexpr int SendBuffer = 64 * 1024;

// Of one address. There are three doors, which together leave at least half of the process's file handles to others.
// Whoever is sent a file holds two.
int32_t MostStrangers() {
    constexpr rlim_t Enough = 1000;
    rlimit files{};
    return static_cast<int32_t>(getrlimit(RLIMIT_NOFILE, &files) == 0 ? std::min(Enough, files.rlim_cur / 8) : Enough);
}

tcp::acceptor Listen(boost::asio::io_context& io, const tcp::endpoint& place) try {
    return {io, place};
} catch (const boost::system::system_error& error) {
    const Error reason(error.code().value(), error.code().category());  // and not the line of the library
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
            // Mostly there are no more file handles: asking again at once would only burn a core.
            Logger::LogWarning("A connection could not be taken: {Reason}", error.message());
            pause.expires_after(PauseAfterFailure);
            pause.async_wait([this](const Error& stopped) {
                if (!stopped) Accept();
            });
            return;
        }
        Error gone;
        const tcp::endpoint caller = socket.remote_endpoint(gone);
        if (!gone) {
            // What follows an answer at once would wait until the client has confirmed that, 40 ms for some.
            socket.set_option(tcp::no_delay(true), gone);
            socket.set_option(tcp::socket::send_buffer_size(SendBuffer), gone);
            if (Stranger stranger = Register(caller.address().to_string()))
                onConnected(std::move(socket), std::move(stranger));
        }
        Accept();
    });
}

Door::Stranger Door::Register(const std::string& address) {
    int32_t& count = (*strangers)[address];
    if (count >= MostStrangers()) return nullptr;
    ++count;
    return {strangers.get(), [strangers = strangers, address](void*) {
                const auto entry = strangers->find(address);
                if (--entry->second == 0) strangers->erase(entry);
            }};
}

}  // namespace Backend
