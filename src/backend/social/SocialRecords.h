#pragma once

#include <boost/json.hpp>

#include "backend/players/Person.h"
#include "backend/social/Feeds.h"

// What the social service tells, as its clients read it.
namespace Backend {

// Why it refuses something: the numbers of gRPC.
enum class SocialCode : int32_t {
    BadRequest = 3,
    NotFound = 5,
    Forbidden = 7,
    TooMuch = 8,
    Unknown = 12,
    Unauthorized = 16
};

// By which the service knows a player, as every such service has ids of its own; his name there is his public id.
std::string UserOf(const std::string& publicId);
// Empty for what is no such id.
std::string PlayerOf(std::string_view userId);

// The chat of a guild.
std::string ChannelOf(const std::string& guildId);
// Empty for what is no guild's chat.
std::string GuildOf(std::string_view channel);

boost::json::object DescribeMessage(const Post& post);
boost::json::object DescribeNotification(const Post& post);

struct SocialUser : Person {
    Marrowvale::DateTime createdAt;

    FIELDS_AFTER(Person, createdAt)
};
boost::json::object DescribeUser(const SocialUser& user);

}  // namespace Backend
