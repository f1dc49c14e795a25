#include "backend/social/SocialRecords.h"

#include "backend/players/Dates.h"

namespace Backend {

using boost::json::object;

namespace {

constexpr std::string_view Beginning = "3.", End = "..";

}  // namespace

std::string ChannelOf(const std::string& guildId) { return std::string(Beginning) + guildId + std::string(End); }

std::string GuildOf(std::string_view channel) {
    if (!channel.starts_with(Beginning) || !channel.ends_with(End) || channel.size() < Beginning.size() + End.size())
        return {};
    return std::string(channel.substr(Beginning.size(), channel.size() - Beginning.size() - End.size()));
}

object DescribeMessage(const Post& post) {
    const std::string time = Marrowvale::FormatRoundTrip(post.sentAt);
    object message = {{"channel_id", ChannelOf(post.feed)},
                      {"message_id", post.id},
                      {"code", static_cast<int32_t>(post.news)},
                      {"sender_id", post.sender},
                      {"username", post.sender},
                      {"content", post.content},
                      {"create_time", time},
                      {"update_time", time},
                      {"persistent", true},
                      {"group_id", post.feed}};
    if (post.news != News::Line) message["user_id_two"] = post.sender;
    return message;
}

object DescribeNotification(const Post& post) {
    return {{"id", post.id},
            {"subject", "Somebody would like to join your guild"},
            {"content", post.content},
            {"code", static_cast<int32_t>(post.news)},
            {"sender_id", post.sender},
            {"create_time", Marrowvale::FormatRoundTrip(post.sentAt)},
            {"persistent", true}};
}

object DescribeUser(const Player& player) {
    return {{"id", player.publicId},
            {"username", player.publicId},
            {"display_name", player.name},
            {"avatar_url", player.Picture()},
            {"lang_tag", "en"},
            {"metadata", "{}"},
            {"create_time", DateText(player.createdAt)},
            {"update_time", DateText(player.updatedAt)}};
}

}  // namespace Backend
