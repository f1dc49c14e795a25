#include "server/scheduler/RoomAgent.h"

#include <boost/json.hpp>
#include <utility>

#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"

namespace Server {

namespace {

std::string AddressOf(const std::string& scheduler, const std::string& serverId) {
    try {
        return Utils::HttpClientUtil::GetUri(scheduler, "rooms/" + Utils::EscapeUriData(serverId));
    } catch (const std::invalid_argument&) {  // don't pass on the exception's text, which might contain a password
        throw Platform::DataError("the room scheduler's address is invalid");
    }
}

}  // namespace

RoomAgent::RoomAgent(Platform::Engine& engine, Platform::CoroutineUtil& coroutines, const std::string& scheduler,
                     const std::string& serverId, uint16_t port, std::function<void()> onTerminate)
    : address(AddressOf(scheduler, serverId)),
      port(port),
      onTerminate(std::move(onTerminate)),
      client(engine, coroutines) {}

void RoomAgent::UpdateStatus(RoomStatus status, boost::json::object metadata) {
    latest = Platform::Json::Write(boost::json::object{
        {"status", static_cast<int32_t>(status)}, {"port", port}, {"metadata", std::move(metadata)}});
    // Send the final status without waiting for the answer to the previous one, because the process is about to end.
    if (client.Count() == 0 || status == RoomStatus::Terminated) Send();
}

void RoomAgent::Send() {
    constexpr int Timeout = 3;  // in seconds; well below the time after which the scheduler drops a silent room
    client.Request({.Uri = address,
                    .RequestMethod = Utils::HttpRequestMethod::PUT,
                    .Data = std::exchange(latest, {}),
                    .Callback = [this](bool success, const auto& response) { OnAnswer(success, response); },
                    .RequestHeaders = {{"Content-Type", "application/json"}},
                    .Timeout = Timeout});
}

void RoomAgent::OnAnswer(bool success, const Marrowvale::HttpResponse& response) {
    if (!latest.empty()) Send();
    // Log only the first of several failures in a row, because the status is sent every few seconds.
    if (!success && isReached)
        Logger::LogError("Could not report the status to the room scheduler: {Error}", response.error);
    if (success && !isReached) Logger::LogInfo("Reports to the room scheduler work again");
    isReached = success;
    if (!success) return;
    try {
        const boost::json::value answer = Platform::Json::Parse(response.body.empty() ? "{}" : response.body);
        if (!answer.is_object() || !Utils::GetWithDefault(answer.get_object(), "terminate", false)) return;
        if (const auto terminate = std::exchange(onTerminate, nullptr)) terminate();
    } catch (const Platform::DataError& error) {
        Logger::LogError(error, "The room scheduler's answer cannot be read");
    }
}

}  // namespace Server
