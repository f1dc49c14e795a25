#include "app/probe/ProbeServers.h"

#include <boost/json.hpp>

#include "app/LocalSettings.h"

namespace App {

using std::chrono::days;
using std::chrono::floor;

namespace {

constexpr double ReportInterval = 2.0;  // in seconds
constexpr const char* MostMatches = "1000000";

}  // namespace

ProbeServers::ProbeServers(const std::filesystem::path& folder) {
    const auto join = [this](Cluster::Newcomer newcomer) {
        return Cluster::InProcessCluster::Join(cluster, std::move(newcomer));
    };
    Backend::BackendSettings settings = PrivateBackendSettings();
    settings.dataFolder = folder;
    settings.matchmakingPatience = std::chrono::milliseconds(0);
    settings.isForDevelopment = true;
    settings.clock = [this] { return Now(); };
    backend.emplace(settings, join);
    referee.emplace(join);
    const std::string scheduler =
        "http://server:" + settings.matchServerPassword + "@127.0.0.1:" + std::to_string(backend->HttpPort());
    room.emplace(engine, routines, scheduler, Referee::Id, uint16_t{1}, [] {});
}

Marrowvale::DateTime ProbeServers::Now() const { return Marrowvale::DeviceUtcNow() + std::chrono::milliseconds(lead); }

void ProbeServers::MoveTo(std::chrono::hours time) {
    const auto now = Marrowvale::DeviceUtcNow();
    const auto today = floor<days>(now);
    const auto monday = today - (std::chrono::weekday(today) - std::chrono::Monday);
    lead = std::chrono::duration_cast<std::chrono::milliseconds>(monday + time - now).count();
}

void ProbeServers::Pass() {
    engine.RunFrame();
    if (engine.time.unscaledTime < lastReport + ReportInterval) return;
    lastReport = engine.time.unscaledTime;
    room->UpdateStatus(Server::RoomStatus::Ready, {{"max_matches", MostMatches}});
}

}  // namespace App
