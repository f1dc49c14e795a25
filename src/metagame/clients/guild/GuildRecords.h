#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

#include "core/util/OrderedMap.h"
#include "model/people/PlayerOnlineStatus.h"

// Data about guilds that the back-end sends. All times are in Unix seconds, unless a comment says otherwise.
namespace Metagame {

enum class GuildJoinStatus : int32_t { NONE, REQUEST, ACCEPT, REJECT, BAN, LEAVE, KICK };
enum class GuildMemberType : int32_t { Leader, SubLeader, Member, Request, Banned };

// The error codes of requests about guilds.
enum class GuildErrorCode : int32_t {
    NONE = 0,
    UNKNOWN = 1,
    SUCCESS = 200,
    NOT_EXIST_USER = 9001,
    NOT_EXIST_GUILD = 9002,
    NOT_GUILD_USER = 9003,
    UNAUTHORIZED_GUILD_ACTION = 9004,
    MAX_GUILD_USER_COUNT = 9005,
    MAX_FREE_LIFE_COUNT = 9006,
    REQUEST_LIFE_COOL_TIME = 9007,
    NOT_EXIST_MESSAGE = 9008,
    MAX_RECEIVE_COUNT = 9009,
    ALREADY_SEND_HELP = 9010,
    NOT_EXIST_MESSAGE_TYPE = 9011,
    ALREADY_REQUEST_MESSAGE = 9012,
    BAN_GUILD_USER = 9013,
    ALREADY_JOINED_GUILD_USER = 9014,
    GUILD_NAME_IN_USE = 9015,
};

struct GuildMetadata {
    int32_t Min = 0;  // trophies needed to join
    int32_t GuildScore = 0;
    std::vector<std::string> BlockedIds, BanUsers;
    Utils::OrderedMap<std::string, int64_t> LeaveUsers, KickUsers, MemberLogs;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("min", self.Min);
        visit("guildscore", self.GuildScore);
        visit("blocked_ids", self.BlockedIds);
        visit("ban_users", self.BanUsers);
        visit("leave_users", self.LeaveUsers);
        visit("kick_users", self.KickUsers);
        visit("member_logs", self.MemberLogs);
    }
};

struct GuildData {
    std::string GuildId, CreatorId;
    std::string Name, Desc, Avatar;
    bool Open = false;  // whether players can join without approval
    int32_t UserCount = 0;
    int32_t MaxCount = 0;
    GuildJoinStatus JoinStatus = GuildJoinStatus::NONE;  // of the player who requested this data
    GuildMetadata Metadata;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("guild_id", self.GuildId);
        visit("creator_id", self.CreatorId);
        visit("name", self.Name);
        visit("desc", self.Desc);
        visit("avatar", self.Avatar);
        visit("open", self.Open);
        visit("user_count", self.UserCount);
        visit("max_count", self.MaxCount);
        visit("join_status", self.JoinStatus);
        visit("metadata", self.Metadata);
    }
};

// A member of a guild, or a player who has asked to join.
struct GuildInfoMemberData {
    std::string Uid;  // the player's id in the social service, or their public id if the first one is unknown
    std::string Name, Avatar, RegionFlag, PublicId;
    int32_t Trophies = 0;
    int32_t Earnings = 0;
    int64_t LastActiveTime = 0;
    PlayerOnlineStatus Status = PlayerOnlineStatus::Online;
    int32_t AssistCount = 0;
    int32_t HelpedCount = 0;  // number of helpers whose racket strings the player hasn't claimed yet
    int32_t HelperCount = 0;  // number of all helpers; 0 from older back-ends
    bool HasHelped = false;   // whether this device's player has helped; false from older back-ends
    std::string RequestMessageKey;
    int64_t RequestedAt = 0;
    GuildMemberType MemberType = GuildMemberType::Leader;
    std::string Stack;
    int32_t Rank = 0;

    int32_t Helpers() const { return std::max(HelperCount, HelpedCount); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("uid", self.Uid);
        visit("name", self.Name);
        visit("avatar", self.Avatar);
        visit("region_flag", self.RegionFlag);
        visit("public_id", self.PublicId);
        visit("trophies", self.Trophies);
        visit("earnings", self.Earnings);
        visit("last_active_time", self.LastActiveTime);
        visit("status", self.Status);
        visit("assist_count", self.AssistCount);
        visit("helped_count", self.HelpedCount);
        visit("helper_count", self.HelperCount);
        visit("has_helped", self.HasHelped);
        visit("request_message_key", self.RequestMessageKey);
        visit("requested_at", self.RequestedAt);
        visit("member_type", self.MemberType);
        visit("stack", self.Stack);
        visit("rank", self.Rank);
    }
};

struct GuildNotificationData {
    std::string Id;
    int32_t Code = 0;  // the kind of notification
    std::string SenderId, SenderPublicId, SenderName, SenderAvatar;
    std::string SendTime;
    std::string Content;

    // Returns when the notification was sent, in Unix milliseconds. Throws a DataError if SendTime is invalid.
    int64_t Key() const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("id", self.Id);
        visit("code", self.Code);
        visit("sender_id", self.SenderId);
        visit("sender_public_id", self.SenderPublicId);
        visit("sender_name", self.SenderName);
        visit("sender_avatar", self.SenderAvatar);
        visit("send_time", self.SendTime);
        visit("content", self.Content);
    }
};

struct GuildInfoResponse {
    GuildData Data;
    std::vector<GuildInfoMemberData> Members;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("data", self.Data);
        visit("members", self.Members);
    }
};

struct TranslateResponse {
    std::string From, To;  // language codes
    std::string Target;    // the translated text

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("from", self.From);
        visit("to", self.To);
        visit("target", self.Target);
    }
};

}  // namespace Metagame
