#pragma once

#include <boost/json/object.hpp>

#include "model/events/Bullseye.h"
#include "model/events/TournamentInfo.h"
#include "model/shop/Promotions.h"

namespace Backend {

// The next three structs describe promotions and events. Each contains the JSON that clients get, and the values that
// the back-end reads from it. The constructors throw a DataError if the JSON is invalid.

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
    // The clock must outlive this object.
    TournamentConfig(boost::json::object json, const Utils::IClockUtil& clock);

    boost::json::object json;
    Metagame::TournamentInfo info;

    const Metagame::TournamentRoundInfo& Round(int32_t round) const {
        return info.Rounds.at(static_cast<size_t>(round));
    }
};

}  // namespace Backend
