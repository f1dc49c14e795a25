#include "social/guild/GuildChatEntries.h"

#include <algorithm>

#include "core/util/SimpleJson.h"
#include "model/text/MetagameUtil.h"
#include "social/guild/GuildController.h"
#include "social/guild/GuildHelp.h"

namespace Marrowvale::Guild {

using Nakama::ChannelMessage;

namespace {

template <class Arguments>
Arguments ReadArguments(const std::string& text) {
    return Utils::Convert<Arguments>(Platform::Json::Parse(text));
}

// Returns the sender's data, or null if they aren't in the guild. Searches by public id first, because the back-end
// might not know the sender's id in the social service.
const GuildInfoMemberData* FindSender(const IGuildChatData& entry, const GuildController& guild) {
    const GuildInfoMemberData* member = entry.PublicId.empty() ? nullptr : guild.GetGuildMember(entry.PublicId);
    return member ? member : guild.GetGuildMember(entry.SenderUID);
}

ChatType TypeOf(const GuildInfoMemberData* sender) {
    const GuildMemberType type = sender ? sender->MemberType : GuildMemberType::Member;
    return type == GuildMemberType::Leader      ? ChatType::LeftLeader
           : type == GuildMemberType::SubLeader ? ChatType::LeftSubLeader
                                                : ChatType::Left;
}

}  // namespace

IGuildChatData::IGuildChatData(const ChannelMessage& message, std::string sender, ChatType type)
    : Key(Chat::ChatExtensions::GetKey(message)),
      CreateTime(Chat::ChatExtensions::GetCreateTime(message)),
      Sender(std::move(sender)),
      SenderUID(message.sender_id),
      PublicId(message.username),
      Type(type) {}

GuildChatData::GuildChatData(const ChannelMessage& message, const ChatMessageData& content,
                             const GuildController& guild)
    : IGuildChatData(message, content.SenderName.value_or(""), ChatType::Left),
      ProfileImage(content.SenderAvatar.value_or("")),
      ProfileFlag(content.SenderFlag.value_or("")),
      Chat(content.MessageContent.value_or("")) {
    GuildChatData::Recognise(guild);
}

void GuildChatData::Recognise(const GuildController& guild) {
    const GuildInfoMemberData* member = FindSender(*this, guild);
    Type = guild.IsPlayer(SenderUID) ? ChatType::Right : TypeOf(member);
    if (!member) return;
    Sender = member->Name;
    ProfileImage = member->Avatar;
    ProfileFlag = member->RegionFlag;
}

std::string GuildChatData::GetChatTime(const Localization& texts) const {
    const TimeSpan age = std::max(DeviceUtcNow() - CreateTime, TimeSpan());  // the server's clock can be ahead
    return Metagame::MetagameUtil::PrettyStringFromSeconds(age, texts);
}

GuildChatNoticeData::GuildChatNoticeData(const ChannelMessage& message, const GuildController& guild)
    : IGuildChatData(message, "", ChatType::Notice), NoticeType(static_cast<ChatMessageType>(message.code)) {
    GuildChatNoticeData::Recognise(guild);
}

void GuildChatNoticeData::Recognise(const GuildController& guild) {
    if (const GuildInfoMemberData* member = FindSender(*this, guild)) Sender = member->Name;
}

GuildChatJoinRequestData::GuildChatJoinRequestData(const Metagame::GuildNotificationData& notification)
    : NotificationId(notification.Id),
      SenderPublicId(notification.SenderPublicId),
      ProfileImage(notification.SenderAvatar),
      UID(notification.SenderId) {
    Key = notification.Id;
    CreateTime = FromMillis(notification.Key());
    Sender = notification.SenderName;
    SenderUID = notification.SenderId;
    Type = ChatType::JoinRequest;
}

GuildChatEnergyData::GuildChatEnergyData(const GuildInfoMemberData& member, bool isOwn)
    : ProfileImage(member.Avatar), HelpCnt(member.Helpers()), AbleHelp(!isOwn && !member.HasHelped) {
    Key = KeyPrefix + member.RequestMessageKey;
    CreateTime = member.RequestedAt > 0 ? FromEpoch(member.RequestedAt) : DeviceUtcNow();
    Sender = member.Name;
    SenderUID = member.Uid;
    Type = isOwn ? ChatType::Energy : ChatType::EnergyRequest;
    RequestMessageKey = member.RequestMessageKey;
}

GuildChatEnergyData::GuildChatEnergyData(const ChannelMessage& message, const ChatMessageData& content, ChatType type)
    : IGuildChatData(message, message.username, type) {
    RequestMessageKey = ReadArguments<ReqExtraArgs>(content.MessageContent.value_or("")).requestMessageKey;
}

void GuildChatEnergyData::Recognise(const GuildController& guild) {
    const GuildInfoMemberData* member = FindSender(*this, guild);
    if (!member) return;
    Sender = member->Name;
    ProfileImage = member->Avatar;
}

GuildChatPackageData::GuildChatPackageData(const ChannelMessage& message, const ChatMessageData& content, ChatType type,
                                           bool receive)
    : IGuildChatData(message, message.username, type), Recieve(receive) {
    const auto arguments = ReadArguments<PackageExtraArgs>(content.MessageContent.value_or(""));
    DataKey = arguments.packageKey;
    RequestMessageKey = arguments.requestMessageKey;
}

GuildChatBingoNoticeData::GuildChatBingoNoticeData(const ChannelMessage& message)
    : IGuildChatData(message, "", ChatType::BingoNotice) {
    const auto arguments = ReadArguments<ExtraArgs>(message.content);
    Bid = arguments.bid;
    RewardItemType = arguments.reward_id;
    RewardItemCount = arguments.reward_cnt;
    RewardType = arguments.reward_color;
}

}  // namespace Marrowvale::Guild
