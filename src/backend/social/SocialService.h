#pragma once

#include "backend/connector/Allowance.h"
#include "backend/http/HttpServer.h"
#include "backend/http/Target.h"
#include "backend/social/ChatSession.h"
#include "backend/social/SocialTokens.h"
#include "backend/topics/Operation.h"
#include "backend/topics/Services.h"

namespace Backend {

// A built-in social service, for owners of a server who don't need a separate one. It supports the part of Nakama's
// HTTP requests and socket messages that the game uses. The accounts and guilds are those of the back-end, and each
// player's user name is their public id.
class SocialService {
public:
    struct Settings {
        std::string address;
        uint16_t port = 0;      // 0: any free port
        std::string serverKey;  // the same for all clients
        std::string tokenSecret;
    };
    // `services` must outlive this object. Throws a boost::system::system_error if the port is taken.
    SocialService(boost::asio::io_context& io, const Services& services, const Settings& settings);

    uint16_t Port() const { return http.Port(); }

    // Applies new settings of the server's owner (see Operation). Disconnects players who are banned now, and rejects
    // their tokens.
    void ApplyOperation(Operation operation);

private:
    struct Request {
        const Target& target;
        const std::string& body;
        std::string caller;  // the player's public id; empty before login
    };
    using Answer = HttpReply (SocialService::*)(const Request&);
    struct Route {
        std::string_view method, path;  // if the path ends with a slash, it matches all longer paths
        bool isForPlayers;
        Answer answer;
    };
    static const Route* FindRoute(const std::string& method, const std::string& path);

    std::optional<HttpReply> Refuse(const HttpRequest& head) const;
    HttpReply Take(const HttpRequest& request);
    void Greet(const HttpRequest& request, const std::shared_ptr<WebSocket>& line);

    HttpReply Authenticate(const Request& request);
    HttpReply Refresh(const Request& request);
    HttpReply GetAccount(const Request& request);
    HttpReply GetUsers(const Request& request);
    HttpReply GetFriends(const Request& request);
    HttpReply Call(const Request& request);
    HttpReply ListNotifications(const Request& request);
    HttpReply DeleteNotifications(const Request& request);
    HttpReply ListMessages(const Request& request);

    // Returns the player to whom the token belongs. Returns nullopt if the token is invalid or the player is banned.
    std::optional<std::string> FindOwner(std::string_view token) const;
    bool IsBanned(const std::string& publicId) const {
        return !operation.CheckBan(publicId, services.Now()).IsSuccess();
    }
    HttpReply Begin(const std::string& publicId);

    const Services& services;
    const std::string serverKey;
    const SocialTokens tokens;
    Allowance writings;  // limits each player's chat messages
    Operation operation;
    ChatRooms rooms;
    std::map<std::string, std::vector<std::weak_ptr<WebSocket>>> lines;  // open connections by player, the latest last
    HttpServer http;
};

}  // namespace Backend
