#pragma once

#include <boost/json/object.hpp>
#include <functional>
#include <string>

#include "platform/loop/Time.h"

namespace Server {

// Whether a match server accepts matches. The room scheduler defines the numbers.
enum class RoomStatus : int32_t { Ready, Occupied, Terminating, Terminated };

// Reports this match server's status to the room scheduler, on every change and at regular intervals. After a call to
// Terminate, ends the server as soon as it's empty.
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
        std::function<size_t()> countMatches;                // only matches that occupy a slot
        std::function<bool()> isEmpty;                       // false while matches, even ended ones, or uploads exist
        std::function<boost::json::object()> activeMatches;  // "ready" or "occupied" for each slot, by index
        std::function<void()> terminate;                     // called once, when the server is empty
    };
    using ReportStatus = std::function<void(RoomStatus status, boost::json::object metadata)>;

    GameMaestroClient(const Platform::Time& time, Settings settings, Server server, ReportStatus report);

    // Call this in every frame.
    void Update();
    // Makes the server accept no more matches, and ends it once it's empty.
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
