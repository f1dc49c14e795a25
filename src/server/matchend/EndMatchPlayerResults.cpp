#include "server/matchend/EndMatchPlayerResults.h"

#include <boost/json.hpp>

#include "core/util/SimpleJson.h"
#include "platform/data/DataError.h"
#include "server/tennis-protos/match_ended.pb.h"

namespace Gameplay {

namespace {

using Server::EndMatchPlayerResult;
using Server::MatchEndArenaOfferMessage;
using Server::MatchEndOfferMessage;

// Returns the type of the chest in a reward. If there are chests of several types, returns the last type in
// alphabetical order, so that the result doesn't depend on the map's order.
std::string ChestType(const protos::PurchaseReward& reward) {
    std::string last;
    for (const auto& [type, count] : reward.chests()) {
        if (count == 1 && type > last) last = type;
    }
    return last;
}

MatchEndOfferMessage ParseEndOfferMessage(const protos::PurchasePack& pack) {
    return {
        .Id = pack.packid(),
        .Name = pack.name(),
        .Sku = pack.buyinfo().productsku(),
        .ChestRewardType = ChestType(pack.reward()),
        .PurchaseType = pack.type(),
        .SoftCurrencyReward = pack.reward().softcurrency(),
        .HardCurrencyReward = pack.reward().hardcurrency(),
        .SoftCurrencyCost = pack.buyinfo().softcurrency(),
        .HardCurrencyCost = pack.buyinfo().hardcurrency(),
    };
}

MatchEndArenaOfferMessage ParseEndOfferMessage(const protos::PurchasePack& pack, const std::string& endDate) {
    boost::system::error_code error;
    const boost::json::value parsed = boost::json::parse(pack.metadata(), error);
    const boost::json::object metadata = parsed.is_object() ? parsed.get_object() : boost::json::object();
    return {ParseEndOfferMessage(pack), Utils::GetWithDefault(metadata, "tour", std::string()),
            Utils::GetWithDefault(metadata, "offerValue", 5), endDate};
}

EndMatchPlayerResult ParseResult(const protos::MatchEndedPlayer& player) {
    EndMatchPlayerResult result;
    result.TrophiesDelta = player.trophiesdelta();
    result.SoftCurrencyDelta = player.softcurrencydelta();
    result.HardCurrencyDelta = player.hardcurrencydelta();
    result.Trophies = player.trophies();
    result.SoftCurrency = player.softcurrency();
    result.HardCurrency = player.hardcurrency();
    for (const auto& item : player.items()) result.ConsumedItems.push_back({item.id(), item.quantity()});
    result.TourId = player.tourid();
    if (player.has_matchchest()) {
        const protos::MatchChest& chest = player.matchchest();
        result.Prize = {static_cast<int16_t>(chest.position()), chest.subtype(), chest.tourid()};
    }
    if (player.has_doubledefeatpack()) result.Offer = ParseEndOfferMessage(player.doubledefeatpack());
    if (player.has_newtourpack()) {
        result.ArenaOffer = ParseEndOfferMessage(player.newtourpack(), player.newtourpackvaliduntil());
    }
    result.Forfeited = player.forfeited();
    const std::map<std::string, protos::MatchEndedTourInfo> tours(player.tourinfo().begin(), player.tourinfo().end());
    for (const auto& [id, tour] : tours) result.TourInfo[id] = {tour.trophies(), tour.relocked(), false};
    result.Mu = player.mu();
    result.Sigma = player.sigma();
    return result;
}

}  // namespace

Utils::OrderedMap<std::string, EndMatchPlayerResult> EndMatchPlayerResults(const Metagame::ServerMatchData& match,
                                                                           const protos::MatchEndedResponse& response,
                                                                           const std::map<Team, int32_t>& scores) {
    Utils::OrderedMap<std::string, EndMatchPlayerResult> results;
    int16_t slot = 0;
    for (const PlayerServerProfile* profile : {&match.P1, &match.P2}) {
        const std::string& publicId = (*profile)->PlayerId;
        const auto entry = response.payload().players().find(publicId);
        if (entry == response.payload().players().end()) {
            throw Platform::DataError("The back-end's answer does not contain the player " + publicId);
        }
        EndMatchPlayerResult result = ParseResult(entry->second);
        result.PublicId = publicId;
        result.PlayerName = (*profile)->Name;
        result.Score = static_cast<int16_t>(scores.at((*profile)->Team));
        result.PlayerId = ++slot;
        results[publicId] = std::move(result);
    }
    return results;
}

}  // namespace Gameplay
