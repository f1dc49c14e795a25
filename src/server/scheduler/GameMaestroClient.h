#pragma once

#include <boost/json/object.hpp>
#include <functional>
#include <string>

#include "platform/loop/Time.h"

namespace Server {

// Whether a server takes matches, as the room scheduler counts it.
enum class RoomStatus : int32_t { Ready, Occupied, Terminating, Terminated };

// Keeps the room scheduler informed of this server: on every change, and from time to time. When the scheduler wants it
// gone, the server ends as soon as its last match has.
class GameMaestroClient {
public:
    struct Settings {
        std::string serverId;  // in the cluster
        std::string region;
        int32_t maxNumberOfMatches = 8;
        int32_t percentageUsage = 70;
        int32_t updateInterval = 3;
    };
    struct Server {
        std::function<size_t()> countMatches;                // that take a place
        std::function<bool()> isEmpty;                       // also of those whose players may come back for the result
        std::function<boost::json::object()> activeMatches;  // the room's slots: "ready" or "occupied" by index
        std::function<void()> terminate;                     // called once, when no match is left
    };
    using ReportStatus = std::function<void(RoomStatus status, boost::json::object metadata)>;

    GameMaestroClient(const Platform::Time& time, Settings settings, Server server, ReportStatus report);

    // Every frame.
    void Update();
    // Takes no matches any more.
    void Terminate();
    void ForceTerminatedStatus();
    void SendStatus();
    void UpdateAndForceSendStatus();

private:
    bool UpdateStatus();

    const Platform::Time& time;
    const Settings settings;
    const Server server;
    const ReportStatus report;
    RoomStatus status = RoomStatus::Ready;
    double lastUpdate;
    bool hasTerminated = false;
};

}  // namespace Server
