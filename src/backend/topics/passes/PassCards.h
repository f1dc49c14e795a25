#pragma once

#include "backend/topics/Services.h"
#include "platform/data/Fields.h"

namespace Backend {

// The players' progress in their passes. In a pass, players earn points, which unlock one reward after another. The
// points start from zero in each period, which is a week or a month.
class PassCards {
public:
    using Type = Metagame::PassCardType;

    explicit PassCards(const Services& services);

    // Adds points, up to the limits per day and per period.
    void Earn(const Player& player, Type type, int32_t points);
    void EarnForMatch(const Player& player);
    // Unlocks the extra rewards of a pass that was bought with real money. Ignores products that aren't passes.
    void TakePayment(const Player& player, const std::string& sku);

private:
    using Body = Routes::Body;

    struct Progress {
        std::string period;    // the first day of the period
        std::string day;       // the day that dailyScore belongs to
        int64_t earnedAt = 0;  // when the player got the last points, in milliseconds; 0 if unknown
        int32_t dailyScore = 0;
        int32_t totalScore = 0;
        bool isPaid = false;                                         // whether the extra rewards are unlocked
        std::vector<int32_t> receivedRewards, receivedExtraRewards;  // targets whose rewards were claimed

        FIELDS(period, day, earnedAt, dailyScore, totalScore, isPaid, receivedRewards, receivedExtraRewards)
    };
    struct Note {
        static constexpr const char* Topic = "passCards";
        Utils::OrderedMap<std::string, Progress> passes;  // keyed by type, plus " before" for the previous period

        FIELDS(passes)
    };
    // A running pass with the player's progress.
    struct Pass {
        std::shared_ptr<const DailyConfigs> today;
        const Metagame::PassCardConfigInfo& config;
        std::unique_ptr<Note> note;
        Progress& progress;
        int32_t cycle;
    };

    // Returns whether a login counts as a new day, although the day in UTC may be the same. Days end at midnight UTC,
    // which is in the evening in America, so a player there can log in on two evenings of the same day. A new evening
    // is at least 16 hours after the last point.
    bool IsNewEvening(const Pass& pass) const;
    Reply Get(Player& player, const Body& body);
    Reply Claim(Player& player, const Body& body);
    Reply BuyVip(Player& player, const Body& body);
    Reply Convert(Player& player, const Body& body);

    // Returns null if no pass of this type is running at that time.
    std::unique_ptr<Pass> Open(const Player& player, Type type, Marrowvale::DateTime time);
    std::unique_ptr<Pass> Open(const Player& player, Type type) { return Open(player, type, services.Now()); }
    void Keep(const Player& player, const Pass& pass) { services.players.Remember(player.publicId, *pass.note); }
    boost::json::object Describe(const Pass& pass) const;

    const Services& services;
};

}  // namespace Backend
