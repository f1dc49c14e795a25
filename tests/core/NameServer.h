#pragma once

#include <dlfcn.h>
#include <netdb.h>

#include <atomic>
#include <map>
#include <string>
#include <thread>
#include <vector>

// Gives the hosts in `hosts` fixed IP addresses, without a DNS lookup. All other hosts are looked up as usual. Include
// this header in only one source file of a test program, because it replaces getaddrinfo in the whole program.
struct NameServer {
    // IP addresses by host name. Looking up a host without addresses fails at once, even if the machine is offline.
    static inline std::map<std::string, std::vector<std::string>> hosts{{"host.invalid", {}}};
    // A host whose lookup blocks until isSilent is false.
    static constexpr const char* SilentHost = "silent.test";
    static inline std::atomic<bool> isSilent = true;
    static inline std::atomic<int> waiting = 0;
};

extern "C" int getaddrinfo(const char* host, const char* service, const addrinfo* hints, addrinfo** found) {
    static const auto ask = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    const std::string name = host ? host : "";
    if (name == NameServer::SilentHost && !(hints->ai_flags & AI_NUMERICHOST)) {
        ++NameServer::waiting;
        while (NameServer::isSilent) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        --NameServer::waiting;
        return EAI_AGAIN;
    }
    const auto known = NameServer::hosts.find(name);
    if (known == NameServer::hosts.end() || hints->ai_flags & AI_NUMERICHOST) return ask(host, service, hints, found);
    if (known->second.empty()) return EAI_NONAME;
    for (const std::string& address : known->second) {
        if (const int error = ask(address.c_str(), service, hints, found)) return error;
        while (*found) found = &(*found)->ai_next;
    }
    return 0;
}
