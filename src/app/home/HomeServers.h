#pragma once

#include <chrono>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "backend/DataFolder.h"
#include "core/time/DateTime.h"

namespace Marrowvale {
struct EnvironmentData;
}

namespace App {

// A back-end and a match server that run in the same process as the game, so that players need no other servers. The
// match server's clock only advances when Pass is called.
class HomeServers {
public:
    // Thrown if another program is already running the servers for the players of this machine.
    struct ServedByOther : std::runtime_error {
        ServedByOther(const std::exception& reason, std::optional<Backend::Ports> window)
            : runtime_error(reason.what()), window(window) {}
        // The ports of the other program's servers. Only set if that program is another window of this game. If the
        // window is still starting its servers, these are the ports at which they are expected.
        std::optional<Backend::Ports> window;
    };
    struct Settings {
        std::optional<int32_t> matchSeed = {};  // seed for all random numbers in matches, including those of bots
        // If this folder is set, the servers are private: only this process uses them. They store the accounts in this
        // folder. Without `ports`, they use free ones.
        std::filesystem::path privateFolder = {};
        std::chrono::milliseconds patience{0};     // how long to search for an opponent before a bot plays
        std::optional<Backend::Ports> ports = {};  // preferred ports, if they are free
        std::function<Marrowvale::DateTime()> clock = Marrowvale::DeviceUtcNow;  // clock of the back-end
        std::filesystem::path assetsFolder = {};  // configuration files for the back-end, if not the usual ones
    };
    // Starts the servers. If a port from the settings is already taken, they use free ports instead. Throws a
    // ServedByOther if another program is already running the servers, or another std::exception if they can't start.
    explicit HomeServers(const Settings& settings);
    ~HomeServers();

    // Both overloads change the addresses in the environment, so that the game connects to these servers, or to the
    // servers at the given ports.
    void SetAddressesIn(Marrowvale::EnvironmentData& environment) const;
    static void SetAddressesIn(Marrowvale::EnvironmentData& environment, const Backend::Ports& ports);
    bool TakesMatches() const;
    // Returns true if matches are running on these servers, for example between players in two other windows.
    bool HostMatches() const;
    // Returns true if the match server couldn't start, or if the back-end couldn't restart on the same ports. In that
    // case, only new servers accept matches.
    bool HaveFailed() const;

    void Pass(double seconds);
    // Ends the back-end, as if it were being replaced by another version. Running matches go on. BeginBackend starts it
    // again with the same ports, so that players can reconnect.
    void EndBackend();
    void BeginBackend();
    // Cancels all running matches, as the match server does when it has to shut down.
    void CallOffMatches();

private:
    struct Running;
    const std::unique_ptr<Running> running;
};

}  // namespace App
