#pragma once

#include "backend/connector/Allowance.h"
#include "backend/topics/Services.h"
#include "platform/data/Fields.h"

namespace Backend {

// Lets players add friends, see who is online, and challenge others to a match.
class Friends {
public:
    explicit Friends(const Services& services);

    // Ends challenges that are too old, or whose challenger has been offline for too long. Both players are notified.
    void EndOldChallenges();

private:
    using Body = Routes::Body;

    struct Challenge {
        static constexpr const char* Table = "challenges";
        std::string id;
        std::string challenger, challenged;  // public ids
        std::string tourId;
        Marrowvale::DateTime createdAt;

        FIELDS(id, challenger, challenged, tourId, createdAt)
    };

    Reply List(const Player& player, const Body& body);
    Reply Add(const Player& player, const Body& body);
    Reply Delete(const Player& player, const Body& body);
    Reply CreateChallenge(const Player& player, const Body& body);
    Reply JoinChallenge(const Player& player, const Body& body);
    Reply CancelChallenge(const Player& player, const Body& body);

    bool AreFriends(const std::string& publicId, const std::string& other);
    // Whether `other` regards the player as a friend: `other` has added the player, or the two have played a friendly
    // match lately.
    bool IsFriend(const std::string& publicId, const std::string& other);
    boost::json::array ChallengesOf(const std::string& publicId);
    boost::json::object Describe(const Challenge& challenge);
    void Forget(const Challenge& challenge);
    // Ends the challenge and notifies the other player.
    void End(const Challenge& challenge, const std::string& canceller);
    void End(const Challenge& challenge);
    // Starts the match that both players have now agreed to. If the challenger has lost the connection, the match
    // starts when they return.
    Reply Play(const Player& challenged, const Challenge& challenge);
    bool IsBeginning(const Challenge& challenge) const;
    std::optional<Challenge> FindChallenge(const Player& player, const Body& body);

    const Services& services;
    Allowance challenges;                              // per challenger
    Allowance challengesOfStrangers;                   // from all strangers, per challenged player
    Allowance challengesOfFriends;                     // per challenger and challenged player
    std::map<std::string, Marrowvale::DateTime> gone;  // challengers who are offline, and since when
    std::map<std::string, bool> accepted;              // by challenge; true while its match is being created
    std::set<std::string> over;                        // challenges that ended, but could not be deleted
};

}  // namespace Backend
