#include "social/guild/GuildController.h"

#include <algorithm>

#include "core/logging/Logger.h"
#include "social/NakamaSessionApi.h"
#include "social/chat/ChatController.h"

namespace Marrowvale::Guild {

namespace {

const std::string& OrOwn(const std::string& id, const std::string& own) { return id.empty() ? own : id; }

}  // namespace

void GuildController::Init(std::shared_ptr<Metagame::CacheCollection> newCaches,
                           std::shared_ptr<Metagame::GuildClient> client,
                           std::function<void(const std::string&)> show) {
    if (auto* chat = Chat::ChatController::Instance(GetEngine())) chat->Disconnect();
    caches = std::move(newCaches);
    guildClient = std::move(client);
    showMessage = std::move(show);
    GuildInfo = GuildInfoOther = {};
    GuildChatList.clear();
    pendingShowDict.clear();
    CheckPendingShow();
    NeedRefresh = false;
}

void GuildController::SetGuildId(const std::string& guildId) {
    if (caches) caches->PlayerCache.SetGuildId(guildId);
}

std::string GuildController::Uid() const {
    const auto* session = NakamaSessionApi::Instance(GetEngine());
    return session ? session->Uid() : "";
}

bool GuildController::IsPlayer(const std::string& user) const {
    return !user.empty() && (user == Uid() || (caches && user == caches->PlayerCache.PublicId()));
}

const GuildInfoData& GuildController::GetGuildInfo(const std::string& guildId) const {
    return guildId == GuildId() ? GuildInfo : GuildInfoOther;
}

const GuildInfoMemberData* GuildController::GetGuildMember(const std::string& uid, const std::string& guildId) const {
    const auto& members = GetGuildInfo(OrOwn(guildId, GuildId())).GuildMembers;
    const bool isPlayer = uid.empty() || IsPlayer(uid);
    const auto isMeant = [&](const std::string& id) { return isPlayer ? IsPlayer(id) : id == uid; };
    const auto member = std::ranges::find_if(
        members, [&](const GuildInfoMemberData& other) { return isMeant(other.Uid) || isMeant(other.PublicId); });
    return member == members.end() ? nullptr : &*member;
}

GuildMemberType GuildController::FindMemberType(const std::string& uid, const std::string& guildId) const {
    const auto* member = GetGuildMember(uid, guildId);
    return member ? member->MemberType : GuildMemberType::Member;
}

bool GuildController::IsLeader(const std::string& guildId, const std::string& uid) const {
    return FindMemberType(uid, guildId) <= GuildMemberType::SubLeader;
}

std::string GuildController::FindMemberName(const std::string& uid, const std::string& guildId) const {
    const auto* member = GetGuildMember(uid, guildId);
    return member ? member->Name : "";
}

std::string GuildController::FindMemberAvatar(const std::string& uid, const std::string& guildId) const {
    const auto* member = GetGuildMember(uid, guildId);
    return member ? member->Avatar : "";
}

int32_t GuildController::FindMemberHelpedCount(const std::string& uid, const std::string& requestMessageKey,
                                               const std::string& guildId) const {
    const auto* member = GetGuildMember(uid, guildId);
    return member && member->RequestMessageKey == requestMessageKey ? member->HelpedCount : 0;
}

std::vector<GuildInfoMemberData> GuildController::FindMembersByType(GuildMemberType type,
                                                                    const std::string& guildId) const {
    std::vector<GuildInfoMemberData> found;
    std::ranges::copy_if(GetGuildInfo(OrOwn(guildId, GuildId())).GuildMembers, std::back_inserter(found),
                         [&](const auto& member) { return member.MemberType == type; });
    return found;
}

void GuildController::RemoveMemeber(const std::string& uid) {
    std::erase_if(GuildInfo.GuildMembers, [&](const auto& member) { return member.Uid == uid; });
}

void GuildController::ClearGuildInfo() {
    GuildInfo.GuildMembers.clear();
    GuildChatList.clear();
    ForgetSettledEnergyReqs();
}

std::shared_ptr<IGuildChatData> GuildController::FindEntry(
    const std::function<bool(const IGuildChatData&)>& isMeant) const {
    for (const auto& [key, entry] : GuildChatList) {
        if (isMeant(*entry)) return entry;
    }
    return nullptr;
}

bool GuildController::HasJoinReqFromUser(const std::string& uid, const std::string& guildId) const {
    const auto isHis = [&](const auto& entry) { return entry.Type == ChatType::JoinRequest && entry.SenderUID == uid; };
    return FindEntry(isHis) || IsInMember(uid, guildId);
}

void GuildController::RemoveJoinReq(const std::string& uid) {
    const auto request =
        FindEntry([&](const auto& entry) { return entry.Type == ChatType::JoinRequest && entry.SenderUID == uid; });
    if (!request) return;
    GuildChatList.erase(request->Key);
    RemovePendingShow(*request);
    Chat::ChatController::Instance(GetEngine())->NotifyRefreshChat(true);
}

void GuildController::RemoveEnergyReq(const std::string& uid) {
    const auto request = FindEntry([&](const auto& entry) {
        return (entry.Type == ChatType::EnergyRequest || entry.Type == ChatType::Energy) && entry.SenderUID == uid;
    });
    if (request) GuildChatList.erase(request->Key);
}

// Updates the chat's entries about requests for help. There is one entry for each member whose request for help isn't
// finished yet.
void GuildController::UpdateEnergyReqs() {
    const auto isSettled = [this](const auto& entry) {
        const auto* request = dynamic_cast<const GuildChatEnergyData*>(entry.second.get());
        const auto* member = request ? GetGuildMember(request->SenderUID) : nullptr;
        return request && (!member || member->RequestMessageKey != request->RequestMessageKey);
    };
    std::erase_if(GuildChatList, isSettled);
    for (const GuildInfoMemberData& member : GuildMemberList()) {
        if (member.RequestMessageKey.empty()) continue;
        const bool isOwn = &member == GetGuildMember();
        auto request = std::dynamic_pointer_cast<GuildChatEnergyData>(
            FindEnergyRequestUser({.requestMessageKey = member.RequestMessageKey}));
        if (request) {
            request->HelpCnt = member.Helpers();
            request->AbleHelp &= !member.HasHelped;
        } else {
            request = std::make_shared<GuildChatEnergyData>(member, isOwn);
            GuildChatList[request->Key] = request;
        }
        // Count requests that the player can answer, and racket strings that they can take.
        const bool isWaiting = isOwn ? member.HelpedCount > 0 : request->MayHelp();
        isWaiting ? AddPendingShow(*request) : RemovePendingShow(*request);
    }
    ForgetSettledEnergyReqs();
}

// Stops counting requests for help that are no longer in the chat.
void GuildController::ForgetSettledEnergyReqs() {
    std::erase_if(pendingShowDict, [this](const auto& entry) {
        return entry.first.starts_with(GuildChatEnergyData::KeyPrefix) && !GuildChatList.contains(entry.first);
    });
    CheckPendingShow();
}

std::shared_ptr<IGuildChatData> GuildController::FindEnergyRequestUser(const SendExtraArgs& request) const {
    return FindEntry([&](const auto& entry) {
        return (entry.Type == ChatType::Energy || entry.Type == ChatType::EnergyRequest) &&
               entry.RequestMessageKey == request.requestMessageKey;
    });
}

std::shared_ptr<IGuildChatData> GuildController::FindPackage(const SendExtraArgs& request) const {
    return FindEntry([&](const auto& entry) {
        return entry.Type == ChatType::Package && entry.RequestMessageKey == request.requestMessageKey;
    });
}

void GuildController::RemoveLeaderMessages() {
    if (IsLeader()) return;
    std::erase_if(GuildChatList, [](const auto& entry) { return entry.second->Type == ChatType::JoinRequest; });
    if (!GuildInfo.Guild) return;
    for (const auto& [member, since] : GuildInfo.Guild->Metadata.MemberLogs) {
        if (!IsPlayer(member)) continue;
        std::erase_if(GuildChatList, [begin = FromEpoch(since)](const auto& entry) {
            return entry.second->Type == ChatType::Package && entry.second->CreateTime < begin;
        });
    }
}

void GuildController::AddPendingShow(const IGuildChatData& entry) {
    if (pendingShowDict.emplace(entry.Key, false).second) CheckPendingShow();
}

void GuildController::RemovePendingShow(const IGuildChatData& entry) {
    if (pendingShowDict.erase(entry.Key) > 0) CheckPendingShow();
}

void GuildController::CheckPendingShow() {
    const auto isNew = [](const auto& entry) { return !entry.second; };
    PendingShowCnt.Set(static_cast<int32_t>(std::ranges::count_if(pendingShowDict, isNew)));
}

void GuildController::ShownAllPendingShow() {
    for (auto& [key, isShown] : pendingShowDict) isShown = true;
    CheckPendingShow();
}

void GuildController::ShowMessage(const std::string& key) const {
    if (showMessage) showMessage(key);
}

std::string GuildController::GetGuildToastMessageKey(int32_t guildError) {
    using Metagame::GuildErrorCode;
    switch (static_cast<GuildErrorCode>(guildError)) {
        case GuildErrorCode::NOT_EXIST_USER: return "GuildErrorMessage_NoneUser";
        case GuildErrorCode::NOT_EXIST_GUILD: return "GuildJoinErrorLost";
        case GuildErrorCode::NOT_GUILD_USER: return "GuildErrorMessage_NotGuildUser";
        case GuildErrorCode::UNAUTHORIZED_GUILD_ACTION: return "GuildErrorMessage_NoPermission";
        case GuildErrorCode::MAX_GUILD_USER_COUNT: return "GuildErrorMessage_MaxUser";
        case GuildErrorCode::MAX_FREE_LIFE_COUNT: return "GuildErrorMessage_MaxEnergy";
        case GuildErrorCode::REQUEST_LIFE_COOL_TIME: return "GuildErrorMessage_EnergyCoolTime";
        case GuildErrorCode::NOT_EXIST_MESSAGE: return "GuildErrorMessage_NotExitMessage";
        case GuildErrorCode::MAX_RECEIVE_COUNT: return "GuildErrorMessage_MaxReceiveCount";
        case GuildErrorCode::ALREADY_SEND_HELP: return "GuildErrorMessage_AlreadySendHelp";
        case GuildErrorCode::NOT_EXIST_MESSAGE_TYPE: return "GuildErrorMessage_NotExitMessageType";
        case GuildErrorCode::ALREADY_REQUEST_MESSAGE: return "GuildErrorMessage_AlreadyRequestMessage";
        case GuildErrorCode::BAN_GUILD_USER: return "GuildErrorMessage_BanGuildUser";
        case GuildErrorCode::ALREADY_JOINED_GUILD_USER: return "GuildErrorMessage_AlreadyJoinedGuildUser";
        case GuildErrorCode::GUILD_NAME_IN_USE: return "group name in use";
        default: return "error";
    }
}

GuildInfoData GameGuildUtils::ConvertData(Metagame::GuildInfoResponse response) {
    return {std::move(response.Data), std::move(response.Members)};
}

std::vector<GuildEnergyData> GameGuildUtils::ConvertData(const std::vector<GetHelpMembers>& members) {
    return {members.begin(), members.end()};
}

}  // namespace Marrowvale::Guild
