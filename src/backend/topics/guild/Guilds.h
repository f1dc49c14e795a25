#pragma once

#include <algorithm>

#include "backend/connector/Allowance.h"
#include "backend/topics/Services.h"
#include "platform/data/Fields.h"

namespace Backend {

// Guilds with their members, and the help that those give each other.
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
        int32_t min = 0;  // trophies that members need
        Marrowvale::DateTime createdAt;
        std::string searchName = {};                // as players type it to find it; empty until somebody searches
        Marrowvale::DateTime livelyAt = createdAt;  // when something was last heard from it

        FIELDS(guildId, creatorId, name, description, avatar, open, min, createdAt, searchName, livelyAt)
    };
    // The higher in rank the lower; the last two are no members.
    enum class Role : int32_t { Leader, SubLeader, Member, Request, Banned };
    struct Member {
        static constexpr const char* Table = "guildMembers";
        std::string guildId;
        std::string player;
        Role type = Role::Member;
        Marrowvale::DateTime since = {};
        int32_t assistCount = 0;      // helps given
        int32_t helpedCount = 0;      // helps that he has still to take
        std::string requestKey = {};  // of his open request
        std::vector<std::string> helpers = {};

        bool IsIn() const { return type <= Role::Member; }
        bool IsHelpedBy(const std::string& other) const { return std::ranges::count(helpers, other) > 0; }

        FIELDS(guildId, player, type, since, assistCount, helpedCount, requestKey, helpers)
    };
    // Stays with the player, whichever guild he is in.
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
    // He has taken what there was, and nobody can add to it, or he may ask anew.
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
    // Somebody whom the player may do something to, since he ranks above him in the same guild. The last one
    // asked for is a role that he must have at least himself.
    std::optional<Member> FindSubject(const Player& player, const Body& body, Role least);
    // Whoever joins and leaves is told of to all members.
    bool MayMove(const Player& player) { return moves.Take(player.publicId, services.Now()); }
    // Empty when he may come in.
    const char* WhyNot(const Guild& guild, const Player& player);
    void Enter(const Guild& guild, Player& player, Role role);
    void Remove(const Member& member);
    // To all leaders, until one of them has answered it.
    void Apply(const Guild& guild, const Player& player);
    void Withdraw(const std::string& guildId, const std::string& player);
    // The members read it in their chat.
    void Announce(const std::string& guildId, News news, const std::string& player) {
        services.feeds.Add(guildId, news, player);
    }
    bool IsBanned(const Member& member) const;
    boost::json::object Describe(const Guild& guild, const Player& reader);
    Reply InfoOf(const Guild& guild, const Player& reader);

    const Services& services;
    Allowance translations, moves;  // of each player
};

}  // namespace Backend
