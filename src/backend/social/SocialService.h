#pragma once

#include "backend/connector/Allowance.h"
#include "backend/http/HttpServer.h"
#include "backend/http/Target.h"
#include "backend/social/ChatSession.h"
#include "backend/social/SocialTokens.h"
#include "backend/topics/Operation.h"
#include "backend/topics/Services.h"

namespace Backend {

// The social service, for who needs no other: Nakama's requests and its socket, as far as the game has a use for them,
// answered from the same accounts and guilds as everything else. A player's name there is his public id.
class SocialService {
public:
    struct Settings {
        std::string address;
        uint16_t port = 0;      // 0: a free one
        std::string serverKey;  // which all clients have
        std::string tokenSecret;
    };
    // What it is given must outlive it. Throws a boost::system::system_error when the address is taken.
    SocialService(boost::asio::io_context& io, const Services& services, const Settings& settings);

    uint16_t Port() const { return http.Port(); }

    // Closes the lines of whoever is banned, and no longer takes his tokens.
    void Heed(Operation operation);

private:
    struct Request {
        const Target& target;
        const std::string& body;
        std::string caller;  // his public id; empty for who has none to show yet
    };
    using Answer = HttpReply (SocialService::*)(const Request&);
    struct Route {
        std::string_view method, path;  // one that ends in a slash is only the beginning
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

    // Nothing for who may not come in.
    std::optional<std::string> FindOwner(std::string_view token) const;
    bool IsBanned(const std::string& publicId) const {
        return !operation.CheckBan(publicId, services.Now()).IsSuccess();
    }
    HttpReply Begin(const std::string& publicId);

    const Services& services;
    const std::string serverKey;
    const SocialTokens tokens;
    Allowance writings;  // of each player, on whatever lines
    Operation operation;
    ChatRooms rooms;
    std::map<std::string, std::vector<std::weak_ptr<WebSocket>>> lines;  // of each player, the latest at the end
    HttpServer http;
};

}  // namespace Backend
