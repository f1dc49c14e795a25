#pragma once

#include "backend/topics/Services.h"
#include "platform/data/Fields.h"

namespace Backend {

// The weekly Bullseye event, in which players aim at targets. Each match costs a ticket, and high scores give rewards.
class Bullseye {
public:
    explicit Bullseye(const Services& services);

private:
    using Body = Routes::Body;

    struct Note {
        static constexpr const char* Topic = "bullseye";
        std::string id;  // the event's id
        bool active = false;
        int32_t ticketsFree = 0;
        bool isPlayingFree = false;  // whether the last match was paid with a free ticket
        int32_t matches = 0;
        int32_t highscore = 0;
        // The scores whose rewards the player's matches have won, and those whose rewards the player has received. A
        // match wins only one reward, even if its score is enough for several.
        std::vector<int32_t> won, claimed;

        FIELDS(id, active, ticketsFree, isPlayingFree, matches, highscore, won, claimed)
    };

    // Returns what is stored about the player's latest event, which may be over.
    Note RecallLatest(const std::string& publicId) const;
    void GrantMissedPrizes(Player& player);

    Reply Get(const Player& player, const Body& body);
    Reply Activate(const Player& player, const Body& body);
    Reply Play(const Player& caller, const Body& body);
    Reply Claim(Player& player, const Body& body);
    Reply IsMatchAlive(const Player& player, const Body& body);
    void TakeTicket(const MatchRecord& match, int32_t sign);
    bool SettleMatch(Player& player, const MatchRecord& match, int32_t score, protos::BullseyeMatchEndedResult& result);

    Note Recall(const Player& player) const;
    boost::json::object Describe(const Player& player, const Note& note) const;

    const Services& services;
};

}  // namespace Backend
