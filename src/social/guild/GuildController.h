#pragma once

#include <map>
#include <typeindex>

#include "core/tasks/Singleton.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/guild/GuildClient.h"
#include "platform/loop/Cancellation.h"
#include "platform/loop/Observable.h"
#include "social/guild/GuildChatEntries.h"
#include "social/guild/GuildHelp.h"
#include "social/guild/GuildInfoData.h"

namespace Marrowvale::Guild {

// The result of a request. Contains the reply, or an error code if the request was refused. Both are empty if there was
// no response in time.
template <class Reply>
struct Answer {
    std::optional<Reply> reply = {};
    std::string code = {};
};

struct JoinGuildResponse {
    std::optional<GuildData> Data = {};  // empty if a leader must first accept the player
};

// Contains the data and the chat of the player's guild, and the data of another guild that the player is looking at.
// Sends all requests about guilds.
//
// If guildId is omitted, functions use the player's own guild. If uid is omitted, they use the id of this device's
// player. A uid can be an id in the social service or a public id.
class GuildController final : public AutoCreateManager<GuildController> {
public:
    using Token = Platform::CancellationToken;
    // A section of the guild screen, identified by the type of its view.
    using Section = std::optional<std::type_index>;

    GuildInfoData GuildInfo, GuildInfoOther;
    // The entries in the guild's chat, by key.
    std::map<std::string, std::shared_ptr<IGuildChatData>> GuildChatList;
    Platform::Observable<int32_t> PendingShowCnt;  // number of unread messages and requests in the chat
    Platform::Event<const Section&> ForceRefreshAction;
    bool NeedRefresh = false;            // whether the guild screen must be refreshed
    Platform::Event<> AccountLoaded;     // fired when the game has reconnected to the back-end
    Platform::Event<> GuildInfoArrived;  // fired when the data of the player's own guild has been received

    // Resets everything for a new player. showMessage is a callback that shows a localized text. Its argument is the
    // key of that text.
    void Init(std::shared_ptr<Metagame::CacheCollection> caches, std::shared_ptr<Metagame::GuildClient> guildClient,
              std::function<void(const std::string& key)> showMessage);
    // Disconnects the chat and clears all data. Call this before the connection to the back-end is closed.
    void End() { Init(nullptr, nullptr, {}); }

    bool HasGuild() const { return !GuildId().empty(); }
    std::string GuildId() const { return caches ? caches->PlayerCache.GuildId() : ""; }
    void SetGuildId(const std::string& guildId);
    std::string Uid() const;
    // Whether `user` is one of the ids of this device's player.
    bool IsPlayer(const std::string& user) const;
    const std::vector<GuildInfoMemberData>& GuildMemberList() const { return GuildInfo.GuildMembers; }
    bool IsLastGuildMember() const { return GuildInfo.GuildMembers.size() == 1; }
    void ForceRefresh(const Section& section = {}) { ForceRefreshAction(section); }

    // Returns the data of a member, or null if there is no such member.
    const GuildInfoMemberData* GetGuildMember(const std::string& uid = {}, const std::string& guildId = {}) const;
    const GuildInfoData& GetGuildInfo(const std::string& guildId) const;
    GuildMemberType FindMemberType(const std::string& uid = {}, const std::string& guildId = {}) const;
    // Whether this member is the leader or a sub-leader.
    bool IsLeader(const std::string& guildId = {}, const std::string& uid = {}) const;
    std::string FindMemberName(const std::string& uid = {}, const std::string& guildId = {}) const;
    std::string FindMemberAvatar(const std::string& uid = {}, const std::string& guildId = {}) const;
    // Guild members help each other by giving racket strings. Returns the number of helpers whose strings this member
    // hasn't claimed yet, or 0 if requestMessageKey isn't the member's current request for help.
    int32_t FindMemberHelpedCount(const std::string& uid, const std::string& requestMessageKey,
                                  const std::string& guildId = {}) const;
    std::vector<GuildInfoMemberData> FindMembersByType(GuildMemberType type, const std::string& guildId = {}) const;
    bool IsInMember(const std::string& uid, const std::string& guildId = {}) const {
        return GetGuildMember(uid, guildId) != nullptr;
    }
    void RemoveMemeber(const std::string& uid);
    void ClearGuildInfo();

    // The functions from here to RemoveLeaderMessages are about entries in the chat.
    bool HasJoinReqFromUser(const std::string& uid, const std::string& guildId = {}) const;
    void RemoveJoinReq(const std::string& uid);
    void RemoveEnergyReq(const std::string& uid);
    std::shared_ptr<IGuildChatData> FindEnergyRequestUser(const SendExtraArgs& request) const;
    std::shared_ptr<IGuildChatData> FindPackage(const SendExtraArgs& request) const;
    // If the player isn't a leader, removes the entries that they aren't allowed to see: requests to join, and packages
    // from before the player joined.
    void RemoveLeaderMessages();

    void AddPendingShow(const IGuildChatData& entry);
    void RemovePendingShow(const IGuildChatData& entry);
    void CheckPendingShow();
    void ShownAllPendingShow();

    // The functions from here to Translate send requests to the back-end. They stop waiting for the reply after ten
    // seconds, or when the token is cancelled.
    using GuildList = std::optional<std::vector<GuildData>>;
    Platform::Task<GuildList> ReqGuildList(bool recommended, Token token = {});
    Platform::Task<GuildList> ReqGuildSearchList(std::string name, Token token = {});
    Platform::Task<bool> ReqGuildInfo(std::string guildId, Token token = {});
    using Look = Metagame::GuildClient::Look;
    Platform::Task<Answer<Metagame::GuildInfoResponse>> CreateGuildAsync(Look look, Token token = {});
    Platform::Task<Answer<Metagame::GuildInfoResponse>> UpdateGuildAsync(Look look, Token token = {});
    Platform::Task<bool> ReqLeaveGuild(std::string guildId = {}, Token token = {});
    Platform::Task<Answer<JoinGuildResponse>> ReqJoinGuild(std::string guildId, Token token = {});
    Platform::Task<bool> ReqAcceptJoinUser(std::string uid, std::string publicId, std::string notificationId,
                                           Token token = {});
    Platform::Task<bool> ReqRejectJoinUser(std::string guildId, std::string adminUid, std::string uid,
                                           std::string publicId, std::string notificationId, Token token = {});
    Platform::Task<bool> ReqPromoteMemeber(std::string uid, Token token = {});
    Platform::Task<bool> ReqDemoteMemeber(std::string uid, Token token = {});
    Platform::Task<bool> ReqKickUser(std::string uid, std::string publicId, Token token = {});
    Platform::Task<> ReqBan(std::string uid, Token token = {});
    using Notifications = std::optional<std::vector<Metagame::GuildNotificationData>>;
    Platform::Task<Notifications> ReqGuildNotifications(std::string uid, std::string guildId, Token token = {});
    Platform::Task<bool> ReqGuildHelp(std::string requestType, Token token = {});
    Platform::Task<bool> SendGuildHelp(std::string requestKey, Token token = {});
    // Returns the number of racket strings that the player has received, or nullopt if the request failed.
    Platform::Task<std::optional<int32_t>> ClaimGuildHelp(std::string requestKey, Token token = {});
    Platform::Task<std::optional<Metagame::TranslateResponse>> Translate(std::string language, std::string text,
                                                                         Token token = {});
    // Updates the data of the player's own guild in the background. Does nothing if the player has no guild.
    void CacheGuildInfo(Token token = {});
    // Deletes notifications from the social service. Returns whether this succeeded.
    Platform::Task<bool> ConsumeNotifications(std::vector<std::string> ids);

    // Waits until the condition is true, which is checked once per frame. Returns true if the time ran out or the token
    // was cancelled before that, and false otherwise.
    Platform::Task<bool> WaitUntilOrTimeout(std::function<bool()> condition, Token token, float seconds);
    void ShowMessage(const std::string& key) const;
    static std::string GetGuildToastMessageKey(int32_t guildError);

private:
    using Client = Metagame::GuildClient;
    // Calls `send` with a success and a failure callback, and waits until one of them is called.
    template <class Reply, class Send>
    Platform::Task<Answer<Reply>> Request(Send send, Token token);
    // RequestChange sends a request whose reply has no content, and returns whether the request has succeeded.
    using SendChange = std::function<void(Client&, Metagame::Success<> success, Metagame::Failure failure)>;
    Platform::Task<bool> RequestChange(SendChange send, Token token);
    void Enter(const GuildData& guild);
    void Forget();
    void TakeOwnInfo(Metagame::GuildInfoResponse response);
    void UpdateEnergyReqs();
    void ForgetSettledEnergyReqs();
    std::shared_ptr<IGuildChatData> FindEntry(const std::function<bool(const IGuildChatData&)>& isMeant) const;
    void ConsumeInBackground(const std::string& notificationId);

    std::shared_ptr<Metagame::CacheCollection> caches;
    std::shared_ptr<Metagame::GuildClient> guildClient;
    std::function<void(const std::string&)> showMessage;
    std::map<std::string, bool> pendingShowDict;  // whether the player has seen each chat entry, by key
};

namespace GameGuildUtils {

GuildInfoData ConvertData(Metagame::GuildInfoResponse response);
std::vector<GuildEnergyData> ConvertData(const std::vector<GetHelpMembers>& members);

}  // namespace GameGuildUtils

}  // namespace Marrowvale::Guild
