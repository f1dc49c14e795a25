#pragma once

#include <boost/json/object.hpp>

#include "model/events/Bullseye.h"
#include "model/events/TournamentInfo.h"
#include "model/shop/Promotions.h"

namespace Backend {

// What is on for some days: the JSON that clients get, and all that the back-end reads of it. They throw a DataError
// for one that is not as it should be.

struct PromotionsConfig {
    PromotionsConfig() = default;
    explicit PromotionsConfig(boost::json::object json);

    boost::json::object json;
    std::optional<Metagame::LineupDiscountPromotionInfo> upgrades;
    std::vector<Metagame::ShopDiscountPromotionInfo> discounts;
    std::vector<Metagame::ShopGetMorePromotionInfo> getMore;
    std::optional<Metagame::CurrencyPromotionInfo> currency;
};

struct BullseyeConfig {
    BullseyeConfig() = default;
    explicit BullseyeConfig(boost::json::object json);

    boost::json::object json;
    Metagame::BullseyeInfo info;
    std::vector<Metagame::BullseyeGameMode> modes;
    std::vector<Metagame::BullseyeTicketPack> ticketPacks;
};

struct TournamentConfig {
    // The clock must outlive it.
    TournamentConfig(boost::json::object json, const Utils::IClockUtil& clock);

    boost::json::object json;
    Metagame::TournamentInfo info;

    const Metagame::TournamentRoundInfo& Round(int32_t round) const {
        return info.Rounds.at(static_cast<size_t>(round));
    }
};

}  // namespace Backend
