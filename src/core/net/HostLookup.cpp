#include "core/net/HostLookup.h"

#include <thread>

namespace Marrowvale {

HostLookup::HostLookup(const std::string& host, uint16_t port) : answer(std::make_shared<Answer>()) {
    if (const auto number = NetworkAddress::Parse(host, port)) {
        answer->addresses = {*number};
        answer->isDone = true;
        return;
    }
    std::thread([host, port, answer = answer] {
        answer->addresses = NetworkAddress::Resolve(host, port);
        answer->isDone = true;
    }).detach();
}

}  // namespace Marrowvale
