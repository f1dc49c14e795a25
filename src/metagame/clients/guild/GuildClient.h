#pragma once

#include "metagame/clients/BackendClient.h"
#include "metagame/clients/guild/GuildRecords.h"

namespace Metagame {

// Sends requests about guilds to the back-end. A uid is a player's id in the social service, and a publicId is their id
// in the back-end.
class GuildClient final : public BackendClient {
public:
    static constexpr int32_t KICK_DAYS = 14;
    static constexpr int32_t LEAVE_DAYS = 7;

    explicit GuildClient(Services services) : BackendClient(std::move(services)) {}

    using OnGuild = Success<const GuildData&>;
    using OnGuilds = Success<const std::vector<GuildData>&>;
    using OnInfo = Success<const GuildInfoResponse&>;

    void JoinGuild(const std::string& guildId, const std::string& uid, const std::string& publicId, OnGuild success,
                   Failure failure = {});
    void LeaveGuild(const std::string& guildId, const std::string& uid, const std::string& publicId, Success<> success,
                    Failure failure = {});
    void AcceptJoinGuild(const std::string& guildId, const std::string& adminUid, const std::string& targetUid,
                         const std::string& targetPublicId, Success<> success, Failure failure = {});
    void RejectJoinGuild(const std::string& guildId, const std::string& adminUid, const std::string& targetUid,
                         const std::string& targetPublicId, Success<> success, Failure failure = {});
    void PromoteMember(const std::string& guildId, const std::string& adminUid, const std::string& targetUid,
                       Success<> success, Failure failure = {});
    void DemoteMember(const std::string& guildId, const std::string& adminUid, const std::string& targetUid,
                      Success<> success, Failure failure = {});
    void BanUser(const std::string& guildId, const std::string& adminUid, const std::string& targetUid,
                 Success<> success, Failure failure = {});
    void KickUser(const std::string& guildId, const std::string& adminUid, const std::string& targetUid,
                  Success<> success, Failure failure = {});

    void GuildInfo(const std::string& uid, const std::string& guildId, OnInfo success, Failure failure = {});
    void ListUserGuilds(const std::string& uid, bool hasRecommended, OnGuilds success, Failure failure = {});
    // Finds guilds whose names begin with `name`.
    void SearchGuilds(const std::string& uid, std::string name, OnGuilds success, Failure failure = {});

    // The editable settings of a guild. Setting a new name costs gems. If `name` is empty, the guild keeps its name.
    struct Look {
        std::string name, desc, logo;
        bool open = false;
        int32_t min = 0;
    };
    void CreateGuild(const std::string& uid, const std::string& publicId, const Look& look, OnInfo success,
                     Failure failure = {});
    void UpdateGuild(const std::string& guildId, const std::string& uid, const std::string& publicId, const Look& look,
                     OnInfo success, Failure failure = {});

    void GuildNotifications(const std::string& uid, const std::string& guildId,
                            Success<const std::vector<GuildNotificationData>&> success, Failure failure = {});
    void ReqGuildHelp(const std::string& uid, const std::string& guildId, const std::string& reqType, Success<> success,
                      Failure failure = {});
    void SendGuildHelp(const std::string& uid, const std::string& guildId, const std::string& reqKey, Success<> success,
                       Failure failure = {});
    // Claims the racket strings that other members have given to the player, adds them to the caches, and calls
    // `success` with their number.
    void ClaimGuildHelp(const std::string& uid, const std::string& guildId, Success<int32_t> success,
                        Failure failure = {});
    void Translate(const std::string& to, const std::string& query, Success<const TranslateResponse&> success,
                   Failure failure = {});

private:
    void Change(const char* method, boost::json::object body, Success<> success, Failure failure);
    void ChangeMember(const char* method, const std::string& guildId, const std::string& adminUid,
                      const std::string& targetUid, Success<> success, Failure failure);
};

}  // namespace Metagame
