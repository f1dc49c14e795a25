#pragma once

#include <algorithm>

#include "backend/connector/Allowance.h"
#include "backend/topics/Services.h"
#include "platform/data/Fields.h"

namespace Backend {

// Lets players create and join guilds, manage the members, and give each other racket strings as help.
class Guilds {
public:
    explicit Guilds(const Services& services);

private:
    using Body = Routes::Body;

    struct Guild {
        static constexpr const char* Table = "guilds";
        std::string guildId;
        std::string creatorId;
        std::string name;
        std::string description;
        std::string avatar;
        bool open = true;
        int32_t min = 0;  // trophies that players need to join
        Marrowvale::DateTime createdAt;
        std::string searchName = {};                // simplified for searches; empty until the next search
        Marrowvale::DateTime livelyAt = createdAt;  // the time of the last activity

        FIELDS(guildId, creatorId, name, description, avatar, open, min, createdAt, searchName, livelyAt)
    };
    // The lower the number, the more rights a player has. Players with the last two roles aren't members.
    enum class Role : int32_t { Leader, SubLeader, Member, Request, Banned };
    struct Member {
        static constexpr const char* Table = "guildMembers";
        std::string guildId;
        std::string player;
        Role type = Role::Member;
        Marrowvale::DateTime since = {};
        int32_t assistCount = 0;      // how often the player has helped others
        int32_t helpedCount = 0;      // how often others have helped; not claimed yet
        std::string requestKey = {};  // the id of the player's open request for help
        std::vector<std::string> helpers = {};

        bool IsIn() const { return type <= Role::Member; }
        bool IsHelpedBy(const std::string& other) const { return std::ranges::count(helpers, other) > 0; }

        FIELDS(guildId, player, type, since, assistCount, helpedCount, requestKey, helpers)
    };
    // The player's last request for help. It isn't stored with the guild, so that players can't ask more often by
    // changing guilds.
    struct Help {
        static constexpr const char* Topic = "guildHelp";
        int64_t askedAt = 0;  // Unix milliseconds

        FIELDS(askedAt)
    };

    Reply Join(Player& player, const Body& body);
    Reply Leave(Player& player, const Body& body);
    Reply Accept(Player& player, const Body& body);
    Reply Reject(Player& player, const Body& body);
    Reply Promote(Player& player, const Body& body) {
        return ChangeRank(player, body, Role::SubLeader, News::Promoted);
    }
    Reply Demote(Player& player, const Body& body) { return ChangeRank(player, body, Role::Member, News::Demoted); }
    Reply ChangeRank(const Player& player, const Body& body, Role rank, News news);
    Reply Ban(Player& player, const Body& body);
    Reply Kick(Player& player, const Body& body);
    Reply GetInfo(Player& player, const Body& body);
    Reply List(Player& player, const Body& body);
    Reply Search(Player& player, const Body& body);
    Reply Create(Player& player, const Body& body);
    Reply Update(Player& player, const Body& body);
    Reply GetNotifications(Player& player, const Body& body);
    bool MayAsk(const std::string& player);
    // Whether a player's request for help is finished. This is the case once the player has received help and claimed
    // all of it, and either nobody else can help, or the player may ask again.
    bool IsOver(const Member& asking);
    Reply AskForHelp(Player& player, const Body& body);
    Reply SendHelp(Player& player, const Body& body);
    Reply ClaimHelp(Player& player, const Body& body);
    Reply Translate(Player& player, const Body& body);

    std::optional<Guild> Find(const std::string& guildId) {
        return services.database.SelectOne<Guild>("WHERE guildId = ?", guildId);
    }
    std::optional<Member> FindMember(const std::string& guildId, const std::string& player) {
        return services.database.SelectOne<Member>("WHERE guildId = ? AND player = ?", guildId, player);
    }
    int64_t CountMembers(const std::string& guildId);
    // Returns the player whom the request is about, for example the one to promote. Returns nullopt unless the caller
    // has at least the rank `least`, is in the same guild, and ranks higher than that player.
    std::optional<Member> FindSubject(const Player& player, const Body& body, Role least);
    // Called whenever a player wants to join or leave a guild. Returns false if the player has done so too often
    // lately. This is limited, because all members are notified each time.
    bool MayMove(const Player& player) { return moves.Take(player.publicId, services.Now()); }
    // Returns null if the player can join the guild, and otherwise the error code.
    const char* FindJoinError(const Guild& guild, const Player& player);
    void Enter(const Guild& guild, Player& player, Role role);
    // Gives the player the racket strings that other members have given as help and that the player hasn't claimed yet.
    // Returns their number.
    int32_t TakeHelp(Player& player, Member& member);
    // Removes the player from the guild, gives them their unclaimed strings, and bans them until the given time.
    void Expel(Member member, Marrowvale::DateTime until, News news);
    // Records that the player wants to join, and notifies the guild's leaders. The notification disappears once one of
    // them has answered.
    void Apply(const Guild& guild, const Player& player);
    void Withdraw(const std::string& guildId, const std::string& player);
    // Makes the longest-standing active member a deputy if the leader and all deputies have stopped playing. Otherwise,
    // nobody could accept or remove players. The leader keeps their rank.
    void ReplaceAbsentLeaders(const std::string& guildId);
    // Adds a message to the guild's chat.
    void Announce(const std::string& guildId, News news, const std::string& player) {
        services.feeds.Add(guildId, news, player);
    }
    bool IsBanned(const Member& member) const;
    boost::json::object Describe(const Guild& guild, const Player& reader);
    Reply InfoOf(const Guild& guild, const Player& reader);

    const Services& services;
    Allowance translations, moves;  // per player
};

}  // namespace Backend
