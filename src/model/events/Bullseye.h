#pragma once

#include <boost/json.hpp>
#include <string>
#include <vector>

#include "core/time/ClockUtil.h"
#include "core/util/OrderedMap.h"
#include "model/cards/ItemTypes.h"

// Data about the Bullseye event, in which players aim at targets on the court. Each match costs one ticket, and players
// get rewards for their high score.
namespace Metagame {

struct BullseyeInfo {
    bool Active = false;  // whether the player has joined the event
    int32_t Tickets = 0;  // bought or won; free tickets are counted separately
    int32_t TicketsFree = 0;
    int32_t MatchCount = 0;
    int32_t Highscore = 0;
    std::string Id;
    std::string Name;
    // All times are in Unix seconds. From StartTime on, players can see the event, and from OpenTime on, they can play.
    // From CloseTime on, nobody can join. At EndTime, the event ends. Bought and won tickets stay valid.
    int64_t StartTime = 0;
    int64_t OpenTime = 0;
    int64_t CloseTime = 0;
    int64_t EndTime = 0;

    // Throws a DataError if a date is missing.
    static BullseyeInfo FromJson(const boost::json::object& json);

    Marrowvale::DateTime StartDate() const { return Marrowvale::FromEpoch(StartTime); }
    Marrowvale::DateTime OpenDate() const { return Marrowvale::FromEpoch(OpenTime); }
    Marrowvale::DateTime CloseDate() const { return Marrowvale::FromEpoch(CloseTime); }
    Marrowvale::DateTime EndDate() const { return Marrowvale::FromEpoch(EndTime); }
};

struct BullseyeTicketPack {
    std::string SKU;  // the ID of the product in the store

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("sku", self.SKU);
    }
};

// The rewards for reaching a certain score.
struct BullseyeRewards {
    static constexpr const char* StateLocked = "locked";
    static constexpr const char* StateUnlocked = "unlocked";
    static constexpr const char* StateClaim = "claim";

    std::string State = "notavailable";
    int32_t Score = 0;
    int32_t SoftCurrency = 0;
    int32_t HardCurrency = 0;
    Utils::OrderedMap<ItemRarity, int32_t> Items;
    Utils::OrderedMap<std::string, int32_t> FixedItems;

    bool HasReceived() const { return State == StateClaim; }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("state", self.State);
        visit("score", self.Score);
        visit("softCurrency", self.SoftCurrency);
        visit("hardCurrency", self.HardCurrency);
        visit("items", self.Items);
        visit("fixedItems", self.FixedItems);
    }
};

struct BullseyeGameMode {
    std::string Name;
    std::vector<BullseyeRewards> Rewards;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("name", self.Name);
        visit("reward", self.Rewards);
    }
};

// The match server for a Bullseye match, and two configurations that the client passes to the match unchanged.
struct BullseyeMatchInfo {
    std::string MatchId;
    std::string Ip;
    std::string ProxyAddress;
    int32_t Port = 0;
    boost::json::object ProtocolConfig;
    boost::json::object GameplayConfig;
    bool TakesMatchTokens = false;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("matchId", self.MatchId);
        visit("ip", self.Ip);
        visit("proxyAddress", self.ProxyAddress);
        visit("port", self.Port);
        visit("protocolConfig", self.ProtocolConfig);
        visit("gameplayConfig", self.GameplayConfig);
        visit("takesMatchTokens", self.TakesMatchTokens);
    }
};

// Functions that return what a player can currently do in the event. Until the event ends, players can use their
// remaining tickets, except free ones, even if nobody can join any more.
namespace BullseyeExtensionUtil {

using Utils::IClockUtil;
bool IsAvailable(const BullseyeInfo& event, const IClockUtil& clock);
bool IsActive(const BullseyeInfo& event, const IClockUtil& clock);
bool EventCanStart(const BullseyeInfo& event, const IClockUtil& clock);
bool IsTeaserTime(const BullseyeInfo& event, const IClockUtil& clock);
bool IsLastDays(const BullseyeInfo& event, const IClockUtil& clock);
inline int64_t EventTeaserTimeLeft(const BullseyeInfo& event, const IClockUtil& clock) {
    return event.OpenTime - clock.Now();
}
inline int64_t EventTimeLeft(const BullseyeInfo& event, const IClockUtil& clock) {
    return event.CloseTime - clock.Now();
}
inline int64_t TicketExpireTimeLeft(const BullseyeInfo& event, const IClockUtil& clock) {
    return event.EndTime - clock.Now();
}

}  // namespace BullseyeExtensionUtil

}  // namespace Metagame
