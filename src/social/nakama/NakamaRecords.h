#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <vector>

#include "core/time/DateTime.h"
#include "platform/data/Fields.h"

// What a Nakama server says. The names of the fields are its own, and what it leaves out is empty.
namespace Marrowvale::Nakama {

// With which a player shows who he is: one token for requests, and one for new tokens.
struct Session {
    std::string AuthToken = {}, RefreshToken = {};
    std::string UserId = {}, Username = {};
    DateTime ExpireTime = {}, RefreshExpireTime = {};

    // Reads what the tokens say of themselves. Throws a DataError for what is no token.
    static Session Restore(std::string authToken, std::string refreshToken);

    bool HasExpired(DateTime now) const { return ExpireTime <= now; }
    bool HasRefreshExpired(DateTime now) const { return RefreshExpireTime <= now; }
};

struct User {
    std::string id, username, display_name, avatar_url, metadata, create_time, update_time;

    FIELDS(id, username, display_name, avatar_url, metadata, create_time, update_time)
};

enum class FriendState : int32_t { Friend, InvitationSent, InvitationReceived, Blocked };

struct Friend {
    User user;
    FriendState state = FriendState::Friend;
    std::string update_time;

    FIELDS(user, state, update_time)
};

struct Notification {
    std::string id, subject, content, sender_id, create_time;
    int32_t code = 0;
    bool persistent = false;

    FIELDS(id, subject, content, sender_id, create_time, code, persistent)
};
struct NotificationList {
    std::vector<Notification> notifications;
    std::string cacheable_cursor;  // of those to come
};

struct ChannelMessage {
    std::string channel_id, message_id, sender_id, username, content, create_time;
    std::string user_id_two;  // whom a message of the server is about
    int32_t code = 0;

    FIELDS(channel_id, message_id, sender_id, username, content, create_time, user_id_two, code)
};
struct ChannelMessageList {
    std::vector<ChannelMessage> messages;
    std::string next_cursor;
};

// Why the server did not do what it was asked.
class ApiError : public std::runtime_error {
public:
    // By the numbers of gRPC.
    enum Code : int32_t { Unknown = 2, NotFound = 5, PermissionDenied = 7, Unavailable = 14, Unauthenticated = 16 };

    ApiError(int32_t code, const std::string& message) : runtime_error(message), code(code) {}

    // Nobody answered.
    bool IsUnavailable() const { return code == Unavailable; }

    const int32_t code;
};

}  // namespace Marrowvale::Nakama
