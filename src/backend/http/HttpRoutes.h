#pragma once

#include <boost/json/array.hpp>
#include <filesystem>

#include "backend/connector/Allowance.h"
#include "backend/http/HttpServer.h"
#include "backend/matches/Rooms.h"

namespace Backend {

// The HTTP routes for match servers and clients.
//
//   PUT /replay/{name}      a match server stores a replay
//   GET /replay/{name}      downloads a replay; anybody who knows its name may do so
//   PUT /rooms/{server id}  a match server reports its state
//   GET /bundles/{path}     downloads a file that pack_assets has published
//   GET /public/news        a player's mailbox: ?player={public id}&language=de
//   POST /reports/{app}     a program reports events and errors, one JSON object per line
class HttpRoutes {
public:
    using MailsOf = std::function<boost::json::array(const std::string& publicId, const std::string& language)>;

    // Match servers must send `matchServerPassword` by basic authentication. `rooms` must outlive this object.
    HttpRoutes(Rooms& rooms, std::filesystem::path replayFolder, std::filesystem::path bundleFolder,
               std::filesystem::path reportFolder, std::string matchServerPassword, MailsOf mailsOf)
        : rooms(rooms),
          replayFolder(std::move(replayFolder)),
          bundleFolder(std::move(bundleFolder)),
          reportFolder(std::move(reportFolder)),
          matchServerPassword(std::move(matchServerPassword)),
          mailsOf(std::move(mailsOf)) {}

    // Checks the headers before the body is received. Returns the reply if the request must be refused.
    std::optional<HttpReply> Refuse(const HttpRequest& head) const;
    HttpReply Answer(const HttpRequest& request);

private:
    static constexpr int64_t MostReported = 1024 * 1024;  // bytes per IP address and minute

    struct Route {
        std::string_view method, folder;
        bool isForMatchServers;
        HttpReply (HttpRoutes::*answer)(const std::string& name, const HttpRequest& request);
    };
    static const Route* FindRoute(const HttpRequest& request);
    bool IsMatchServer(const HttpRequest& request) const;
    HttpReply PutReplay(const std::string& name, const HttpRequest& request);
    HttpReply GetReplay(const std::string& name, const HttpRequest& request);
    HttpReply GetBundle(const std::string& path, const HttpRequest& request);
    HttpReply GetNews(const std::string& path, const HttpRequest& request);
    HttpReply TakeReports(const std::string& app, const HttpRequest& request);
    HttpReply PutRoom(const std::string& serverId, const HttpRequest& request);

    Rooms& rooms;
    const std::filesystem::path replayFolder;
    const std::filesystem::path bundleFolder;
    const std::filesystem::path reportFolder;
    const std::string matchServerPassword;
    Allowance reports{MostReported, std::chrono::minutes(1)};
    const MailsOf mailsOf;
};

}  // namespace Backend
