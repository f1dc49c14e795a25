#pragma once

#include <string>

#include "platform/data/JsonRecord.h"
#include "social/nakama/NakamaRecords.h"

namespace Marrowvale::Chat {

// The type of a chat message. Types below 100 are in the message's code, which the service sets. Types of 100 and above
// are in the message's content, which the sender sets.
enum class ChatMessageType : int32_t {
    CHAT_MESSAGE = 0,
    GUILD_NOTICE = 50,
    REQ_JOIN = 51,
    JOIN = 3,
    ADDED_TO_GROUP = 4,
    LEAVE = 5,
    KICKED_FROM_GROUP = 6,
    PROMOTE = 7,
    BAN = 8,
    DEMOTE = 9,
    JOIN_REJECT = 55,
    REQ_ENERGY = 100,
    HELP_ENERGY = 101,
    BUY_PACKAGE = 200,
    BENEFIT_PACKAGE = 201,
    BINGO_NOTICE = 300,
};

// The content of a message from a member. It includes the sender's name and pictures, because the sender might have
// left the guild by the time the message is read.
struct ChatMessageData {
    ChatMessageType MessageType = ChatMessageType::CHAT_MESSAGE;
    std::optional<std::string> MessageContent;  // plain text or JSON
    std::optional<std::string> SenderAvatar, SenderFlag, SenderName;

    FIELDS(MessageType, MessageContent, SenderAvatar, SenderFlag, SenderName)
};

// Converts a struct to JSON text. Omits fields without a value.
template <class Record>
std::string WriteContent(const Record& record) {
    boost::json::value json = Platform::Json::ToJson(record);
    auto& members = json.as_object();
    for (auto member = members.begin(); member != members.end();) {
        member = member->value().is_null() ? members.stable_erase(member) : std::next(member);
    }
    return Platform::Json::Write(json);
}

namespace ChatExtensions {

// Returns the key of this message in GuildController::GuildChatList.
inline const std::string& GetKey(const Nakama::ChannelMessage& message) { return message.message_id; }
// Throws a DataError if the message's time is invalid.
DateTime GetCreateTime(const Nakama::ChannelMessage& message);
// Parses the content of a message from a member. Throws a DataError if the content is invalid.
ChatMessageData GetChatMessageData(const Nakama::ChannelMessage& message);
// Returns the key of this notification, which is its time in Unix milliseconds.
std::string GetKey(const Nakama::Notification& notification);

}  // namespace ChatExtensions

}  // namespace Marrowvale::Chat
