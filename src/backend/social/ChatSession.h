#pragma once

#include <boost/json/object.hpp>
#include <functional>

#include "backend/http/WebSocket.h"
#include "backend/social/Feeds.h"

namespace Backend {

class ChatSession;

// The sessions that have joined each guild's chat, by guild id.
using ChatRooms = std::map<std::string, std::vector<ChatSession*>>;

// A player's connection to the social service. It sends the guild's messages and the player's notifications to the
// player, and receives the player's chat messages.
class ChatSession {
public:
    // All these objects must outlive the session.
    struct Services {
        Feeds& feeds;
        Database& database;
        ChatRooms& rooms;
        std::function<bool(const std::string& publicId)> mayWrite;
    };
    ChatSession(const Services& services, std::string publicId, const std::shared_ptr<WebSocket>& line);
    ChatSession(const ChatSession&) = delete;

    // Handles a message from the client. Throws a DataError if it isn't a JSON object.
    void Take(const std::string& text);
    void Leave();

private:
    using object = boost::json::object;
    struct Room {
        std::string guildId;
        bool isHidden = false;
        Platform::Subscription posts;
    };

    // The next four functions handle requests. They return the fields of the reply.
    object Answer(const object& request);
    object Join(const object& request);
    object Leave(const object& request);
    object Write(const object& request);

    void Hear(const Post& post);
    void LeaveRoom(const std::string& guildId);
    void Tell(const object& message) const;
    // Notifies everybody in the chat that this player has joined or left.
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
