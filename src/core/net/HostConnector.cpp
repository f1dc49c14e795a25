#include "core/net/HostConnector.h"

#include <boost/asio/error.hpp>
#include <cstring>

namespace Marrowvale {

using boost::asio::ip::tcp;

namespace {

constexpr std::chrono::milliseconds LookAgain{5};
// If an address hasn't answered after this time, the next one is tried in parallel.
constexpr std::chrono::milliseconds HeadStart{250};

tcp::endpoint EndpointOf(const NetworkAddress& address) {
    tcp::endpoint endpoint;
    std::memcpy(endpoint.data(), address.Get(), address.Size());
    endpoint.resize(address.Size());
    return endpoint;
}

}  // namespace

void HostConnector::Connect(const std::string& host, uint16_t port, Callback newCallback) {
    callback = std::move(newCallback);
    lookup.emplace(host, port);
    timer.expires_after({});
    AwaitLookup();
}

void HostConnector::AwaitLookup() {
    timer.async_wait([this, alive = std::weak_ptr(life)](const Error&) {
        if (alive.expired()) return;
        if (lookup->IsDone()) {
            attempts.reserve(lookup->Addresses().size());
            return TryNext();
        }
        timer.expires_after(LookAgain);
        AwaitLookup();
    });
}

void HostConnector::TryNext() {
    const std::vector<NetworkAddress>& addresses = lookup->Addresses();
    if (addresses.empty()) return Finish(boost::asio::error::host_not_found, Socket(executor));
    if (attempts.size() == addresses.size()) return;
    const size_t attempt = attempts.size();
    attempts.emplace_back(executor).async_connect(EndpointOf(addresses[attempt]),
                                                  [this, attempt, alive = std::weak_ptr(life)](const Error& error) {
                                                      if (!alive.expired() && callback) OnAnswer(attempt, error);
                                                  });
    timer.expires_after(HeadStart);
    timer.async_wait([this, alive = std::weak_ptr(life)](const Error& stopped) {
        if (!stopped && !alive.expired() && callback) TryNext();
    });
}

void HostConnector::OnAnswer(size_t attempt, const Error& error) {
    if (!error) {
        attempts[attempt].set_option(tcp::no_delay(true));
        return Finish({}, std::move(attempts[attempt]));
    }
    if (++failures == lookup->Addresses().size()) return Finish(error, Socket(executor));
    if (failures == attempts.size()) TryNext();
}

void HostConnector::Finish(const Error& error, Socket socket) {
    timer.cancel();
    attempts.clear();
    const Callback tell = std::exchange(callback, nullptr);
    tell(error, std::move(socket));
}

}  // namespace Marrowvale
