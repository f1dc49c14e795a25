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

// What came of a request: a reply, or the code of its refusal, or neither when there was no answer in time.
template <class Reply>
struct Answer {
    std::optional<Reply> reply = {};
    std::string code = {};
};

struct JoinGuildResponse {
    std::optional<GuildData> Data = {};  // none while the leaders have not let him in
};

// The player's guild, another one that he looks at, and his guild's chat. What he asks of guilds goes this way.
//
// Where a guild may be named, an empty name means the player's own; an empty user means himself. A user is named by the
// id that the back-end has for him, or by his public id.
class GuildController final : public AutoCreateManager<GuildController> {
public:
    using Token = Platform::CancellationToken;
    // By which the guild's tab knows its sections.
    using Section = std::optional<std::type_index>;

    GuildInfoData GuildInfo, GuildInfoOther;
    // By their keys.
    std::map<std::string, std::shared_ptr<IGuildChatData>> GuildChatList;
    Platform::Observable<int32_t> PendingShowCnt;  // entries that the player has not seen
    Platform::Event<const Section&> ForceRefreshAction;
    bool NeedRefresh = false;            // the player has joined a guild or left one
    Platform::Event<> AccountLoaded;     // anew, after the connection had broken
    Platform::Event<> GuildInfoArrived;  // of the player's own guild; the chat's entries know its members too

    // Begins anew for a player, of whom nothing is known yet. Messages are keys of texts.
    void Init(std::shared_ptr<Metagame::CacheCollection> caches, std::shared_ptr<Metagame::GuildClient> guildClient,
              std::function<void(const std::string& key)> showMessage);
    // Before the connection to the back-end ends.
    void End() { Init(nullptr, nullptr, {}); }

    bool HasGuild() const { return !GuildId().empty(); }
    std::string GuildId() const { return caches ? caches->PlayerCache.GuildId() : ""; }
    void SetGuildId(const std::string& guildId);
    std::string Uid() const;
    // Whether one of his ids is meant.
    bool IsPlayer(const std::string& user) const;
    const std::vector<GuildInfoMemberData>& GuildMemberList() const { return GuildInfo.GuildMembers; }
    bool IsLastGuildMember() const { return GuildInfo.GuildMembers.size() == 1; }
    void ForceRefresh(const Section& section = {}) { ForceRefreshAction(section); }

    // Nothing when there is no such member.
    const GuildInfoMemberData* GetGuildMember(const std::string& uid = {}, const std::string& guildId = {}) const;
    const GuildInfoData& GetGuildInfo(const std::string& guildId) const;
    GuildMemberType FindMemberType(const std::string& uid = {}, const std::string& guildId = {}) const;
    // Or his deputy.
    bool IsLeader(const std::string& guildId = {}, const std::string& uid = {}) const;
    std::string FindMemberName(const std::string& uid = {}, const std::string& guildId = {}) const;
    std::string FindMemberAvatar(const std::string& uid = {}, const std::string& guildId = {}) const;
    // To this request; 0 when he has another one.
    int32_t FindMemberHelpedCount(const std::string& uid, const std::string& requestMessageKey,
                                  const std::string& guildId = {}) const;
    std::vector<GuildInfoMemberData> FindMembersByType(GuildMemberType type, const std::string& guildId = {}) const;
    bool IsInMember(const std::string& uid, const std::string& guildId = {}) const {
        return GetGuildMember(uid, guildId) != nullptr;
    }
    void RemoveMemeber(const std::string& uid);
    void ClearGuildInfo();

    // The chat's entries.
    bool HasJoinReqFromUser(const std::string& uid, const std::string& guildId = {}) const;
    void RemoveJoinReq(const std::string& uid);
    void RemoveEnergyReq(const std::string& uid);
    std::shared_ptr<IGuildChatData> FindEnergyRequestUser(const SendExtraArgs& request) const;
    std::shared_ptr<IGuildChatData> FindPackage(const SendExtraArgs& request) const;
    // From the chat of somebody who is no leader, with what was there before him.
    void RemoveLeaderMessages();

    void AddPendingShow(const IGuildChatData& entry);
    void RemovePendingShow(const IGuildChatData& entry);
    void CheckPendingShow();
    void ShownAllPendingShow();

    // Requests. Each has an answer within ten seconds, or none. A cancelled token ends the wait.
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
    // So many strings.
    Platform::Task<std::optional<int32_t>> ClaimGuildHelp(std::string requestKey, Token token = {});
    Platform::Task<std::optional<Metagame::TranslateResponse>> Translate(std::string language, std::string text,
                                                                         Token token = {});
    // The player's own guild, if he has one. Nobody waits for it.
    void CacheGuildInfo(Token token = {});
    // Deletes them in the social service.
    Platform::Task<bool> ConsumeNotifications(std::vector<std::string> ids);

    // True when the condition did not come true in time, or the wait was cancelled. Tested once a frame.
    Platform::Task<bool> WaitUntilOrTimeout(std::function<bool()> condition, Token token, float seconds);
    void ShowMessage(const std::string& key) const;
    static std::string GetGuildToastMessageKey(int32_t guildError);

private:
    using Client = Metagame::GuildClient;
    // Sends it with callbacks for its reply and its refusal.
    template <class Reply, class Send>
    Platform::Task<Answer<Reply>> Request(Send send, Token token);
    // The same for one that has no reply but that it was done.
    using SendChange = std::function<void(Client&, Metagame::Success<> success, Metagame::Failure failure)>;
    Platform::Task<bool> RequestChange(SendChange send, Token token);
    void Enter(const GuildData& guild);
    void Forget();
    void TakeOwnInfo(Metagame::GuildInfoResponse response);
    void UpdateEnergyReqs();
    std::shared_ptr<IGuildChatData> FindEntry(const std::function<bool(const IGuildChatData&)>& isMeant) const;
    void ConsumeInBackground(const std::string& notificationId);

    std::shared_ptr<Metagame::CacheCollection> caches;
    std::shared_ptr<Metagame::GuildClient> guildClient;
    std::function<void(const std::string&)> showMessage;
    std::map<std::string, bool> pendingShowDict;  // whether the entry of a key was shown
};

namespace GameGuildUtils {

GuildInfoData ConvertData(Metagame::GuildInfoResponse response);
std::vector<GuildEnergyData> ConvertData(const std::vector<GetHelpMembers>& members);

}  // namespace GameGuildUtils

}  // namespace Marrowvale::Guild
