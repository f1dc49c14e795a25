#pragma once

#include <functional>
#include <memory>

#include "platform/loop/Event.h"
#include "platform/loop/Task.h"
#include "social/nakama/NakamaRecords.h"

namespace Marrowvale::Nakama {

// A connection that receives chat messages and notifications. Call its functions only on the main thread. Events are
// fired on the main thread, too.
class ISocket {
public:
    // Makes all pending requests fail.
    virtual ~ISocket() = default;

    Platform::Event<> Connected;
    Platform::Event<> Closed;  // the server closed the connection or it was lost; not fired by Close()
    Platform::Event<const ChannelMessage&> ReceivedChannelMessage;
    Platform::Event<const Notification&> ReceivedNotification;
    Platform::Event<const std::string&> ReceivedError;

    virtual bool IsConnecting() const = 0;
    virtual bool IsConnected() const = 0;

    // All functions that return a task throw an ApiError if they fail. A socket can connect only once.
    virtual Platform::Task<> Connect(Session session, bool appearOnline, int timeoutSeconds, std::string language) = 0;
    // Joins the chat of a group. Returns the id of the chat's channel.
    virtual Platform::Task<std::string> JoinGroupChat(std::string groupId, bool persistence, bool hidden) = 0;
    // Sends a message, whose content must be JSON. Returns the id of the message.
    virtual Platform::Task<std::string> WriteChatMessage(std::string channelId, std::string content) = 0;
    virtual void Close() = 0;
};

// Sends requests to a Nakama server. The functions throw an ApiError if the server refuses a request or doesn't
// respond. Requests continue even if the client is destroyed.
class IClient {
public:
    virtual ~IClient() = default;

    // Determines how often and with which delay a request is repeated if it gets no response, or an HTTP status of 500
    // or higher.
    struct RetryConfiguration {
        int32_t BaseDelayMs = 500;
        int32_t MaxRetries = 0;
        std::function<void(int32_t retry)> Listener = {};
    };
    RetryConfiguration GlobalRetryConfiguration;

    virtual Platform::Task<Session> AuthenticateCustom(std::string id, bool create) = 0;
    virtual Platform::Task<User> GetAccount(Session session) = 0;
    // Calls a remote procedure on the server. `payload` is JSON text or empty.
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
