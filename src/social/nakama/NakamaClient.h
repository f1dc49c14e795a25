/*
 * Implements IClient over HTTP. A request method combines the server address with its arguments,
 * passes the request to Send and converts the JSON object that comes back. The Client stores no
 * session: AuthenticateCustom returns one, and the caller passes it to the other requests. Sockets
 * from NewSocket get the same engine and address.
 */
#pragma once

#include <boost/json/object.hpp>

#include "social/nakama/INakamaClient.h"

namespace Platform {
class Engine;
}

namespace Marrowvale {
// A declaration is enough here, because functions may be declared with incomplete types. Code that
// defines or calls them needs the full type.
struct HttpRequest;
}

namespace Marrowvale::Nakama {

// The address of a Nakama server, and the key that it requires from all clients.
struct ServerAddress {
    bool useSsl = false;
    std::string host;
    int port = 0;
    std::string serverKey;
};

class Client final : public IClient {
public:
    Client(Platform::Engine& engine, ServerAddress address) : engine(engine), address(std::move(address)) {}

    Platform::Task<Session> AuthenticateCustom(std::string id, bool create) override;
    Platform::Task<User> GetAccount(Session session) override;
    Platform::Task<std::string> Rpc(Session session, std::string id, std::string payload) override;
    Platform::Task<NotificationList> ListNotifications(Session session, int32_t limit, std::string cursor) override;
    Platform::Task<> DeleteNotifications(Session session, Texts ids) override;
    Platform::Task<std::vector<Friend>> ListFriends(Session session, FriendState state, int32_t limit) override;
    Platform::Task<> AddFriends(Session session, Texts ids) override;
    Platform::Task<> DeleteFriends(Session session, Texts ids, Texts usernames) override;
    Platform::Task<> BlockFriends(Session session, Texts ids, Texts usernames) override;
    Platform::Task<std::vector<User>> GetUsers(Session session, Texts ids) override;
    Platform::Task<ChannelMessageList> ListChannelMessages(Session session, std::string channelId, int32_t limit,
                                                           bool forward, std::string cursor) override;
    std::unique_ptr<ISocket> NewSocket() override;

private:
    using Parameters = std::vector<std::pair<std::string, std::string>>;

    // Creates a request that contains the player's session token.
    HttpRequest MakeRequest(const char* method, const std::string& path, const Parameters& parameters,
                            const Session& session) const;
    // Adds the timeout and the current retry settings. The task yields the reply's JSON object.
    Platform::Task<boost::json::object> Send(HttpRequest request) const;

    // Must outlive the Client and also its running requests, which still need it to send and to
    // wait between retries.
    Platform::Engine& engine;
    const ServerAddress address;
};

}  // namespace Marrowvale::Nakama
