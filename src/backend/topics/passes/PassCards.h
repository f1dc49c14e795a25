#pragma once

#include "backend/topics/Services.h"
#include "platform/data/Fields.h"

namespace Backend {

// How far a player has come with the passes. Each period of a pass begins anew.
class PassCards {
public:
    using Type = Metagame::PassCardType;

    explicit PassCards(const Services& services);

    // Points, as many as the limits of the day and of the period allow.
    void Earn(const Player& player, Type type, int32_t points);
    void EarnForMatch(const Player& player);
    // Of real money, which opens the extra rewards at once. Nothing for a product that is no pass.
    void TakePayment(const Player& player, const std::string& sku);

private:
    using Body = Routes::Body;

    struct Progress {
        std::string period;  // its first day
        std::string day;     // of the daily score
        int32_t dailyScore = 0;
        int32_t totalScore = 0;
        bool isPaid = false;                                         // so that the extra rewards are his, too
        std::vector<int32_t> receivedRewards, receivedExtraRewards;  // their targets

        FIELDS(period, day, dailyScore, totalScore, isPaid, receivedRewards, receivedExtraRewards)
    };
    struct Note {
        static constexpr const char* Topic = "passCards";
        Utils::OrderedMap<std::string, Progress> passes;  // by type

        FIELDS(passes)
    };
    // A pass of today with the player's progress.
    struct Pass {
        std::shared_ptr<const DailyConfigs> today;
        const Metagame::PassCardConfigInfo& config;
        std::unique_ptr<Note> note;
        Progress& progress;
        int32_t cycle;
    };

    Reply Get(Player& player, const Body& body);
    Reply Claim(Player& player, const Body& body);
    Reply BuyVip(Player& player, const Body& body);
    Reply Convert(Player& player, const Body& body);

    // Nothing when there is no such pass then.
    std::unique_ptr<Pass> Open(const Player& player, Type type, Marrowvale::DateTime time);
    std::unique_ptr<Pass> Open(const Player& player, Type type) { return Open(player, type, services.Now()); }
    void Keep(const Player& player, const Pass& pass) { services.players.Remember(player.publicId, *pass.note); }
    boost::json::object Describe(const Pass& pass) const;

    const Services& services;
};

}  // namespace Backend
