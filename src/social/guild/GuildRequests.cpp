#include "core/logging/Logger.h"
#include "core/net/PitayaCodes.h"
#include "platform/loop/Engine.h"
#include "social/NakamaSessionApi.h"
#include "social/chat/ChatController.h"
#include "social/guild/GuildController.h"

namespace Marrowvale::Guild {

using OnFailure = Metagame::Failure;
using Metagame::GuildInfoResponse;
using Metagame::Success;
using Platform::Task;

namespace {

constexpr float ResponseTimeout = 10.0f;  // in seconds

}  // namespace

Task<bool> GuildController::WaitUntilOrTimeout(std::function<bool()> condition, Token token, float seconds) {
    Platform::CancellationSource end{token};
    end.CancelAfter(GetEngine(), seconds);
    co_return co_await Platform::IsCancelled(Platform::WaitUntil(GetEngine(), condition, end.Token()));
}

template <class Reply, class Send>
Task<Answer<Reply>> GuildController::Request(Send send, Token token) {
    token.ThrowIfCancelled();
    const auto answer = std::make_shared<Answer<Reply>>();
    const auto client = guildClient;
    if (!client) co_return *answer;
    send(
        *client, [answer](const auto&... reply) { answer->reply = Reply{reply...}; },
        [answer](const std::string& code, const boost::json::object&) { answer->code = code; });
    const std::function<bool()> isThere = [answer] { return answer->reply || !answer->code.empty(); };
    co_await WaitUntilOrTimeout(isThere, token, ResponseTimeout);
    // Ignore the reply if another player has logged in on this device in the meantime.
    if (client != guildClient) co_return Answer<Reply>();
    co_return *answer;
}

Task<bool> GuildController::RequestChange(SendChange send, Token token) {
    struct Done {};
    const Answer<Done> answer = co_await Request<Done>(send, token);
    co_return answer.reply.has_value();
}

void GuildController::Enter(const GuildData& guild) {
    SetGuildId(guild.GuildId);
    caches->PlayerCache.SetGuildName(guild.Name);
    caches->PlayerCache.SetGuildAvatar(guild.Avatar);
}

void GuildController::Forget() {
    Chat::ChatController::Instance(GetEngine())->Disconnect();
    ClearGuildInfo();
    Enter({});
}

void GuildController::TakeOwnInfo(GuildInfoResponse response) {
    // A leader might have changed the guild's name or badge.
    auto& player = caches->PlayerCache;
    if (player.GuildName() != response.Data.Name) player.SetGuildName(response.Data.Name);
    if (player.GuildAvatar() != response.Data.Avatar) player.SetGuildAvatar(response.Data.Avatar);
    GuildInfo = GameGuildUtils::ConvertData(std::move(response));
    for (const auto& [key, entry] : GuildChatList) entry->Recognise(*this);
    UpdateEnergyReqs();
    GuildInfoArrived();
}

Task<GuildController::GuildList> GuildController::ReqGuildList(bool recommended, Token token) {
    const auto send = [uid = Uid(), recommended](Client& client, auto success, OnFailure failure) {
        client.ListUserGuilds(uid, recommended, success, failure);
    };
    const std::string before = GuildId();
    GuildList guilds = (co_await Request<std::vector<GuildData>>(send, token)).reply;
    if (!guilds || GuildId() != before) co_return guilds;
    const auto own = std::ranges::find(*guilds, GuildJoinStatus::ACCEPT, &GuildData::JoinStatus);
    const bool isIn = own != guilds->end();
    if (isIn ? own->GuildId == before : before.empty()) co_return guilds;
    // The caches are outdated, because the game wasn't notified of a change: a leader has accepted the player into a
    // guild, or has removed the player from their guild.
    if (!before.empty()) Forget();
    if (isIn) {
        Enter(*own);
    } else {
        ShowMessage("guild_no_longer_in");
    }
    ForceRefresh();
    co_return guilds;
}

Task<GuildController::GuildList> GuildController::ReqGuildSearchList(std::string name, Token token) {
    const auto send = [uid = Uid(), name](Client& client, auto success, OnFailure failure) {
        client.SearchGuilds(uid, name, success, failure);
    };
    co_return (co_await Request<std::vector<GuildData>>(send, token)).reply;
}

Task<bool> GuildController::ReqGuildInfo(std::string guildId, Token token) {
    if (guildId.empty()) co_return false;
    const auto send = [uid = Uid(), guildId](Client& client, auto success, OnFailure failure) {
        client.GuildInfo(uid, guildId, success, failure);
    };
    const Answer<GuildInfoResponse> answer = co_await Request<GuildInfoResponse>(send, token);
    if (!answer.reply) co_return false;
    if (guildId == GuildId()) {
        TakeOwnInfo(*answer.reply);
    } else {
        GuildInfoOther = GameGuildUtils::ConvertData(*answer.reply);
    }
    co_return true;
}

Task<Answer<GuildInfoResponse>> GuildController::CreateGuildAsync(Look look, Token token) {
    const auto send = [this, look](Client& client, auto success, OnFailure failure) {
        client.CreateGuild(Uid(), caches->PlayerCache.PublicId(), look, success, failure);
    };
    const Answer<GuildInfoResponse> answer = co_await Request<GuildInfoResponse>(send, token);
    if (answer.reply) {
        Enter(answer.reply->Data);
        TakeOwnInfo(*answer.reply);
    }
    co_return answer;
}

Task<Answer<GuildInfoResponse>> GuildController::UpdateGuildAsync(Look look, Token token) {
    const auto send = [this, look](Client& client, auto success, OnFailure failure) {
        client.UpdateGuild(GuildId(), Uid(), caches->PlayerCache.PublicId(), look, success, failure);
    };
    const Answer<GuildInfoResponse> answer = co_await Request<GuildInfoResponse>(send, token);
    if (answer.reply) TakeOwnInfo(*answer.reply);
    co_return answer;
}

Task<bool> GuildController::ReqLeaveGuild(std::string guildId, Token token) {
    Chat::ChatController::Instance(GetEngine())->Disconnect();
    const std::string left = guildId.empty() ? GuildId() : guildId;
    const SendChange send = [this, left](Client& client, Success<> success, OnFailure failure) {
        client.LeaveGuild(left, Uid(), caches->PlayerCache.PublicId(), success, failure);
    };
    if (!co_await RequestChange(send, token)) co_return false;
    ClearGuildInfo();
    caches->PlayerCache.SetGuildName("");
    caches->PlayerCache.SetGuildAvatar("");
    co_return true;
}

Task<Answer<JoinGuildResponse>> GuildController::ReqJoinGuild(std::string guildId, Token token) {
    const auto send = [this, guildId](Client& client, auto success, OnFailure failure) {
        client.JoinGuild(guildId, Uid(), caches->PlayerCache.PublicId(), success, failure);
    };
    const Answer<GuildData> answer = co_await Request<GuildData>(send, token);
    Answer<JoinGuildResponse> result;
    result.code = answer.code;
    if (!answer.reply) co_return result;
    result.reply.emplace();
    if (answer.reply->GuildId.empty()) co_return result;
    caches->PlayerCache.SetGuildName(answer.reply->Name);
    caches->PlayerCache.SetGuildAvatar(answer.reply->Avatar);
    result.reply->Data = answer.reply;
    co_return result;
}

Task<bool> GuildController::ReqAcceptJoinUser(std::string uid, std::string publicId, std::string notificationId,
                                              Token token) {
    struct Done {};
    const auto send = [this, uid, publicId](Client& client, auto success, OnFailure failure) {
        client.AcceptJoinGuild(GuildId(), Uid(), uid, publicId, success, failure);
    };
    const Answer<Done> answer = co_await Request<Done>(send, token);
    constexpr std::pair<const char*, const char*> Messages[] = {
        {Server::PitayaCodes::CodeGuildFull, "guild_full"},
        {Server::PitayaCodes::CodeGuildLessMin, "guild_less_min"},
        {Server::PitayaCodes::CodeGuildInOther, "guild_in_other"}};
    for (const auto& [code, message] : Messages) {
        if (answer.code == code) ShowMessage(message);
    }
    if (answer.reply) ConsumeInBackground(notificationId);
    co_return answer.reply.has_value();
}

Task<bool> GuildController::ReqRejectJoinUser(std::string guildId, std::string adminUid, std::string uid,
                                              std::string publicId, std::string notificationId, Token token) {
    const SendChange send = [=](Client& client, Success<> success, OnFailure failure) {
        client.RejectJoinGuild(guildId, adminUid, uid, publicId, success, failure);
    };
    if (!co_await RequestChange(send, token)) co_return false;
    ConsumeInBackground(notificationId);
    co_return true;
}

Task<bool> GuildController::ReqPromoteMemeber(std::string uid, Token token) {
    return RequestChange(
        [this, uid](Client& client, Success<> success, OnFailure failure) {
            client.PromoteMember(GuildId(), Uid(), uid, success, failure);
        },
        token);
}

Task<bool> GuildController::ReqDemoteMemeber(std::string uid, Token token) {
    return RequestChange(
        [this, uid](Client& client, Success<> success, OnFailure failure) {
            client.DemoteMember(GuildId(), Uid(), uid, success, failure);
        },
        token);
}

// Removes a member from the guild. There is no separate request for this, so it uses the one that rejects players who
// want to join.
Task<bool> GuildController::ReqKickUser(std::string uid, std::string publicId, Token token) {
    return RequestChange(
        [this, uid, publicId](Client& client, Success<> success, OnFailure failure) {
            client.RejectJoinGuild(GuildId(), Uid(), uid, publicId, success, failure);
        },
        token);
}

Task<> GuildController::ReqBan(std::string uid, Token token) {
    const SendChange send = [this, uid](Client& client, Success<> success, OnFailure failure) {
        client.BanUser(GuildId(), Uid(), uid, success, failure);
    };
    co_await RequestChange(send, token);
}

Task<GuildController::Notifications> GuildController::ReqGuildNotifications(std::string uid, std::string guildId,
                                                                            Token token) {
    const auto send = [uid, guildId](Client& client, auto success, OnFailure failure) {
        client.GuildNotifications(uid, guildId, success, failure);
    };
    co_return (co_await Request<std::vector<Metagame::GuildNotificationData>>(send, token)).reply;
}

Task<bool> GuildController::ReqGuildHelp(std::string requestType, Token token) {
    return RequestChange(
        [this, requestType](Client& client, Success<> success, OnFailure failure) {
            client.ReqGuildHelp(Uid(), GuildId(), requestType, success, failure);
        },
        token);
}

Task<bool> GuildController::SendGuildHelp(std::string requestKey, Token token) {
    return RequestChange(
        [this, requestKey](Client& client, Success<> success, OnFailure failure) {
            client.SendGuildHelp(Uid(), GuildId(), requestKey, success, failure);
        },
        token);
}

Task<std::optional<int32_t>> GuildController::ClaimGuildHelp(std::string, Token token) {
    const auto send = [uid = Uid(), guildId = GuildId()](Client& client, auto success, OnFailure failure) {
        client.ClaimGuildHelp(uid, guildId, success, failure);
    };
    co_return (co_await Request<int32_t>(send, token)).reply;
}

Task<std::optional<Metagame::TranslateResponse>> GuildController::Translate(std::string language, std::string text,
                                                                            Token token) {
    const auto send = [language, text](Client& client, auto success, OnFailure failure) {
        client.Translate(language, text, success, failure);
    };
    co_return (co_await Request<Metagame::TranslateResponse>(send, token)).reply;
}

void GuildController::CacheGuildInfo(Token token) {
    const auto fetch = [](GuildController& self, Token until) -> Task<> {
        co_await self.ReqGuildInfo(self.GuildId(), until);
    };
    StartRoutine(fetch(*this, token));
}

Task<bool> GuildController::ConsumeNotifications(std::vector<std::string> ids) {
    auto* api = NakamaSessionApi::Instance(GetEngine());
    try {
        if (!api->IsAuthenticated() && !co_await api->Authenticate())
            throw std::runtime_error("not logged in to the social service");
        co_await api->Client()->DeleteNotifications(*api->Session(), ids);
        co_return true;
    } catch (const std::exception& error) {
        Logger::LogError(error, "[Nakama] consume notification failed");
        co_return false;
    }
}

void GuildController::ConsumeInBackground(const std::string& notificationId) {
    const auto consume = [](GuildController& self, std::vector<std::string> ids) -> Task<> {
        co_await self.ConsumeNotifications(std::move(ids));
    };
    StartRoutine(consume(*this, {notificationId}));
}

}  // namespace Marrowvale::Guild
