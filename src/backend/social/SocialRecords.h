#pragma once

#include <boost/json.hpp>

#include "backend/players/Person.h"
#include "backend/social/Feeds.h"

// Functions that convert the social service's data to the format that clients expect.
namespace Backend {

// The reasons for refusing a request, as gRPC status codes.
enum class SocialCode : int32_t {
    BadRequest = 3,
    NotFound = 5,
    Forbidden = 7,
    TooMuch = 8,
    Unknown = 12,
    Unauthorized = 16
};

// Converts a player's public id to the user id that the social service uses for this player.
std::string UserOf(const std::string& publicId);
// Returns the public id of the player with this user id, or an empty string if the user id is invalid.
std::string PlayerOf(std::string_view userId);

// Returns the channel id of a guild's chat.
std::string ChannelOf(const std::string& guildId);
// Returns the guild whose chat has this channel id, or an empty string if the channel id is invalid.
std::string GuildOf(std::string_view channel);

boost::json::object DescribeMessage(const Post& post);
boost::json::object DescribeNotification(const Post& post);

struct SocialUser : Person {
    Marrowvale::DateTime createdAt;

    FIELDS_AFTER(Person, createdAt)
};
boost::json::object DescribeUser(const SocialUser& user);

}  // namespace Backend
