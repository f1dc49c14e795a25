#pragma once

#include <boost/json/object.hpp>

#include "core/net/HttpClientUtil.h"
#include "server/scheduler/GameMaestroClient.h"

namespace Server {

// Tells the room scheduler of one room, by HTTP. The scheduler finds the room's machine by who is calling.
//
//     PUT {scheduler}/rooms/{server id}  {"status": 0, "port": 3000, "metadata": {...}}
//     200 {"terminate": true}            the room is to end; without it, all is well
class RoomAgent {
public:
    // What it is given must outlive it. The address may hold a user and a password. That the room is to end is told
    // once, though the scheduler says so with each answer.
    RoomAgent(Platform::Engine& engine, Platform::CoroutineUtil& coroutines, const std::string& scheduler,
              const std::string& serverId, uint16_t port, std::function<void()> onTerminate);

    // Waits for the answer to the one before, and is left out when there is a newer one by then: an older status that
    // came last would have the scheduler give away places in which matches are played.
    void UpdateStatus(RoomStatus status, boost::json::object metadata);

private:
    void Send();
    void OnAnswer(bool success, const Marrowvale::HttpResponse& response);

    const std::string address;
    const uint16_t port;
    std::function<void()> onTerminate;
    std::string latest;  // status that has not been sent
    bool isReached = true;
    Utils::HttpClientUtil client;
};

}  // namespace Server
