#pragma once

#include <functional>
#include <memory>

#include "platform/loop/Event.h"
#include "platform/loop/Task.h"
#include "social/nakama/NakamaRecords.h"

namespace Marrowvale::Nakama {

// The line on which chats and notices come. Everything happens on the main thread.
class ISocket {
public:
    // Whoever waits for it then hears that it has ended.
    virtual ~ISocket() = default;

    Platform::Event<> Connected;
    Platform::Event<> Closed;  // by the other side, or because the line broke
    Platform::Event<const ChannelMessage&> ReceivedChannelMessage;
    Platform::Event<const Notification&> ReceivedNotification;
    Platform::Event<const std::string&> ReceivedError;

    virtual bool IsConnecting() const = 0;
    virtual bool IsConnected() const = 0;

    // These throw an ApiError. A socket connects once.
    virtual Platform::Task<> Connect(Session session, bool appearOnline, int timeoutSeconds, std::string language) = 0;
    // The chat of a group. The result is its channel's id.
    virtual Platform::Task<std::string> JoinGroupChat(std::string groupId, bool persistence, bool hidden) = 0;
    // JSON. The result is the message's id.
    virtual Platform::Task<std::string> WriteChatMessage(std::string channelId, std::string content) = 0;
    virtual void Close() = 0;
};

// The requests to a Nakama server. All of them throw an ApiError when they are refused, or nobody answers. They go on
// when the client is gone.
class IClient {
public:
    virtual ~IClient() = default;

    // For requests that got no answer, or that the server has failed at.
    struct RetryConfiguration {
        int32_t BaseDelayMs = 500;
        int32_t MaxRetries = 0;
        std::function<void(int32_t retry)> Listener = {};
    };
    RetryConfiguration GlobalRetryConfiguration;

    virtual Platform::Task<Session> AuthenticateCustom(std::string id, bool create) = 0;
    virtual Platform::Task<User> GetAccount(Session session) = 0;
    // The payload is JSON; there may be none.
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
