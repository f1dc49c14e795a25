#include "social/chat/ChatMessages.h"

namespace Marrowvale::Chat::ChatExtensions {

namespace {

DateTime ReadTime(const std::string& text) {
    const auto time = ParseDateTime(text);
    if (!time) throw Platform::DataError("\"" + text + "\" is no time");
    return *time;
}

}  // namespace

DateTime GetCreateTime(const Nakama::ChannelMessage& message) { return ReadTime(message.create_time); }

ChatMessageData GetChatMessageData(const Nakama::ChannelMessage& message) {
    return Platform::Json::ReadAs<ChatMessageData>(Platform::Json::Parse(message.content));
}

std::string GetKey(const Nakama::Notification& notification) {
    return std::to_string(ToMillis(ReadTime(notification.create_time)));
}

}  // namespace Marrowvale::Chat::ChatExtensions
