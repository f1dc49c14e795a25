#pragma once

#include "backend/connector/Allowance.h"
#include "backend/topics/Services.h"
#include "platform/data/Fields.h"

namespace Backend {

// Who knows whom, what friends are doing, and their challenges to each other.
class Friends {
public:
    explicit Friends(const Services& services);

    // Those that nobody answers, and those of players who have gone. Both hear of it.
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
    // For the other, who has chosen him himself, or played with him as a friend.
    bool IsFriend(const std::string& publicId, const std::string& other);
    boost::json::array ChallengesOf(const std::string& publicId);
    boost::json::object Describe(const Challenge& challenge);
    void Forget(const Challenge& challenge);
    // The other one hears of it.
    void End(const Challenge& challenge, const std::string& canceller);
    void End(const Challenge& challenge);
    // Their match, now that both want it. It waits for a challenger whose line has broken.
    Reply Play(const Player& challenged, const Challenge& challenge);
    bool IsBeginning(const Challenge& challenge) const;
    std::optional<Challenge> FindChallenge(const Player& player, const Body& body);

    const Services& services;
    Allowance challenges;                              // by each player
    Allowance challengesOfStrangers;                   // to each player
    Allowance challengesOfFriends;                     // of each friend to each player
    std::map<std::string, Marrowvale::DateTime> gone;  // challengers who are not here, since when
    std::map<std::string, bool> accepted;              // challenges, and whether their match is being made
};

}  // namespace Backend
