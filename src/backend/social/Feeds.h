#pragma once

#include "backend/storage/Database.h"
#include "platform/data/Fields.h"
#include "platform/loop/Event.h"

namespace boost::asio {
class io_context;
}

namespace Backend {

// What a message tells, by the numbers that the social service has for it.
enum class News : int32_t {
    JoinRequest = -5,  // for a guild's leaders
    LetIn = -4,        // for who had asked them
    Line = 0,          // that a member has written
    Joined = 3,
    Accepted = 4,
    Left = 5,
    Kicked = 6,
    Promoted = 7,
    Banned = 8,
    Demoted = 9,
    Notice = 50,  // somebody asks for help or gives it, no longer asks to join, or he or the guild looks otherwise
    Rejected = 55,
};

struct Post {
    static constexpr const char* Table = "posts";

    std::string feed;
    Marrowvale::DateTime sentAt;  // no two of a feed at one time
    std::string id;
    News news = News::Line;
    std::string sender;  // or whom it is about
    std::string content = "{}";

    FIELDS(feed, sentAt, id, news, sender, content)
};

// What guilds and players have been told, and who is listening. A guild's feed has its id, a player's his.
class Feeds {
public:
    using Clock = std::function<Marrowvale::DateTime()>;
    using Listener = std::function<void(const Post&)>;

    // What it is given must outlive it.
    Feeds(boost::asio::io_context& io, Database& database, Clock clock)
        : io(io), database(database), clock(std::move(clock)) {}
    Feeds(const Feeds&) = delete;

    // Listeners hear of it after what is being answered. Without an id it gets one.
    Post Add(const std::string& feed, News news, const std::string& sender, std::string content = "{}",
             std::string id = "");
    void Delete(const std::string& feed, const std::string& id);
    // With all that was said in it.
    void DeleteFeed(const std::string& feed);

    // Those that were sent before a time, or after it; the closest come first.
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
