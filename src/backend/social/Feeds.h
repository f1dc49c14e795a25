#pragma once

#include "backend/storage/Database.h"
#include "platform/data/Fields.h"
#include "platform/loop/Event.h"

namespace boost::asio {
class io_context;
}

namespace Backend {

// The kinds of messages. The numbers are defined by the social service's protocol.
enum class News : int32_t {
    JoinRequest = -5,  // for a guild's leaders
    LetIn = -4,        // for a player who had asked to join
    Line = 0,          // written by a member
    Joined = 3,
    Accepted = 4,
    Left = 5,
    Kicked = 6,
    Promoted = 7,
    Banned = 8,
    Demoted = 9,
    Notice = 50,  // news about help, a withdrawn join request, or a changed profile of the guild or a member
    Rejected = 55,
};

struct Post {
    static constexpr const char* Table = "posts";

    std::string feed;
    Marrowvale::DateTime sentAt;  // unique within a feed
    std::string id;
    News news = News::Line;
    std::string sender;  // or the player whom the message is about
    std::string content = "{}";

    FIELDS(feed, sentAt, id, news, sender, content)
};

// Stores messages for guilds and players, and notifies listeners of new ones. Each guild and each player has a list of
// messages, called a feed. Its id is the guild's id or the player's public id.
class Feeds {
public:
    using Clock = std::function<Marrowvale::DateTime()>;
    using Listener = std::function<void(const Post&)>;

    // All objects passed here must outlive this one.
    Feeds(boost::asio::io_context& io, Database& database, Clock clock)
        : io(io), database(database), clock(std::move(clock)) {}
    Feeds(const Feeds&) = delete;

    // Adds a message to a feed. Listeners are notified after the current request is finished. If `id` is empty, creates
    // a new id for the message.
    Post Add(const std::string& feed, News news, const std::string& sender, std::string content = "{}",
             std::string id = "");
    void Delete(const std::string& feed, const std::string& id);
    // Deletes a feed and all its messages.
    void DeleteFeed(const std::string& feed);

    // The next two functions return the messages that were sent before or after the given time. Those closest to this
    // time come first.
    std::vector<Post> ListBefore(const std::string& feed, Marrowvale::DateTime end, int32_t limit);
    std::vector<Post> ListAfter(const std::string& feed, Marrowvale::DateTime begin, int32_t limit);

    Platform::Subscription Listen(const std::string& feed, Listener listener);

private:
    boost::asio::io_context& io;
    Database& database;
    const Clock clock;
    std::map<std::string, Platform::Event<const Post&>> listeners;
};

}  // namespace Backend
