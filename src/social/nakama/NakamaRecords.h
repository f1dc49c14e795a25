#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <vector>

#include "core/time/DateTime.h"
#include "platform/data/Fields.h"

// Data that a Nakama server sends. The fields have the same names as in the server's JSON. They are empty if the server
// omits them.
namespace Marrowvale::Nakama {

// A player's login: the tokens, the player that they belong to, and when they expire.
struct Session {
    std::string AuthToken = {}, RefreshToken = {};
    std::string UserId = {}, Username = {};
    DateTime ExpireTime = {}, RefreshExpireTime = {};

    // Reads the user and the expiry times from the tokens. Throws a DataError if a token is invalid.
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
    std::string cacheable_cursor;  // for requesting newer notifications
};

struct ChannelMessage {
    std::string channel_id, message_id, sender_id, username, content, create_time;
    // The id of the member that a system message is about.
    std::string user_id_two;
    int32_t code = 0;

    FIELDS(channel_id, message_id, sender_id, username, content, create_time, user_id_two, code)
};
struct ChannelMessageList {
    std::vector<ChannelMessage> messages;
    std::string next_cursor;
};

// Thrown when a request to a Nakama server fails.
class ApiError : public std::runtime_error {
public:
    // These codes have the same meaning as the status codes of gRPC.
    enum Code : int32_t { Unknown = 2, NotFound = 5, PermissionDenied = 7, Unavailable = 14, Unauthenticated = 16 };

    ApiError(int32_t code, const std::string& message) : runtime_error(message), code(code) {}

    // Whether the request failed because the server didn't respond.
    bool IsUnavailable() const { return code == Unavailable; }

    const int32_t code;
};

}  // namespace Marrowvale::Nakama
