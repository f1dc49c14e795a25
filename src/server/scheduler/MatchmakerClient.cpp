#include "server/scheduler/MatchmakerClient.h"

#include <boost/json.hpp>

#include "platform/data/JsonText.h"

namespace Server {

void MatchmakerClient::RegisterIntoMatchmaker(const std::string& region, int32_t maxMatches, const std::string& host,
                                              uint16_t port, std::function<void()> success,
                                              std::function<void(int32_t)> failure) {
    const boost::json::object room = {{"id", "dev-room"},
                                      {"gameId", "tennis"},
                                      {"roomType", "default"},
                                      {"metadata", boost::json::object{{"region", region},
                                                                       {"max_matches", maxMatches},
                                                                       {"host", host + ":" + std::to_string(port)},
                                                                       {"pitaya_server_id", ""}}}};
    client.Request(
        {.Uri = Utils::HttpClientUtil::GetUri(url, "games/tennis/rooms/default/room/registerRoom"),
         .RequestMethod = Utils::HttpRequestMethod::PUT,
         .Data = Platform::Json::Write(room),
         .Callback =
             [success = std::move(success), failure = std::move(failure)](bool isRegistered, const auto& response) {
                 if (isRegistered) {
                     success();
                 } else {
                     failure(response.status);
                 }
             },
         .RequestHeaders = {{"Content-Type", "application/json;charset=UTF-8"}}});
}

}  // namespace Server
