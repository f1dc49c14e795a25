#pragma once

#include <boost/json/object.hpp>

#include "core/net/HttpClientUtil.h"
#include "server/scheduler/GameMaestroClient.h"

namespace Server {

// Reports the status of a match server (a "room") to the room scheduler by HTTP. The scheduler takes the machine's
// address from the connection.
//
//   PUT {scheduler}/rooms/{server id}  {"status": 0, "port": 3000, "metadata": {...}}
//   200 {"terminate": true}            the server must end; without "terminate", it continues
class RoomAgent {
public:
    // The scheduler's address may contain a user name and a password. `onTerminate` is called only once, although the
    // scheduler repeats "terminate" in each answer. The engine and the coroutines must outlive this object.
    RoomAgent(Platform::Engine& engine, Platform::CoroutineUtil& coroutines, const std::string& scheduler,
              const std::string& serverId, uint16_t port, std::function<void()> onTerminate);

    // Sends the status once the previous request has been answered, unless there is a newer status by then. If two
    // requests were in flight at once, the older status might arrive last, and the scheduler would assign matches to
    // occupied slots.
    void UpdateStatus(RoomStatus status, boost::json::object metadata);

private:
    void Send();
    void OnAnswer(bool success, const Marrowvale::HttpResponse& response);

    const std::string address;
    const uint16_t port;
    std::function<void()> onTerminate;
    std::string latest;  // the newest status, until it's sent
    bool isReached = true;
    Utils::HttpClientUtil client;
};

}  // namespace Server
