#include "backend/topics/guild/Guilds.h"

#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include <algorithm>
#include <tuple>

#include "backend/players/Dates.h"
#include "backend/players/Person.h"
#include "backend/topics/Texts.h"
#include "core/net/UniqueIdUtil.h"
#include "core/util/SimpleJson.h"
#include "core/util/Utf16.h"

namespace Backend {

using boost::json::array;
using boost::json::object;
using Utils::Get;
using Utils::GetWithDefault;

namespace {

constexpr int64_t MostMembers = 100;
constexpr int32_t MostListed = 50, MostCompared = 100;
constexpr size_t LongestName = 20;
constexpr size_t LongestDescription = 200;
constexpr int32_t MostHelpers = 5;
constexpr std::chrono::hours HelpPause{8};
constexpr int32_t StringsForHelp = 2;  // racket strings from each helper
constexpr std::chrono::days BanForKicked{14};
constexpr std::chrono::days LongestAbsence{14};  // of all leaders, before a member becomes a deputy
constexpr int32_t MostMoves = 30;                // joining and leaving guilds, per player in ten minutes
constexpr int32_t MostTranslations = 20;         // per player and minute
constexpr size_t LongestToTranslate = 1000;

// The player's relation to a guild, as clients receive it.
enum class JoinStatus : int32_t { None, Request, Accept, Reject, Ban };

const Reply NoGuild{Codes::NotFound, "There is no such guild"};
const Reply NoRight{Codes::Forbidden, "The player may not do that"};

// Returns the JSON content of a message about a player who has asked to join a guild, or has been accepted.
std::string NoticeOf(const std::string& guildId, const std::string& player) {
    return Platform::Json::Write(object{{"group_id", guildId}, {"username", player}});
}

// Reduces a guild's name to lower-case letters and digits, so that players find the guild without knowing the other
// characters.
std::string SearchNameOf(const std::string& name) {
    const icu::UnicodeString folded = icu::UnicodeString::fromUTF8(name).foldCase();
    std::u16string letters(folded.getBuffer(), static_cast<size_t>(folded.length()));
    std::erase_if(letters, [](char16_t c) { return (U_GET_GC_MASK(c) & (U_GC_L_MASK | U_GC_N_MASK)) == 0; });
    return Utils::ToUtf8(letters);
}

}  // namespace

Guilds::Guilds(const Services& services)
    : services(services),
      translations(MostTranslations, std::chrono::minutes(1)),
      moves(MostMoves, std::chrono::minutes(10)) {
    constexpr std::pair<const char*, Reply (Guilds::*)(Player&, const Body&)> Methods[] = {
        {"metagame.guildHandler.joinGuild", &Guilds::Join},
        {"metagame.guildHandler.leaveGuild", &Guilds::Leave},
        {"metagame.guildHandler.acceptJoinGuild", &Guilds::Accept},
        {"metagame.guildHandler.rejectJoinGuild", &Guilds::Reject},
        {"metagame.guildHandler.promoteMemeber", &Guilds::Promote},
        {"metagame.guildHandler.demoteMemeber", &Guilds::Demote},
        {"metagame.guildHandler.banUser", &Guilds::Ban},
        {"metagame.guildHandler.kickUser", &Guilds::Kick},
        {"metagame.guildHandler.guildInfo", &Guilds::GetInfo},
        {"metagame.guildHandler.listUserGuilds", &Guilds::List},
        {"metagame.guildHandler.searchGuilds", &Guilds::Search},
        {"metagame.guildHandler.createGuild", &Guilds::Create},
        {"metagame.guildHandler.updateGuild", &Guilds::Update},
        {"metagame.guildHandler.guildNotifications", &Guilds::GetNotifications},
        {"metagame.guildHandler.reqGuildHelp", &Guilds::AskForHelp},
        {"metagame.guildHandler.sendGuildHelp", &Guilds::SendHelp},
        {"metagame.guildHandler.claimGuildHelp", &Guilds::ClaimHelp},
        {"metagame.guildHandler.translate", &Guilds::Translate},
    };
    for (const auto& [name, method] : Methods) services.routes.Change(name, this, method);
}

int64_t Guilds::CountMembers(const std::string& guildId) {
    Rows count = services.database.Find("SELECT count(*) FROM guildMembers WHERE guildId = ? AND type <= ?", guildId,
                                        Role::Member);
    count.Next();
    return count.Integer(0);
}

bool Guilds::IsBanned(const Member& member) const {
    return member.type == Role::Banned && services.Now() < member.since;
}

object Guilds::Describe(const Guild& guild, const Player& reader) {
    const auto own = FindMember(guild.guildId, reader.publicId);
    const JoinStatus status = !own                         ? JoinStatus::None
                              : own->IsIn()                ? JoinStatus::Accept
                              : IsBanned(*own)             ? JoinStatus::Ban
                              : own->type == Role::Request ? JoinStatus::Request
                                                           : JoinStatus::None;
    object logs;  // the dates on which members joined; only `reader` is listed
    if (own && own->IsIn()) logs[own->player] = Marrowvale::ToEpoch(own->since);
    return {{"guild_id", guild.guildId},
            {"creator_id", guild.creatorId},
            {"name", guild.name},
            {"desc", guild.description},
            {"avatar", guild.avatar},
            {"open", guild.open},
            {"user_count", CountMembers(guild.guildId)},
            {"max_count", MostMembers},
            {"join_status", static_cast<int32_t>(status)},
            {"metadata", object{{"min", guild.min}, {"member_logs", std::move(logs)}}}};
}

Reply Guilds::InfoOf(const Guild& guild, const Player& reader) {
    array members;
    for (const Member& member : services.database.Select<Member>("WHERE guildId = ? AND type <= ? ORDER BY type, since",
                                                                 guild.guildId, Role::Member)) {
        const Person player = services.database.SelectOne<Person>("INDEXED BY people WHERE publicId = ?", member.player)
                                  .value_or(Person());
        const std::string request = IsOver(member) ? "" : member.requestKey;
        const int64_t askedAt = request.empty() ? 0 : services.players.Recall<Help>(member.player).askedAt;
        // Clients also expect a user id. Here it is the same as the public id.
        members.push_back(object{{"uid", member.player},
                                 {"public_id", member.player},
                                 {"name", player.name},
                                 {"avatar", player.avatarName},
                                 {"region_flag", player.regionFlag},
                                 {"trophies", player.trophies},
                                 {"earnings", 0},
                                 {"last_active_time", Marrowvale::ToEpoch(player.updatedAt)},
                                 {"status", static_cast<int32_t>(services.sessions.StatusOf(member.player))},
                                 {"assist_count", member.assistCount},
                                 {"helped_count", member.helpedCount},
                                 {"helper_count", member.helpers.size()},
                                 {"has_helped", member.IsHelpedBy(reader.publicId)},
                                 {"request_message_key", request},
                                 {"requested_at", askedAt / 1000},
                                 {"member_type", static_cast<int32_t>(member.type)},
                                 {"stack", services.stack},
                                 {"rank", members.size() + 1}});
    }
    return object{{"data", Describe(guild, reader)}, {"members", std::move(members)}};
}

const char* Guilds::FindJoinError(const Guild& guild, const Player& player) {
    if (!player.guildId.empty()) return Codes::CodeGuildInOther;
    if (CountMembers(guild.guildId) >= MostMembers) return Codes::CodeGuildFull;
    if (player.trophies < guild.min) return Codes::CodeGuildLessMin;
    return nullptr;
}

void Guilds::Enter(const Guild& guild, Player& player, Role role) {
    // Withdraw all of the player's requests to join a guild.
    for (const Member& request :
         services.database.Select<Member>("WHERE player = ? AND type = ?", player.publicId, Role::Request)) {
        Withdraw(request.guildId, player.publicId);
        if (request.guildId != guild.guildId) Announce(request.guildId, News::Notice, player.publicId);
    }
    services.database.Save(
        Member{.guildId = guild.guildId, .player = player.publicId, .type = role, .since = services.Now()});
    player.guildId = guild.guildId;
    player.guildName = guild.name;
    player.guildAvatar = guild.avatar;
}

int32_t Guilds::TakeHelp(Player& player, Member& member) {
    const int32_t amount = std::exchange(member.helpedCount, 0) * StringsForHelp;
    if (amount > 0) player.inventory.Earn(Metagame::ItemConfigCollection::RookieStringId, amount);
    return amount;
}

void Guilds::Expel(Member member, Marrowvale::DateTime until, News news) {
    if (auto player = services.players.FindByPublicId(member.player)) {
        TakeHelp(*player, member);
        if (player->guildId == member.guildId) player->guildId = player->guildName = player->guildAvatar = "";
        services.players.Save(*player);
    }
    // Save a new record, so that nobody can answer the former member's request for help any more. For banned players,
    // `since` is the end of the ban.
    services.database.Save(
        Member{.guildId = member.guildId, .player = member.player, .type = Role::Banned, .since = until});
    Announce(member.guildId, news, member.player);
}

void Guilds::Apply(const Guild& guild, const Player& player) {
    services.database.Save(
        Member{.guildId = guild.guildId, .player = player.publicId, .type = Role::Request, .since = services.Now()});
    for (const Member& leader :
         services.database.Select<Member>("WHERE guildId = ? AND type <= ?", guild.guildId, Role::SubLeader)) {
        services.feeds.Add(leader.player, News::JoinRequest, player.publicId, NoticeOf(guild.guildId, player.publicId),
                           player.publicId);
    }
}

void Guilds::Withdraw(const std::string& guildId, const std::string& player) {
    services.database.Run("DELETE FROM guildMembers WHERE guildId = ? AND player = ? AND type = ?", guildId, player,
                          Role::Request);
    for (const Member& leader :
         services.database.Select<Member>("WHERE guildId = ? AND type <= ?", guildId, Role::SubLeader)) {
        services.feeds.Delete(leader.player, player);
    }
}

std::optional<Guilds::Member> Guilds::FindSubject(const Player& player, const Body& body, Role least) {
    const std::string guildId = Get<std::string>(body, "guild_id");
    const auto own = FindMember(guildId, player.publicId);
    const auto subject = FindMember(guildId, Get<std::string>(body, "target_uid"));
    if (!own || !subject || own->type > least || subject->type <= own->type) return std::nullopt;
    return subject;
}

Reply Guilds::Join(Player& player, const Body& body) {
    const auto guild = Find(Get<std::string>(body, "guild_id"));
    if (!guild) return NoGuild;
    if (player.guildId == guild->guildId) return object{{"data", Describe(*guild, player)}};
    const auto former = FindMember(guild->guildId, player.publicId);
    if (former && IsBanned(*former)) return NoRight;
    if (const char* refusal = FindJoinError(*guild, player)) return refusal;
    if (!guild->open && former && former->type == Role::Request) return {};
    if (!MayMove(player)) return Codes::TooManyRequests;
    if (!guild->open) {
        Apply(*guild, player);
        return {};
    }
    Enter(*guild, player, Role::Member);
    Announce(guild->guildId, News::Joined, player.publicId);
    return object{{"data", Describe(*guild, player)}};
}

// Removes the player from the guild, or withdraws their request to join. Succeeds even if the player isn't a member any
// more, so that the client forgets the guild.
Reply Guilds::Leave(Player& player, const Body& body) {
    const std::string guildId = GetWithDefault(body, "guild_id", player.guildId);
    auto member = FindMember(guildId, player.publicId);
    if (member && member->type <= Role::Request && !MayMove(player)) return Codes::TooManyRequests;
    if (player.guildId == guildId) player.guildId = player.guildName = player.guildAvatar = "";
    if (member && member->type == Role::Request) {
        Withdraw(guildId, player.publicId);
        Announce(guildId, News::Notice, player.publicId);
    }
    if (!member || !member->IsIn()) return {};
    // Clients claim these strings before they leave, but somebody might have helped since then.
    TakeHelp(player, *member);
    services.database.Run("DELETE FROM guildMembers WHERE guildId = ? AND player = ?", guildId, player.publicId);
    Announce(guildId, News::Left, player.publicId);
    auto heirs = services.database.Select<Member>("WHERE guildId = ? AND type <= ? ORDER BY type, since",
                                                  member->guildId, Role::Member);
    if (heirs.empty()) {
        services.database.Run("DELETE FROM guildMembers WHERE guildId = ?", member->guildId);
        services.database.Run("DELETE FROM guilds WHERE guildId = ?", member->guildId);
        services.feeds.DeleteFeed(member->guildId);
    } else if (heirs.front().type != Role::Leader) {
        heirs.front().type = Role::Leader;
        services.database.Save(heirs.front());
    }
    return {};
}

Reply Guilds::Accept(Player& player, const Body& body) {
    const auto own = FindMember(Get<std::string>(body, "guild_id"), player.publicId);
    const auto guild = own && own->type <= Role::SubLeader ? Find(own->guildId) : std::nullopt;
    if (!guild) return NoRight;
    auto newcomer = services.players.FindByPublicId(Get<std::string>(body, "target_uid"));
    if (!newcomer) return {Codes::NotFound, "There is no such player"};
    if (newcomer->guildId == guild->guildId) return {};
    // Check whether the player may still join before looking for the request. If the player has joined another guild,
    // the request is gone, and the reply should name the real reason.
    if (const char* refusal = FindJoinError(*guild, *newcomer)) return refusal;
    const auto request = FindMember(guild->guildId, newcomer->publicId);
    if (!request || request->type != Role::Request) return {Codes::NotFound, "The player has withdrawn the request"};
    Enter(*guild, *newcomer, Role::Member);
    services.players.Save(*newcomer);
    Announce(guild->guildId, News::Accepted, newcomer->publicId);
    services.feeds.Add(newcomer->publicId, News::LetIn, player.publicId, NoticeOf(guild->guildId, newcomer->publicId));
    return {};
}

// Rejects a player's request to join. If the player is already a member, removes them, because clients use this route
// for that, too.
Reply Guilds::Reject(Player& player, const Body& body) {
    const auto subject = FindSubject(player, body, Role::SubLeader);
    if (!subject) return NoRight;
    if (subject->type == Role::Request) {
        Withdraw(subject->guildId, subject->player);
        Announce(subject->guildId, News::Rejected, subject->player);
        return {};
    }
    return Kick(player, body);
}

// Promotes or demotes a member. Does nothing if the member already has the rank, so that a repeated request has no
// further effect.
Reply Guilds::ChangeRank(const Player& player, const Body& body, Role rank, News news) {
    auto subject = FindSubject(player, body, Role::Leader);
    if (!subject || !subject->IsIn()) return NoRight;
    if (subject->type == rank) return {};
    subject->type = rank;
    services.database.Save(*subject);
    Announce(subject->guildId, news, subject->player);
    return {};
}

Reply Guilds::Ban(Player& player, const Body& body) {
    const auto subject = FindSubject(player, body, Role::SubLeader);
    if (!subject) return NoRight;
    if (subject->type == Role::Request) Withdraw(subject->guildId, subject->player);
    Expel(*subject, Marrowvale::DateTime::max(), News::Banned);
    return {};
}

Reply Guilds::Kick(Player& player, const Body& body) {
    const auto subject = FindSubject(player, body, Role::SubLeader);
    if (subject && subject->type == Role::Banned) return {};
    if (!subject || !subject->IsIn()) return NoRight;
    Expel(*subject, services.Now() + BanForKicked, News::Kicked);
    return {};
}

Reply Guilds::GetInfo(Player& player, const Body& body) {
    const auto guild = Find(Get<std::string>(body, "guild_id"));
    if (!guild) return NoGuild;
    ReplaceAbsentLeaders(guild->guildId);
    return InfoOf(*guild, player);
}

void Guilds::ReplaceAbsentLeaders(const std::string& guildId) {
    auto active = services.database.SelectOne<Member>(
        "WHERE guildId = ? AND type <= ? AND (SELECT updatedAt FROM players INDEXED BY people WHERE publicId = player) "
        ">= ? ORDER BY type, since",
        guildId, Role::Member, services.Now() - LongestAbsence);
    if (!active || active->type != Role::Member) return;
    active->type = Role::SubLeader;
    services.database.Save(*active);
    Announce(guildId, News::Promoted, active->player);
}

Reply Guilds::List(Player& player, const Body& body) {
    array guilds;
    for (const Guild& guild : services.database.Select<Guild>(
             "WHERE guildId IN (SELECT guildId FROM guildMembers WHERE player = ? AND type <= ?)", player.publicId,
             Role::Request)) {
        guilds.push_back(Describe(guild, player));
    }
    if (GetWithDefault(body, "has_recommended", false)) {
        // Suggest the most recently active guilds, except full ones and those that the player has joined, asked to
        // join, or been banned from. Open guilds come before closed ones, and larger guilds before smaller ones. Guilds
        // for which the player has too few trophies are at the end.
        constexpr const char* Suggested =
            "WHERE guildId IN (SELECT guildId FROM guilds WHERE (min <= ?) = ? ORDER BY livelyAt DESC LIMIT ?) "
            "AND guildId NOT IN (SELECT guildId FROM guildMembers WHERE player = ? AND (type != ? OR since > ?)) "
            "ORDER BY open DESC, (SELECT count(*) FROM guildMembers AS members "
            "WHERE members.guildId = guilds.guildId AND type <= ?) DESC";
        for (const bool mayJoin : {true, false}) {
            if (std::ssize(guilds) >= MostListed) break;
            for (const Guild& guild :
                 services.database.Select<Guild>(Suggested, player.trophies, mayJoin, MostCompared, player.publicId,
                                                 Role::Banned, services.Now(), Role::Member)) {
                if (std::ssize(guilds) >= MostListed) break;
                if (CountMembers(guild.guildId) < MostMembers) guilds.push_back(Describe(guild, player));
            }
        }
    }
    return object{{"data", std::move(guilds)}};
}

Reply Guilds::Search(Player& player, const Body& body) {
    for (Guild& guild : services.database.Select<Guild>("WHERE searchName = ''")) {
        guild.searchName = SearchNameOf(guild.name);
        if (guild.searchName.empty()) guild.searchName = " ";  // so that the query above doesn't find this guild again
        services.database.Save(guild);
    }
    const std::string beginning = SearchNameOf(GetWithDefault(body, "name", ""));
    const std::string end = beginning + "\U0010FFFF";
    array guilds;
    for (const Guild& guild : services.database.Select<Guild>(
             "WHERE searchName >= ? AND searchName < ? ORDER BY searchName LIMIT ?", beginning, end, MostListed)) {
        guilds.push_back(Describe(guild, player));
    }
    return object{{"data", std::move(guilds)}};
}

Reply Guilds::Create(Player& player, const Body& body) {
    if (!player.guildId.empty()) return Codes::CodeGuildInOther;
    const object metadata = GetWithDefault(body, "metadata", object());
    const Guild guild{.guildId = Utils::UniqueIdUtil::Generate().ToString(),
                      .creatorId = player.publicId,
                      .name = CleanText(Get<std::string>(body, "name"), LongestName),
                      .description = CleanText(GetWithDefault(body, "desc", ""), LongestDescription),
                      .avatar = GetWithDefault(body, "avatar", ""),
                      .open = GetWithDefault(body, "open", true),
                      .min = std::max(GetWithDefault(metadata, "min", 0), 0),
                      .createdAt = services.Now()};
    if (guild.name.empty() || guild.avatar.size() > 64) return {Codes::BadRequest, "The name or avatar is invalid"};
    if (services.database.SelectOne<Guild>("WHERE name = ?", guild.name)) return Codes::CodeGuildNameAlreadyExists;
    if (!player.Pay(0, services.configs.Today()->PacksConfig.GetNameChangeConfig().NameChangeCost)) {
        return {Codes::Conflict, "The player cannot afford it"};
    }
    services.database.Save(guild);
    Enter(guild, player, Role::Leader);
    return InfoOf(guild, player);
}

Reply Guilds::Update(Player& player, const Body& body) {
    const auto own = FindMember(Get<std::string>(body, "guild_id"), player.publicId);
    auto guild = own && own->type <= Role::SubLeader ? Find(own->guildId) : std::nullopt;
    if (!guild) return NoRight;
    const auto lookOf = [](const Guild& one) {
        return std::tuple(one.name, one.description, one.avatar, one.open, one.min);
    };
    const auto before = lookOf(*guild);
    if (const std::string asked = GetWithDefault(body, "name", ""); !asked.empty()) {
        const std::string name = CleanText(asked, LongestName);
        if (name.empty()) return {Codes::BadRequest, "The name or avatar is invalid"};
        const auto same = services.database.SelectOne<Guild>("WHERE name = ?", name);
        if (same && same->guildId != guild->guildId) return Codes::CodeGuildNameAlreadyExists;
        // If the guild already has this name, don't take the price again. The player has probably paid in an earlier
        // request whose reply was lost.
        const int32_t price = services.configs.Today()->PacksConfig.GetNameChangeConfig().NameChangeCost;
        if (name != guild->name && !player.Pay(0, price)) return {Codes::Conflict, "The player cannot afford it"};
        guild->name = name;
        guild->searchName = "";
    }
    guild->description = CleanText(GetWithDefault(body, "desc", guild->description), LongestDescription);
    guild->open = GetWithDefault(body, "open", guild->open);
    guild->min = std::max(GetWithDefault(body, "min", guild->min), 0);
    const std::string avatar = GetWithDefault(body, "avatar", "");
    if (!avatar.empty() && avatar.size() <= 64) guild->avatar = avatar;
    services.database.Save(*guild);
    services.database.Run(
        "UPDATE players SET guildName = ?, guildAvatar = ? WHERE publicId IN (SELECT player FROM guildMembers WHERE "
        "guildId = ? AND type <= ?)",
        guild->name, guild->avatar, guild->guildId, Role::Member);
    player.guildName = guild->name;
    player.guildAvatar = guild->avatar;
    if (lookOf(*guild) != before) Announce(guild->guildId, News::Notice, player.publicId);
    return InfoOf(*guild, player);
}

Reply Guilds::GetNotifications(Player& player, const Body& body) {
    const auto own = FindMember(Get<std::string>(body, "guild_id"), player.publicId);
    array notifications;
    if (!own || own->type > Role::SubLeader) return object{{"data", std::move(notifications)}};
    for (const Member& request : services.database.Select<Member>(
             "WHERE guildId = ? AND type = ? ORDER BY since LIMIT ?", own->guildId, Role::Request, MostListed)) {
        const Person sender =
            services.database.SelectOne<Person>("INDEXED BY people WHERE publicId = ?", request.player)
                .value_or(Person());
        notifications.push_back(object{{"id", request.player},
                                       {"code", static_cast<int32_t>(News::JoinRequest)},
                                       {"sender_id", request.player},
                                       {"sender_public_id", request.player},
                                       {"sender_name", sender.name},
                                       {"sender_avatar", sender.avatarName},
                                       {"send_time", Marrowvale::FormatRoundTrip(request.since)},
                                       {"content", ""}});
    }
    return object{{"data", std::move(notifications)}};
}

bool Guilds::MayAsk(const std::string& player) {
    const auto pause = services.Now() - Marrowvale::FromMillis(services.players.Recall<Help>(player).askedAt);
    return pause < pause.zero() || pause >= HelpPause;
}

bool Guilds::IsOver(const Member& asking) {
    if (asking.requestKey.empty() || asking.helpers.empty() || asking.helpedCount > 0) return false;
    return std::cmp_greater_equal(asking.helpers.size(), MostHelpers) || MayAsk(asking.player);
}

Reply Guilds::AskForHelp(Player& player, const Body&) {
    auto own = FindMember(player.guildId, player.publicId);
    if (!own) return NoGuild;
    if (!MayAsk(player.publicId)) return {Codes::Conflict, "The player must wait before asking for help again"};
    services.players.Remember(player.publicId, Help{Marrowvale::ToMillis(services.Now())});
    own->requestKey = Utils::UniqueIdUtil::Generate().ToString();
    own->helpedCount = 0;
    own->helpers.clear();
    services.database.Save(*own);
    Announce(own->guildId, News::Notice, player.publicId);
    return {};
}

Reply Guilds::SendHelp(Player& player, const Body& body) {
    auto own = FindMember(player.guildId, player.publicId);
    auto other = services.database.SelectOne<Member>("WHERE guildId = ? AND requestKey = ? AND requestKey != ''",
                                                     player.guildId, Get<std::string>(body, "req_key"));
    if (!own || !other || other->player == player.publicId)
        return {Codes::NotFound, "There is no such request for help"};
    if (other->IsHelpedBy(player.publicId)) return Codes::AlreadyClaimed;
    if (std::cmp_greater_equal(other->helpers.size(), MostHelpers))
        return {Codes::Conflict, "The request has already got all the help it can get"};
    other->helpers.push_back(player.publicId);
    ++other->helpedCount;
    ++own->assistCount;
    services.database.Save(*other);
    services.database.Save(*own);
    Announce(own->guildId, News::Notice, player.publicId);
    return {};
}

Reply Guilds::ClaimHelp(Player& player, const Body&) {
    auto own = FindMember(player.guildId, player.publicId);
    if (!own || own->requestKey.empty()) return {Codes::NotFound, "The player has not asked for help"};
    if (own->helpedCount == 0) return {Codes::NotFound, "There is no help to claim"};
    const int32_t amount = TakeHelp(player, *own);
    if (IsOver(*own)) own->requestKey.clear();
    services.database.Save(*own);
    Announce(own->guildId, News::Notice, player.publicId);
    return object{{"itemsReward",
                   array{object{{"itemId", Metagame::ItemConfigCollection::RookieStringId}, {"itemAmount", amount}}}}};
}

Reply Guilds::Translate(Player& player, const Body& body) {
    if (!services.translator.IsThere()) return {Codes::NotFound, "There is no translation service"};
    const std::string language = Get<std::string>(body, "to"), text = Get<std::string>(body, "query");
    if (text.size() > LongestToTranslate) return {Codes::BadRequest, "The text is too long"};
    if (!translations.Take(player.publicId, services.Now())) return Codes::TooManyRequests;
    Reply reply;
    reply.later = [=, this](const std::function<void(const Reply&)>& give) {
        services.translator.Translate(text, language, [=](const std::string& translated) {
            if (translated.empty()) return give({Codes::NotFound, "The translation service has failed"});
            give(object{{"from", ""}, {"to", language}, {"target", translated}});
        });
    };
    return reply;
}

}  // namespace Backend
