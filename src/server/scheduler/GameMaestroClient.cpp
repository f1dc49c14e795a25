#include "server/scheduler/GameMaestroClient.h"

#include <boost/json.hpp>
#include <utility>

namespace Server {

GameMaestroClient::GameMaestroClient(const Platform::Time& time, Settings settings, Server server, ReportStatus report)
    : time(time),
      settings(std::move(settings)),
      server(std::move(server)),
      report(std::move(report)),
      lastUpdate(time.unscaledTime) {}

void GameMaestroClient::Update() {
    if (UpdateStatus()) SendStatus();
    if (status == RoomStatus::Terminated && !std::exchange(hasTerminated, true)) server.terminate();
    if (time.unscaledTime - lastUpdate >= settings.updateInterval) SendStatus();
}

// Returns true if the status has changed. A server that was full accepts matches again only when enough slots are free.
bool GameMaestroClient::UpdateStatus() {
    const auto matches = static_cast<int64_t>(server.countMatches());
    const int64_t most = settings.maxNumberOfMatches;
    const RoomStatus before = status;
    if (status == RoomStatus::Ready && matches >= most) {
        status = RoomStatus::Occupied;
    } else if (status == RoomStatus::Occupied && matches < most && matches <= most * settings.percentageUsage / 100) {
        status = RoomStatus::Ready;
    } else if (status == RoomStatus::Terminating && server.isEmpty()) {
        status = RoomStatus::Terminated;
    }
    return status != before;
}

void GameMaestroClient::Terminate() {
    if (status == RoomStatus::Terminated) return;
    status = RoomStatus::Terminating;
    SendStatus();
}

void GameMaestroClient::ForceTerminatedStatus() {
    if (std::exchange(status, RoomStatus::Terminated) != RoomStatus::Terminated) SendStatus();
}

void GameMaestroClient::UpdateAndForceSendStatus() {
    UpdateStatus();
    SendStatus();
}

void GameMaestroClient::SendStatus() {
    boost::json::object metadata = {{"max_matches", std::to_string(settings.maxNumberOfMatches)},
                                    {"pitaya_server_id", settings.serverId},
                                    {"region", settings.region},
                                    {"ping", "true"}};
    for (const auto& slot : server.activeMatches()) metadata[slot.key()] = slot.value();
    report(status, std::move(metadata));
    lastUpdate = time.unscaledTime;
}

}  // namespace Server
