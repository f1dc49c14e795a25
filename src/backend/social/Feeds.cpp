#include "backend/social/Feeds.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/post.hpp>

#include "core/net/UniqueIdUtil.h"

namespace Backend {

using Marrowvale::DateTime;

namespace {

// The number of messages to keep in each feed: chat messages, and news such as that a player has joined the guild. The
// two limits are separate, so that news never displaces what the members have written.
constexpr int32_t LongestTalk = 1000, MostNews = 30;

}  // namespace

Post Feeds::Add(const std::string& feed, News news, const std::string& sender, std::string content, std::string id) {
    // Messages are sorted by time. So give each message a later time than the one before, even if the clock was set
    // back.
    const std::vector<Post> newest = ListBefore(feed, DateTime::max(), 1);
    DateTime now = Marrowvale::FromMillis(Marrowvale::ToMillis(clock()));
    if (!newest.empty()) now = std::max(now, newest[0].sentAt + std::chrono::milliseconds(1));
    const Post post{.feed = feed,
                    .sentAt = now,
                    .id = id.empty() ? Utils::UniqueIdUtil::Generate().ToString() : std::move(id),
                    .news = news,
                    .sender = sender,
                    .content = std::move(content)};
    database.Save(post);
    const bool isLine = news == News::Line;
    // Write the condition for `news` into the SQL text instead of passing the value as a parameter. Otherwise, SQLite
    // couldn't use the two partial indexes, one for chat messages and one for news.
    const std::string sameKind = isLine ? "feed = ? AND news = 0" : "feed = ? AND news != 0";
    database.Run("DELETE FROM posts WHERE " + sameKind + " AND sentAt <= (SELECT sentAt FROM posts WHERE " + sameKind +
                     " ORDER BY sentAt DESC LIMIT 1 OFFSET ?)",
                 feed, feed, isLine ? LongestTalk : MostNews);
    database.Run("UPDATE guilds SET livelyAt = ? WHERE guildId = ?", now, feed);
    if (listeners.contains(feed)) boost::asio::post(io, [this, post] { listeners[post.feed](post); });
    return post;
}

void Feeds::Delete(const std::string& feed, const std::string& id) {
    database.Run("DELETE FROM posts WHERE feed = ? AND id = ?", feed, id);
}

void Feeds::DeleteFeed(const std::string& feed) { database.Run("DELETE FROM posts WHERE feed = ?", feed); }

std::vector<Post> Feeds::ListBefore(const std::string& feed, DateTime end, int32_t limit) {
    return database.Select<Post>("WHERE feed = ? AND sentAt < ? ORDER BY sentAt DESC LIMIT ?", feed, end, limit);
}

std::vector<Post> Feeds::ListAfter(const std::string& feed, DateTime begin, int32_t limit) {
    return database.Select<Post>("WHERE feed = ? AND sentAt > ? ORDER BY sentAt LIMIT ?", feed, begin, limit);
}

Platform::Subscription Feeds::Listen(const std::string& feed, Listener listener) {
    std::erase_if(listeners, [](const auto& entry) { return entry.second.Empty(); });
    return listeners[feed].Add(std::move(listener));
}

}  // namespace Backend
