#include "social/chat/ChatMessages.h"

#include "core/util/SimpleJson.h"

namespace Marrowvale::Chat::ChatExtensions {

namespace {

DateTime ReadTime(const std::string& text) {
    const auto time = ParseDateTime(text);
    if (!time) throw Platform::DataError("invalid time \"" + text + "\"");
    return *time;
}

}  // namespace

DateTime GetCreateTime(const Nakama::ChannelMessage& message) { return ReadTime(message.create_time); }

ChatMessageData GetChatMessageData(const Nakama::ChannelMessage& message) {
    const boost::json::value content = Platform::Json::Parse(message.content);
    const auto& members = Utils::Convert<boost::json::object>(content);
    ChatMessageData data;
    ChatMessageData::Describe(data, [&]<class T>(const char* name, T& field) {
        const boost::json::value* member = members.if_contains(name);
        if (!member || member->is_null()) return;
        if constexpr (std::is_enum_v<T>) {
            field = Utils::Convert<T>(*member);
        } else {
            field = Utils::Convert<std::string>(*member);
        }
    });
    return data;
}

std::string GetKey(const Nakama::Notification& notification) {
    return std::to_string(ToMillis(ReadTime(notification.create_time)));
}

}  // namespace Marrowvale::Chat::ChatExtensions
