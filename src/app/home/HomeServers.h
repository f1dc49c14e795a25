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

// A back-end and a match server in this process, so that the game can be played on a machine where no others run. Their
// time passes with the game's.
class HomeServers {
public:
    // Somebody else serves the players of this machine.
    struct ServedByOther : std::runtime_error {
        ServedByOther(const std::exception& reason, std::optional<Backend::Ports> window)
            : runtime_error(reason.what()), window(window) {}
        std::optional<Backend::Ports> window;  // which does it, if it is a window of this game
    };
    struct Settings {
        std::optional<int32_t> matchSeed = {};  // also of the bots that play them
        // For this process alone: with accounts in this folder, at free ports.
        std::filesystem::path privateFolder = {};
        std::chrono::milliseconds patience{0};     // until somebody who looks for an opponent there gets a bot
        std::optional<Backend::Ports> ports = {};  // of those whom they replace, if these are free
        std::function<Marrowvale::DateTime()> clock = Marrowvale::DeviceUtcNow;  // of the back-end
        std::filesystem::path assetsFolder = {};  // in place of that by which the back-end runs the game
    };
    // They serve at other ports than the settings say when another program has one of these. Throws a std::exception
    // when they cannot begin, which is a ServedByOther for all windows but the first.
    explicit HomeServers(const Settings& settings);
    ~HomeServers();

    // Has the environment's addresses mean these servers.
    void Lead(Marrowvale::EnvironmentData& environment) const;
    static void Lead(Marrowvale::EnvironmentData& environment, const Backend::Ports& ports);
    bool TakesMatches() const;
    // Whether anyone plays on them, such as the players of two other windows.
    bool HostMatches() const;
    // They never will: the match server could not begin.
    bool HaveFailed() const;

    void Pass(double seconds);
    // As when another version takes its place: matches go on while it is gone, and players find it at the same ports.
    void EndBackend();
    void BeginBackend();
    // As the match server does with what is still played when it has to end.
    void CallOffMatches();

private:
    struct Running;
    const std::unique_ptr<Running> running;
};

}  // namespace App
