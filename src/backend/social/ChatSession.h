#pragma once

#include <boost/json/object.hpp>
#include <functional>

#include "backend/http/WebSocket.h"
#include "backend/social/Feeds.h"

namespace Backend {

class ChatSession;

// Who is in which guild's chat.
using ChatRooms = std::map<std::string, std::vector<ChatSession*>>;

// A player's line to the social service, on which he hears of his guild and writes to its members.
class ChatSession {
public:
    // What it is given must outlive the line.
    struct Services {
        Feeds& feeds;
        Database& database;
        ChatRooms& rooms;
        std::function<bool(const std::string& publicId)> mayWrite;
    };
    ChatSession(const Services& services, std::string publicId, const std::shared_ptr<WebSocket>& line);
    ChatSession(const ChatSession&) = delete;

    // Throws a DataError for what is no message at all.
    void Take(const std::string& text);
    void Leave();

private:
    using object = boost::json::object;
    struct Room {
        std::string guildId;
        bool isHidden = false;
        Platform::Subscription posts;
    };

    // All of them answer with the members of a reply.
    object Answer(const object& request);
    object Join(const object& request);
    object Leave(const object& request);
    object Write(const object& request);

    void Hear(const Post& post);
    void LeaveRoom(const std::string& guildId);
    void Tell(const object& message) const;
    // Who is in the room.
    void TellAll(const Room& room, const char* change) const;
    object Presence() const;
    bool IsMember(const std::string& guildId) const;
    const Room* FindRoom(const object& request) const;

    const Services services;
    const std::string publicId;
    const std::string id;
    const std::weak_ptr<WebSocket> line;
    const Platform::Subscription notifications;
    std::vector<Room> joined;
};

}  // namespace Backend
