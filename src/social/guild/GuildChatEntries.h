#pragma once

#include "core/util/Localization.h"
#include "metagame/clients/guild/GuildRecords.h"
#include "social/chat/ChatMessages.h"

// The entries in the chat of a guild.
namespace Marrowvale::Guild {

class GuildController;
using Chat::ChatMessageData;
using Chat::ChatMessageType;

enum class ChatType : int32_t {
    Notice = 1,
    Energy,
    JoinRequest,  // visible only to leaders
    Left,         // another member's message
    Right,        // the player's own message
    EnergyRequest,
    Package,
    LeftLeader,
    LeftSubLeader,
    BingoNotice,
};

struct IGuildChatData {
    virtual ~IGuildChatData() = default;
    // Updates the sender's name and pictures from the guild's data, if the sender is still a member.
    virtual void Recognise(const GuildController& guild) {}

    // Returns a key for sorting entries by time. Entries with the same time are sorted by order of arrival.
    std::pair<DateTime, int32_t> Place() const { return {CreateTime, Index}; }

    std::string Key;
    DateTime CreateTime = {};
    int32_t Index = 0;      // order of arrival, used to sort entries with the same time
    std::string Sender;     // name of the sender
    std::string SenderUID;  // the sender's id in the social service, or in the back-end if the entry comes from there
    std::string PublicId;   // the sender's public id, if known
    ChatType Type = ChatType::Notice;
    std::string RequestMessageKey;  // id of the request for help or of the package that this entry is about

protected:
    IGuildChatData() = default;
    // Creates an entry from a message. Throws a DataError if the message's time is invalid.
    IGuildChatData(const Nakama::ChannelMessage& message, std::string sender, ChatType type);
};

struct GuildChatData : IGuildChatData {
    GuildChatData() = default;
    // Takes the sender's name and pictures from the guild's data if possible, and otherwise from the message.
    GuildChatData(const Nakama::ChannelMessage& message, const ChatMessageData& content, const GuildController& guild);
    void Recognise(const GuildController& guild) override;

    std::string ProfileImage, ProfileFlag;
    std::string Chat;

    // Describes how long ago the message was sent.
    std::string GetChatTime(const Localization& texts) const;
};

struct GuildChatNoticeData : IGuildChatData {
    GuildChatNoticeData() = default;
    GuildChatNoticeData(const Nakama::ChannelMessage& message, const GuildController& guild);
    void Recognise(const GuildController& guild) override;

    ChatMessageType NoticeType = ChatMessageType::GUILD_NOTICE;
};

struct GuildChatJoinRequestData : IGuildChatData {
    GuildChatJoinRequestData() = default;
    explicit GuildChatJoinRequestData(const Metagame::GuildNotificationData& notification);

    std::string NotificationId;
    std::string SenderPublicId;
    std::string ProfileImage;
    std::string UID;
    bool IsAnswered = false;  // whether a leader's answer is currently being sent
};

struct GuildChatEnergyData : IGuildChatData {
    GuildChatEnergyData() = default;
    // Creates an entry for a member who has asked for help. isOwn is true if the member is this device's player, whose
    // entry looks different.
    GuildChatEnergyData(const Metagame::GuildInfoMemberData& member, bool isOwn);
    GuildChatEnergyData(const Nakama::ChannelMessage& message, const ChatMessageData& content, ChatType type);
    void Recognise(const GuildController& guild) override;

    static constexpr const char* KeyPrefix = "help ";  // no other entry's key starts with it
    static constexpr int32_t MostHelpers = 5;
    // Whether this device's player can help.
    bool MayHelp() const { return AbleHelp && HelpCnt < MostHelpers; }

    std::string ProfileImage;
    int32_t HelpCnt = 0;  // number of members who have helped
    bool AbleHelp = false;
    bool HelpReward = false;
};

struct GuildChatPackageData : IGuildChatData {
    GuildChatPackageData() = default;
    GuildChatPackageData(const Nakama::ChannelMessage& message, const ChatMessageData& content, ChatType type,
                         bool receive);

    struct PackageExtraArgs {
        std::string packageKey, requestMessageKey;
        FIELDS(packageKey, requestMessageKey)
    };

    bool Recieve = false;
    std::string DataKey;
    bool Reward = false;
};

struct GuildChatBingoNoticeData : IGuildChatData {
    GuildChatBingoNoticeData() = default;
    explicit GuildChatBingoNoticeData(const Nakama::ChannelMessage& message);

    struct ExtraArgs {
        int32_t bid = 0;
        std::string reward_id;
        int32_t reward_cnt = 0, reward_color = 0;
        FIELDS(bid, reward_id, reward_cnt, reward_color)
    };

    int32_t Bid = 0;
    std::string RewardItemType;
    int32_t RewardItemCount = 0, RewardType = 0;
};

}  // namespace Marrowvale::Guild
