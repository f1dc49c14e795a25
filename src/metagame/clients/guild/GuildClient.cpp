#include "metagame/clients/guild/GuildClient.h"

#include "core/util/AnyCase.h"
#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ItemsReward.h"
#include "metagame/clients/account/LoginClient.h"

namespace Metagame {

using boost::json::object;
using boost::json::value;

namespace {

template <class T>
T ReadReply(ClientServices&, const object& payload) {
    return Utils::ReadAnyCaseAs<T>(payload);
}
// Returns the "data" field of a reply.
template <class T>
T ReadData(ClientServices&, const object& payload) {
    T data;
    for (const auto& member : payload) {
        if (!member.value().is_null() && Utils::ToLowerAscii(member.key()) == "data")
            Utils::ReadAnyCase(member.value(), data);
    }
    return data;
}

std::string RouteOf(const char* method) { return std::string("metagame.guildHandler.") + method; }

int32_t PriceOfName(const CacheCollection& caches) {
    return caches.Configs->PacksConfig.GetNameChangeConfig().NameChangeCost;
}

}  // namespace

int64_t GuildNotificationData::Key() const {
    const auto time = Marrowvale::ParseDateTime(SendTime);
    if (!time) throw Platform::DataError("\"" + SendTime + "\" is not a valid time");
    return Marrowvale::ToMillis(*time);
}

void GuildClient::Change(const char* method, object body, Success<> success, Failure failure) {
    SendOffQueue(RouteOf(method), std::move(body), Ignore, std::move(success), std::move(failure));
}

void GuildClient::ChangeMember(const char* method, const std::string& guildId, const std::string& adminUid,
                               const std::string& targetUid, Success<> success, Failure failure) {
    Change(method, {{"guild_id", guildId}, {"admin_uid", adminUid}, {"target_uid", targetUid}}, std::move(success),
           std::move(failure));
}

void GuildClient::JoinGuild(const std::string& guildId, const std::string& uid, const std::string& publicId,
                            OnGuild success, Failure failure) {
    SendOffQueue(
        RouteOf("joinGuild"), {{"guild_id", guildId}, {"uid", uid}, {"public_id", publicId}},
        [guildId](ClientServices& at, const object& payload) {
            at.analytics->JoinGuild(guildId);
            return ReadData<GuildData>(at, payload);
        },
        std::move(success), std::move(failure));
}

void GuildClient::LeaveGuild(const std::string& guildId, const std::string& uid, const std::string& publicId,
                             Success<> success, Failure failure) {
    SendOffQueue(
        RouteOf("leaveGuild"), {{"guild_id", guildId}, {"uid", uid}, {"public_id", publicId}},
        [guildId](ClientServices& at, const object&) {
            at.analytics->LeaveGuild(guildId);
            at.caches->PlayerCache.SetGuildId("");
        },
        [services = services, success = std::move(success)] {
            // Reload the player's data, because the back-end has added the racket strings that other members had given
            // and that the player hadn't claimed yet. The game also gets here after a leader has removed the player.
            LoginClient(services, {}).RefreshPlayer();
            if (success) success();
        },
        std::move(failure));
}

void GuildClient::AcceptJoinGuild(const std::string& guildId, const std::string& adminUid, const std::string& targetUid,
                                  const std::string& targetPublicId, Success<> success, Failure failure) {
    Change("acceptJoinGuild",
           {{"guild_id", guildId},
            {"admin_uid", adminUid},
            {"target_uid", targetUid},
            {"target_public_id", targetPublicId}},
           std::move(success), std::move(failure));
}

void GuildClient::RejectJoinGuild(const std::string& guildId, const std::string& adminUid, const std::string& targetUid,
                                  const std::string& targetPublicId, Success<> success, Failure failure) {
    Change("rejectJoinGuild",
           {{"guild_id", guildId},
            {"admin_uid", adminUid},
            {"target_uid", targetUid},
            {"target_public_id", targetPublicId}},
           std::move(success), std::move(failure));
}

// The next two routes contain the misspelled "Memeber", because the back-end expects it.
void GuildClient::PromoteMember(const std::string& guildId, const std::string& adminUid, const std::string& targetUid,
                                Success<> success, Failure failure) {
    ChangeMember("promoteMemeber", guildId, adminUid, targetUid, std::move(success), std::move(failure));
}

void GuildClient::DemoteMember(const std::string& guildId, const std::string& adminUid, const std::string& targetUid,
                               Success<> success, Failure failure) {
    ChangeMember("demoteMemeber", guildId, adminUid, targetUid, std::move(success), std::move(failure));
}

void GuildClient::BanUser(const std::string& guildId, const std::string& adminUid, const std::string& targetUid,
                          Success<> success, Failure failure) {
    ChangeMember("banUser", guildId, adminUid, targetUid, std::move(success), std::move(failure));
}

void GuildClient::KickUser(const std::string& guildId, const std::string& adminUid, const std::string& targetUid,
                           Success<> success, Failure failure) {
    ChangeMember("kickUser", guildId, adminUid, targetUid, std::move(success), std::move(failure));
}

void GuildClient::GuildInfo(const std::string& uid, const std::string& guildId, OnInfo success, Failure failure) {
    SendOffQueue(RouteOf("guildInfo"), {{"uid", uid}, {"guild_id", guildId}}, ReadReply<GuildInfoResponse>,
                 std::move(success), IgnoreConnectionLoss(std::move(failure)), RetryAfterReconnect());
}

void GuildClient::ListUserGuilds(const std::string& uid, bool hasRecommended, OnGuilds success, Failure failure) {
    SendOffQueue(RouteOf("listUserGuilds"), {{"uid", uid}, {"has_recommended", hasRecommended}},
                 ReadData<std::vector<GuildData>>, std::move(success), IgnoreConnectionLoss(std::move(failure)),
                 RetryAfterReconnect());
}

void GuildClient::SearchGuilds(const std::string& uid, std::string name, OnGuilds success, Failure failure) {
    if (!name.empty() && !name.ends_with('%')) name += '%';
    SendOffQueue(RouteOf("searchGuilds"), {{"uid", uid}, {"name", name}}, ReadData<std::vector<GuildData>>,
                 std::move(success), IgnoreConnectionLoss(std::move(failure)), RetryAfterReconnect());
}

void GuildClient::CreateGuild(const std::string& uid, const std::string& publicId, const Look& look, OnInfo success,
                              Failure failure) {
    const int32_t price = PriceOfName(Caches());
    SendOffQueue(
        RouteOf("createGuild"),
        {{"uid", uid},
         {"public_id", publicId},
         {"name", look.name},
         {"desc", look.desc},
         {"open", look.open},
         {"avatar", look.logo},
         {"metadata", object{{"min", look.min}}},
         {"price", Price(0, price)}},
        [price](ClientServices& at, const object& payload) {
            at.caches->PlayerCache.RemoveHardCurrency(price);
            return ReadReply<GuildInfoResponse>(at, payload);
        },
        std::move(success), ReconnectOnTimeout(std::move(failure)));
}

void GuildClient::UpdateGuild(const std::string& guildId, const std::string& uid, const std::string& publicId,
                              const Look& look, OnInfo success, Failure failure) {
    const int32_t price = PriceOfName(Caches());
    SendOffQueue(
        RouteOf("updateGuild"),
        {{"guild_id", guildId},
         {"uid", uid},
         {"public_id", publicId},
         {"name", look.name},
         {"desc", look.desc},
         {"open", look.open},
         {"avatar", look.logo},
         {"min", look.min},
         {"price", Price(0, price)}},
        [name = look.name, price](ClientServices& at, const object& payload) {
            // Don't subtract the price if the caches already contain the new name. This happens if an earlier reply was
            // lost and the account was then reloaded, which also updated the player's balance.
            if (!name.empty() && name != at.caches->PlayerCache.GuildName())
                at.caches->PlayerCache.RemoveHardCurrency(price);
            return ReadReply<GuildInfoResponse>(at, payload);
        },
        std::move(success), ReconnectOnTimeout(std::move(failure)));
}

void GuildClient::GuildNotifications(const std::string& uid, const std::string& guildId,
                                     Success<const std::vector<GuildNotificationData>&> success, Failure failure) {
    SendOffQueue(RouteOf("guildNotifications"), {{"uid", uid}, {"guild_id", guildId}},
                 ReadData<std::vector<GuildNotificationData>>, std::move(success),
                 IgnoreConnectionLoss(std::move(failure)), RetryAfterReconnect());
}

void GuildClient::ReqGuildHelp(const std::string& uid, const std::string& guildId, const std::string& reqType,
                               Success<> success, Failure failure) {
    Change("reqGuildHelp", {{"uid", uid}, {"guild_id", guildId}, {"req_type", reqType}}, std::move(success),
           std::move(failure));
}

void GuildClient::SendGuildHelp(const std::string& uid, const std::string& guildId, const std::string& reqKey,
                                Success<> success, Failure failure) {
    Change("sendGuildHelp", {{"uid", uid}, {"guild_id", guildId}, {"req_key", reqKey}}, std::move(success),
           std::move(failure));
}

void GuildClient::ClaimGuildHelp(const std::string& uid, const std::string& guildId, Success<int32_t> success,
                                 Failure failure) {
    SendOffQueue(
        RouteOf("claimGuildHelp"), {{"uid", uid}, {"guild_id", guildId}},
        [](ClientServices& at, const object& payload) {
            const auto strings = ReadItemsReward(payload);
            at.caches->PlayerInventoryCache.EarnItems(strings);
            int32_t count = 0;
            for (const auto& [id, amount] : strings) count += amount;
            return count;
        },
        std::move(success), ReconnectOnTimeout(std::move(failure)));
}

void GuildClient::Translate(const std::string& to, const std::string& query, Success<const TranslateResponse&> success,
                            Failure failure) {
    const std::string text(Utils::Trimmed(query));
    if (text.empty()) {
        if (success) success({"", to, ""});
        return;
    }
    SendOffQueue(RouteOf("translate"), {{"to", to}, {"query", text}}, ReadReply<TranslateResponse>, std::move(success),
                 std::move(failure));
}

}  // namespace Metagame
