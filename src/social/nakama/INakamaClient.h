#pragma once

#include <functional>
#include <memory>

#include "platform/loop/Event.h"
#include "platform/loop/Task.h"
#include "social/nakama/NakamaRecords.h"

namespace Marrowvale::Nakama {

// The connection that receives chat messages and notifications. Call it only on the main thread, where its events are
// fired, too.
class ISocket {
public:
    // Fails all pending requests.
    virtual ~ISocket() = default;

    Platform::Event<> Connected;
    Platform::Event<> Closed;  // by the server or a lost connection, not by Close()
    Platform::Event<const ChannelMessage&> ReceivedChannelMessage;
    Platform::Event<const Notification&> ReceivedNotification;
    Platform::Event<const std::string&> ReceivedError;

    virtual bool IsConnecting() const = 0;
    virtual bool IsConnected() const = 0;

    // Requests throw an ApiError if they fail. Connect may be called only once per socket.
    virtual Platform::Task<> Connect(Session session, bool appearOnline, int timeoutSeconds, std::string language) = 0;
    // Joins the chat of a group, and returns the id of the chat's channel.
    virtual Platform::Task<std::string> JoinGroupChat(std::string groupId, bool persistence, bool hidden) = 0;
    // Sends a message, and returns its id. The content must be JSON.
    virtual Platform::Task<std::string> WriteChatMessage(std::string channelId, std::string content) = 0;
    virtual void Close() = 0;
};

// The requests to a Nakama server. They throw an ApiError if the server refuses them or doesn't respond. Destroying the
// client doesn't cancel running requests.
class IClient {
public:
    virtual ~IClient() = default;

    // How to retry requests that got no response, or a response with an HTTP status of 500 or higher.
    struct RetryConfiguration {
        int32_t BaseDelayMs = 500;
        int32_t MaxRetries = 0;
        std::function<void(int32_t retry)> Listener = {};
    };
    RetryConfiguration GlobalRetryConfiguration;

    virtual Platform::Task<Session> AuthenticateCustom(std::string id, bool create) = 0;
    virtual Platform::Task<User> GetAccount(Session session) = 0;
    // Calls a remote procedure of the server. The payload is JSON text, and may be empty.
    virtual Platform::Task<std::string> Rpc(Session session, std::string id, std::string payload) = 0;

    using Texts = std::vector<std::string>;
    virtual Platform::Task<NotificationList> ListNotifications(Session session, int32_t limit, std::string cursor) = 0;
    virtual Platform::Task<> DeleteNotifications(Session session, Texts ids) = 0;
    virtual Platform::Task<std::vector<Friend>> ListFriends(Session session, FriendState state, int32_t limit) = 0;
    virtual Platform::Task<> AddFriends(Session session, Texts ids) = 0;
    virtual Platform::Task<> DeleteFriends(Session session, Texts ids, Texts usernames) = 0;
    virtual Platform::Task<> BlockFriends(Session session, Texts ids, Texts usernames) = 0;
    virtual Platform::Task<std::vector<User>> GetUsers(Session session, Texts ids) = 0;
    virtual Platform::Task<ChannelMessageList> ListChannelMessages(Session session, std::string channelId,
                                                                   int32_t limit, bool forward, std::string cursor) = 0;

    virtual std::unique_ptr<ISocket> NewSocket() = 0;
};

}  // namespace Marrowvale::Nakama
