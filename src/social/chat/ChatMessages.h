#pragma once

#include <string>

#include "platform/data/JsonRecord.h"
#include "social/nakama/NakamaRecords.h"

namespace Marrowvale::Chat {

// The code of a message in a guild's channel, or, from 100 on, the type of what members have written there.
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

// What members write to each other. The sender's name and pictures are for those who no longer find him in the guild.
struct ChatMessageData {
    ChatMessageType MessageType = ChatMessageType::CHAT_MESSAGE;
    std::optional<std::string> MessageContent;  // a text, or JSON
    std::optional<std::string> SenderAvatar, SenderFlag, SenderName;

    FIELDS(MessageType, MessageContent, SenderAvatar, SenderFlag, SenderName)
};

// A record as JSON text, without those of its fields that have no value.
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

// By which the entry of a message is known.
inline const std::string& GetKey(const Nakama::ChannelMessage& message) { return message.message_id; }
// Throws a DataError for what is no time.
DateTime GetCreateTime(const Nakama::ChannelMessage& message);
// Throws a DataError for what members do not write.
ChatMessageData GetChatMessageData(const Nakama::ChannelMessage& message);
// When it was made, in Unix milliseconds.
std::string GetKey(const Nakama::Notification& notification);

}  // namespace ChatExtensions

}  // namespace Marrowvale::Chat
