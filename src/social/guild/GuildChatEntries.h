#pragma once

#include "core/util/Localization.h"
#include "metagame/clients/guild/GuildRecords.h"
#include "social/chat/ChatMessages.h"

// What a guild's chat shows, an entry a line.
namespace Marrowvale::Guild {

class GuildController;
using Chat::ChatMessageData;
using Chat::ChatMessageType;

enum class ChatType : int32_t {
    Notice = 1,
    Energy,
    JoinRequest,  // for leaders
    Left,         // a member's message
    Right,        // the player's own
    EnergyRequest,
    Package,
    LeftLeader,
    LeftSubLeader,
    BingoNotice,
};

struct IGuildChatData {
    virtual ~IGuildChatData() = default;
    // Takes what is known of the sender, as long as he is in the guild.
    virtual void Recognise(const GuildController& guild) {}

    // By which the chat is sorted.
    std::pair<DateTime, int32_t> Place() const { return {CreateTime, Index}; }

    std::string Key;
    DateTime CreateTime = {};
    int32_t Index = 0;      // among those of one time: as they came
    std::string Sender;     // his name
    std::string SenderUID;  // as whoever told of it knows him: the social service, or the back-end
    std::string PublicId;   // his too, where it is known
    ChatType Type = ChatType::Notice;
    std::string RequestMessageKey;  // ties an entry to the request that it answers

protected:
    IGuildChatData() = default;
    // Of a message. Throws a DataError when its time is none.
    IGuildChatData(const Nakama::ChannelMessage& message, std::string sender, ChatType type);
};

struct GuildChatData : IGuildChatData {
    GuildChatData() = default;
    // Who writes is looked up in the player's guild.
    GuildChatData(const Nakama::ChannelMessage& message, const ChatMessageData& content, const GuildController& guild);
    void Recognise(const GuildController& guild) override;

    std::string ProfileImage, ProfileFlag;
    std::string Chat;

    // How long ago it was written.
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
    bool IsAnswered = false;  // the back-end hears of it just now
};

struct GuildChatEnergyData : IGuildChatData {
    GuildChatEnergyData() = default;
    // Of a member who waits for help. He sees his own request in another way.
    GuildChatEnergyData(const Metagame::GuildInfoMemberData& member, bool isOwn);
    GuildChatEnergyData(const Nakama::ChannelMessage& message, const ChatMessageData& content, ChatType type);
    void Recognise(const GuildController& guild) override;

    std::string ProfileImage;
    int32_t HelpCnt = 0;  // so many have helped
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
