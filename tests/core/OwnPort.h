#pragma once

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdint>
#include <string>

// Reserves a port of this machine, so that other tests can't use it at the same time. Binds the port but doesn't
// listen, so the test's own server can still use it.
class OwnPort {
public:
    OwnPort() {
        const int yes = 1;
        setsockopt(handle, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(handle, reinterpret_cast<sockaddr*>(&address), size);
        getsockname(handle, reinterpret_cast<sockaddr*>(&address), &size);
        number = ntohs(address.sin_port);
    }
    OwnPort(const OwnPort&) = delete;
    ~OwnPort() { close(handle); }

    std::string Url() const { return "http://127.0.0.1:" + std::to_string(number); }

    uint16_t number = 0;

private:
    const int handle = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
};
