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

// Runs a back-end and a match server in this process, so that the game can be played on a machine without other
// servers. The clock of the match server runs only while the game runs.
class HomeServers {
public:
    // Thrown if another program already runs the servers for the players of this machine.
    struct ServedByOther : std::runtime_error {
        ServedByOther(const std::exception& reason, std::optional<Backend::Ports> window)
            : runtime_error(reason.what()), window(window) {}
        // The ports of the servers, if the other program is a window of this game.
        std::optional<Backend::Ports> window;
    };
    struct Settings {
        std::optional<int32_t> matchSeed = {};  // also for the bots in these matches
        // If set, only this process uses the servers. They store accounts in this folder and use free ports.
        std::filesystem::path privateFolder = {};
        std::chrono::milliseconds patience{0};     // the longest search for an opponent; then a bot plays
        std::optional<Backend::Ports> ports = {};  // the ports to use, if they are free
        std::function<Marrowvale::DateTime()> clock = Marrowvale::DeviceUtcNow;  // for the back-end
        std::filesystem::path assetsFolder = {};  // if set, replaces the back-end's usual folder
    };
    // Starts the servers. If another program uses a port from the settings, they use free ports instead. Throws a
    // ServedByOther if another window already runs the servers, or another std::exception if they can't start.
    explicit HomeServers(const Settings& settings);
    ~HomeServers();

    // Changes the environment's addresses to those of these servers.
    void Lead(Marrowvale::EnvironmentData& environment) const;
    static void Lead(Marrowvale::EnvironmentData& environment, const Backend::Ports& ports);
    bool TakesMatches() const;
    // Returns true if the match server couldn't start. It will never accept matches then.
    bool HaveFailed() const;

    void Pass(double seconds);
    // Ends the back-end, as if another version were about to replace it. Matches continue in the meantime. BeginBackend
    // starts it again at the same ports, so that players can reconnect.
    void EndBackend();
    void BeginBackend();
    // Cancels all running matches, as the match server does when it has to end.
    void CallOffMatches();

private:
    struct Running;
    const std::unique_ptr<Running> running;
};

}  // namespace App
