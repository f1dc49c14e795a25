#include "backend/social/SocialRecords.h"

#include "backend/players/Dates.h"

namespace Backend {

using boost::json::object;

namespace {

constexpr std::string_view Beginning = "3.", End = "..", User = "user-";

const char* SubjectOf(News news) {
    return news == News::LetIn ? "You have been let into the guild" : "Somebody would like to join your guild";
}

}  // namespace

std::string UserOf(const std::string& publicId) { return std::string(User) + publicId; }

std::string PlayerOf(std::string_view userId) {
    return userId.starts_with(User) ? std::string(userId.substr(User.size())) : "";
}

std::string ChannelOf(const std::string& guildId) { return std::string(Beginning) + guildId + std::string(End); }

std::string GuildOf(std::string_view channel) {
    if (!channel.starts_with(Beginning) || !channel.ends_with(End) || channel.size() < Beginning.size() + End.size())
        return {};
    return std::string(channel.substr(Beginning.size(), channel.size() - Beginning.size() - End.size()));
}

object DescribeMessage(const Post& post) {
    const std::string time = DateText(post.sentAt);
    return {{"channel_id", ChannelOf(post.feed)},
            {"message_id", post.id},
            {"code", static_cast<int32_t>(post.news)},
            {"sender_id", UserOf(post.sender)},
            {"username", post.sender},
            {"content", post.content},
            {"create_time", time},
            {"update_time", time},
            {"persistent", true},
            {"group_id", post.feed}};
}

object DescribeNotification(const Post& post) {
    return {{"id", post.id},
            {"subject", SubjectOf(post.news)},
            {"content", post.content},
            {"code", static_cast<int32_t>(post.news)},
            {"sender_id", UserOf(post.sender)},
            {"create_time", DateText(post.sentAt)},
            {"persistent", true}};
}

object DescribeUser(const SocialUser& user) {
    return {{"id", UserOf(user.publicId)},
            {"username", user.publicId},
            {"display_name", user.name},
            {"avatar_url", user.Picture()},
            {"lang_tag", "en"},
            {"metadata", "{}"},
            {"create_time", DateText(user.createdAt)},
            {"update_time", DateText(user.updatedAt)}};
}

}  // namespace Backend
